using Vexal.UI;

/// <summary>A boss. Its health is shown in a panel of the interface, not above its head.</summary>
public partial class GA_NpcFightBoss : GA_NpcFightNorm
{
    private protected override Transform? BubbleNode => MP_Stun;

    /// <summary>Raised when a boss is selected (true) or unselected (false), with its server id and NPC id.</summary>
    public static event Action<uint, int, bool>? s_OnSelect;
    /// <summary>Raised with the server id, the NPC id, the current and the maximum health.</summary>
    public static event Action<uint, int, ulong, ulong>? s_HpRefresh;

    /// <summary>The boss faces the hero when it appears.</summary>
    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        if (PlayerDatas.Instance.hero is { } hero && MathUtility.ForwardXZ(hero.Pos, Pos) is var direction && direction != default)
            Forward = destForward = direction;
    }

    public override void OnSelect()
    {
        if (ActorInfo.serverDie) return;
        SelectionManager.Request(SelectionManager.E_Type.Red, this, 1);
        RequestName();
        Signals.RaiseEach(s_OnSelect, ServerInstID, NpcId, true);
    }

    public override void OnUnSelect()
    {
        SelectionManager.Release(SelectionManager.E_Type.Red);
        Signals.RaiseEach(s_OnSelect, ServerInstID, NpcId, false);
    }

    /// <summary>
    /// The panel of the interface shows the boss's name. Only in the sky tower there is a text above the boss: who defeated it first.
    /// </summary>
    public override void RequestName()
    {
        ReleaseName();
        if (PlayerDatas.Instance.baseData.MapID == MapIds.SkyTower && SkyTowerServerChallengeConfig.Has(SkyTowerModel.Instance.currentFloor))
            ShowName(HeadUpName.Pattern.Monster)?.SetSkyTowerChanllengeName();
    }

    public override void RequestLifeBar() { }

    // In the demon king's dungeon all players see the boss's health, whatever target they have selected.
    protected override void RefreshLifeBar(ulong hp)
    {
        if (PlayerDatas.Instance.hero?.SelectTarget == this || HazyDemonKingModel.IsInDungeon)
            Signals.RaiseEach(s_HpRefresh, ServerInstID, NpcId, ActorInfo.RealHp, ActorInfo.RealMaxHp);
    }

    public override void PlayHurtAudio(GActorFight attacker)
    {
        base.PlayHurtAudio(attacker);
        PlayHurtCry();
    }
}
