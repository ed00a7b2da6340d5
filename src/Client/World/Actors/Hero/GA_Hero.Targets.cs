// Whom the hero fights, and the areas around him.
public partial class GA_Hero
{
    internal const MapArea.E_Type Peaceful = MapArea.E_Type.RebornSafe | MapArea.E_Type.Safe;
    /// <summary>From here on areas are the dens of single bosses.</summary>
    const int BossAreas = 3000;

    GActor? m_SelectTarget;

    /// <summary>Attacked by the automatic fight before all others.</summary>
    public GActor? LockTarget { get; set; }

    /// <summary>Whom the ring on the ground marks. In a contest the server hears of it.</summary>
    public override GActor? SelectTarget
    {
        get => m_SelectTarget;
        set
        {
            if (m_SelectTarget == value) return;
            var before = m_SelectTarget;
            m_SelectTarget = value;
            (before as IOtherSelectable)?.OnUnSelect();
            (value as IOtherSelectable)?.OnSelect();
            if ((E_AttackMode)PlayerDatas.Instance.baseData.AttackMode == E_AttackMode.Contest)
                GameNetSystem.Instance.SendToHeroServer(value is null ? new CA202_tagCMSelectObj()
                    : new() { isSelect = 1, ID = value.ServerInstID, Type = (byte)value.ActorType });
        }
    }

    /// <summary>The boss that the hero fights.</summary>
    public uint atkBossID { get; set; }
    /// <summary>Kinds of areas around the hero, as <see cref="MapArea.E_Type"/> bits.</summary>
    public int CurMapArea { get; set; } = 256;
    /// <summary>The den in which the hero stands.</summary>
    public MapArea? currentBossArea { get; set; }

    /// <summary>Whoever is gone is no target any more.</summary>
    public void Forget(GActor gone)
    {
        if (LockTarget == gone) LockTarget = null;
        if (SelectTarget == gone) SelectTarget = null;
    }

    /// <summary>On to the next enemy.</summary>
    public void SwitchTarget() => m_BhvFindEnemy.Live()?.SwitchTarget();

    public void EnterArea(int type)
    {
        if (type >= BossAreas) return;
        CurMapArea |= type;
        OnEnterOrExitArea?.Invoke((MapArea.E_Type)type, true);
        if ((Peaceful & (MapArea.E_Type)type) == 0 || !aiHandler.IsAuto()) return;
        Behaviour.StopKillUntilDieAI();
        Behaviour.StopHandupAI();
    }

    public void ExitArea(int type)
    {
        if (type >= BossAreas) return;
        CurMapArea &= ~type;
        OnEnterOrExitArea?.Invoke((MapArea.E_Type)type, false);
    }

    public bool IsDungeon() => MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 };
}
