using Vexal.UI;

/// <summary>A boss. The panels of the interface follow its health, not a bar over its head.</summary>
public partial class GA_NpcFightBoss : GA_NpcFightNorm
{
    private protected override Placement? MouthNode => MP_Stun;

    /// <summary>The boss's numbers on the server and in the table, and whether it was marked or let go.</summary>
    public static event Action<uint, int, bool>? s_OnSelect;
    /// <summary>With the health that is left, and the whole.</summary>
    public static event Action<uint, int, ulong, ulong>? s_HpRefresh;

    /// <summary>Faces whoever dares to come.</summary>
    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        if (PlayerDatas.Instance.hero is { } hero && MathUtility.ForwardXZ(hero.Pos, Pos) is var way && way != default) Forward = destForward = way;
    }

    public override void OnSelect()
    {
        if (ActorInfo.serverDie) return;
        SelectionManager.Request(SelectionManager.E_Type.Red, this, 1);
        RequestName();
        Signals.RaiseEach(s_OnSelect, ServerInstID, Kind, true);
    }

    public override void OnUnSelect()
    {
        SelectionManager.Release(SelectionManager.E_Type.Red);
        Signals.RaiseEach(s_OnSelect, ServerInstID, Kind, false);
    }

    /// <summary>It stands in the panel of the interface. Only in the tower one reads over the boss who was the first to beat him.</summary>
    public override void RequestName()
    {
        ReleaseName();
        if (PlayerDatas.Instance.baseData.MapID == MapIds.SkyTower && SkyTowerServerChallengeConfig.Has(SkyTowerModel.Instance.currentFloor))
            HangName(HeadUpName.Pattern.Monster)?.SetSkyTowerChanllengeName();
    }

    public override void RequestLifeBar() { }

    // In the mist's halls everybody sees how the fight stands, whomever he has marked.
    protected override void RefreshLifeBar(ulong hp)
    {
        if (PlayerDatas.Instance.hero?.SelectTarget == this || HazyDemonKingModel.IsInDungeon)
            Signals.RaiseEach(s_HpRefresh, ServerInstID, Kind, ActorInfo.RealHp, ActorInfo.RealMaxHp);
    }

    public override void PlayHurtAudio(GActorFight attacker)
    {
        base.PlayHurtAudio(attacker);
        CryOut();
    }
}
