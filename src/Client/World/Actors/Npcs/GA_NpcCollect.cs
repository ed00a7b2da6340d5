using Vexal.UI;

/// <summary>
/// An object to gather. When the hero is near, the interface shows a button for it. The server decides how long it takes and what the hero gets.
/// </summary>
public partial class GA_NpcCollect : GA_NpcFunc
{
    /// <summary>Squared distance. From farther away the hero walks to the object when the player clicks on it.</summary>
    const float ClickRangeSquared = 4;
    const string MainInterface = "MainInterfaceWin";

    bool m_CanCollect = true, m_IsMainWinOpen;

    protected override void OnUnit()
    {
        StopListening();
        (m_ReplaceNpcID, belongType) = (NoReplacement, FairyCampType.None);
        base.OnUnit();
        PrepareHandler.Instance.Leave(this);
    }

    private protected override void InitFromRecord(GameNetPackBasic? package)
    {
        base.InitFromRecord(package);
        if (NpcConfig is not { } npc) return;
        StartListening();
        CheckCanCollect();
        m_IsMainWinOpen = WindowCenter.Instance.IsOpen(MainInterface);
        if (npc.Dig == 1) m_Dig = SoMap.CreateImpasse.GeneralCircle(Pos, npc.ModelRadius);
    }

    /// <summary>
    /// Updates whether the hero may gather the object. The button is removed; the next update shows it again if the hero is near enough.
    /// </summary>
    void CheckCanCollect()
    {
        m_CanCollect = IsFeast ? NpcId == FeastTableId && !xmlsCollectFinished : !IsOwnCrystal && TaskModel.Instance.IsGather(NpcId);
        PrepareHandler.Instance.Leave(this);
    }

    protected override void OnTaskRefresh(int nowNPCid, int nPCLamp, Dictionary<int, int>? dic)
    {
        base.OnTaskRefresh(nowNPCid, nPCLamp, dic);
        CheckCanCollect();
    }

    protected override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (!m_IsMainWinOpen) { m_IsMainWinOpen = WindowCenter.Instance.IsOpen(MainInterface); return; }
        if (!m_CanCollect || NpcId == GeneralDefine.GatherSoulDZ || Hero is null) return;
        if (HeroDistanceSquared < Reach * Reach) PrepareHandler.Instance.Arrive(this); else PrepareHandler.Instance.Leave(this);
    }

    public override bool CanBeSelected() => !IsFeast || !xmlsCollectFinished;

    /// <summary>The hero walks to the object if he is too far away, and the player sees the button for gathering.</summary>
    public override void OnClick()
    {
        if (Hero is not { } hero || NpcId == GeneralDefine.GatherSoulDZ || !m_CanCollect && !GeneralDefine.SpecialNpcIDs.Contains(NpcId)) return;
        if (!hero.IsDungeon()) TaskModel.Instance.OnObjectClicked(NpcId);
        MapTransferUtility.Instance.EndEarlierOrders();
        hero.LockTarget = hero.SelectTarget = this;
        if (HeroDistanceSquared > ClickRangeSquared) hero.MoveToPosition(Pos, StopDistance, false);
        PrepareHandler.Instance.TriggerOnShowCollect(ServerInstID, NpcId);
        if (m_CanCollect) SysNotifyMgr.Instance.ShowTip("Gather_ByHand");
    }
    // Objects have no dialogue.
    protected override void HandleOnClick() { }

    public override void OnSelect()
    {
        if (NpcId == GeneralDefine.GatherSoulDZ)
        {
            var dungeon = GatherSoulDungeonModel.Instance;
            if (dungeon.GetAttackDefendSurplusCount() > 0 || dungeon.GetIceDefendSurplusCount() > 0) SelectionManager.RequestJH(this);
            return;
        }
        if (NpcId != TeaTableId) SelectionManager.Request(SelectionManager.E_Type.Green, this, Radius * 2);
        TurnHeroToNpc();
        TurnToHero();
    }

    public override void OnUnSelect()
    {
        base.OnUnSelect();
        PrepareHandler.Instance.Leave(this);
        if (NpcId == GeneralDefine.GatherSoulDZ) SelectionManager.ReleaseJH();
    }

    public override void RequestShadow() { if (NpcId != TeaTableId && NpcId != GeneralDefine.GatherSoulDZ) base.RequestShadow(); }
}
