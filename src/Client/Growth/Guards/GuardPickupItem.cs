/// <summary>Plays effects that fly from picked-up items to the hero's guard.</summary>
public partial class GuardPickupItem : Component
{
    const int PickupEffectIndex = 2;
    const float DefaultSpeed = 4;

    public GA_Guard? guard;
    readonly List<SFXController> m_SFXControllers = [];

    protected override void OnEnabled() => DropItemManager.guardPickupCallBack += GuardPickupCallBack;

    protected override void OnDisabled()
    {
        DropItemManager.guardPickupCallBack -= GuardPickupCallBack;
        ReleaseSfx();
    }

    public void GuardPickupCallBack(List<Vector3> positions)
    {
        if (guard is not { IsStateActive: true, pickEffectIds: { Length: > PickupEffectIndex } effects }) return;
        foreach (var place in positions)
            if (SFXPlayUtility.Instance.PlayBattleEffect(effects[PickupEffectIndex], place, guard.Pos - place, 1) is { } light)
                m_SFXControllers.Add(light);
    }

    protected override void OnLateStep()
    {
        if (m_SFXControllers.Count == 0 || guard is not { IsStateActive: true }) return;
        float speed = GA_Guard.Settings.pickUpSfxSpeed is > 0 and var set ? set : DefaultSpeed, step = speed * Clocks.Step;
        for (int i = m_SFXControllers.Count - 1; i >= 0; i--)
        {
            if (m_SFXControllers[i].OrNullIfDestroyed() is not { } light) { m_SFXControllers.RemoveAt(i); continue; }
            var way = guard.Pos - light.At.Position;
            if (way.Length() > step) { light.At.Position += Vector3.Normalize(way) * step; continue; }
            SFXPlayUtility.Instance.Release(light);
            m_SFXControllers.RemoveAt(i);
        }
    }

    public void ReleaseSfx()
    {
        foreach (var light in m_SFXControllers) SFXPlayUtility.Instance.Release(light);
        m_SFXControllers.Clear();
    }
}
