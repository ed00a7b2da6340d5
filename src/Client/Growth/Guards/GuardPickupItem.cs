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
        foreach (var position in positions)
            if (SFXPlayUtility.Instance.PlayBattleEffect(effects[PickupEffectIndex], position, guard.Pos - position, 1) is { } effect)
                m_SFXControllers.Add(effect);
    }

    protected override void OnLateStep()
    {
        if (m_SFXControllers.Count == 0 || guard is not { IsStateActive: true }) return;
        float speed = GA_Guard.Settings.pickUpSfxSpeed is > 0 and var configured ? configured : DefaultSpeed, step = speed * Clocks.Step;
        for (int i = m_SFXControllers.Count - 1; i >= 0; i--)
        {
            if (m_SFXControllers[i].IfAlive() is not { } effect) { m_SFXControllers.RemoveAt(i); continue; }
            var direction = guard.Pos - effect.At.Position;
            if (direction.Length() > step) { effect.At.Position += Vector3.Normalize(direction) * step; continue; }
            SFXPlayUtility.Instance.Release(effect);
            m_SFXControllers.RemoveAt(i);
        }
    }

    public void ReleaseSfx()
    {
        foreach (var effect in m_SFXControllers) SFXPlayUtility.Instance.Release(effect);
        m_SFXControllers.Clear();
    }
}
