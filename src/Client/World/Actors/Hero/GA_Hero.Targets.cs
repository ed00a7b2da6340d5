// The hero's targets, and the areas of the map that he enters.
public partial class GA_Hero
{
    internal const MapArea.E_Type PeacefulAreas = MapArea.E_Type.RebornSafe | MapArea.E_Type.Safe;
    /// <summary>From this type on, an area belongs to a single boss.</summary>
    const int FirstBossAreaType = 3000;

    GActor? m_SelectTarget;

    /// <summary>Auto-fight attacks this target first.</summary>
    public GActor? LockTarget { get; set; }

    /// <summary>The target with the ring on the ground. In a contest the server is informed of each change.</summary>
    public override GActor? SelectTarget
    {
        get => m_SelectTarget;
        set
        {
            if (m_SelectTarget == value) return;
            var previous = m_SelectTarget;
            m_SelectTarget = value;
            (previous as IOtherSelectable)?.OnUnSelect();
            (value as IOtherSelectable)?.OnSelect();
            if ((E_AttackMode)PlayerDatas.Instance.baseData.AttackMode == E_AttackMode.Contest)
                GameNetSystem.Instance.SendToHeroServer(value is null ? new CA202_tagCMSelectObj()
                    : new() { isSelect = 1, ID = value.ServerInstID, Type = (byte)value.ActorType });
        }
    }

    /// <summary>NPC id of the boss that the hero fights.</summary>
    public uint atkBossID { get; set; }
    /// <summary>Types of the areas around the hero, as bits of <see cref="MapArea.E_Type"/>; 256 for none.</summary>
    public int CurMapArea { get; set; } = 256;
    /// <summary>The boss area in which the hero is, or null.</summary>
    public MapArea? currentBossArea { get; set; }

    /// <summary>Called when an actor has died or disappeared. It can't stay the hero's target.</summary>
    public void ClearTarget(GActor actor)
    {
        if (LockTarget == actor) LockTarget = null;
        if (SelectTarget == actor) SelectTarget = null;
    }

    /// <summary>Selects the next enemy.</summary>
    public void SwitchTarget() => m_BhvFindEnemy.IfAlive()?.SwitchTarget();

    public void EnterArea(int type)
    {
        if (type >= FirstBossAreaType) return;
        CurMapArea |= type;
        OnEnterOrExitArea?.Invoke((MapArea.E_Type)type, true);
    }

    public void ExitArea(int type)
    {
        if (type >= FirstBossAreaType) return;
        CurMapArea &= ~type;
        OnEnterOrExitArea?.Invoke((MapArea.E_Type)type, false);
    }

    public bool IsDungeon() => MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 };
}
