using Vexal.UI;

/// <summary>
/// An object to gather. When the hero is near, the interface shows a button for it. The server decides how long it takes and what the hero gets.
/// </summary>
public partial class GA_NpcCollect : GA_NpcFunc
{
    /// <summary>Squared distance. From farther away the hero walks to the object when the player clicks on it.</summary>
    const float Near = 4;
    const string MainInterface = "MainInterfaceWin";

    bool m_CanCollect = true, m_IsMainWinOpen;

    protected override void OnUnit()
    {
        StopListening();
        (m_ReplaceNpcID, belongType) = (NoOther, FairyCampType.None);
        base.OnUnit();
        PrepareHandler.Instance.Leave(this);
    }

    private protected override void Settle(GameNetPackBasic? package)
    {
        base.Settle(package);
        if (NpcConfig is not { } npc) return;
        ListenToFeast();
        CheckCanCollect();
        m_IsMainWinOpen = WindowCenter.Instance.IsOpen(MainInterface);
        if (npc.Dig == 1) m_Dig = SoMap.CreateImpasse.GeneralCircle(Pos, npc.ModelRadius);
    }

    /// <summary>
    /// Updates whether the hero may gather the object. The button is removed; the next update shows it again if the hero is near enough.
    /// </summary>
    void CheckCanCollect()
    {
        m_CanCollect = IsFeast ? Kind == Desk && !xmlsCollectFinished : !IsOurs && TaskModel.Instance.IsGather(Kind);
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
        if (!m_CanCollect || Kind == GeneralDefine.GatherSoulDZ || Hero is null) return;
        if (ToHero < Reach * Reach) PrepareHandler.Instance.Arrive(this); else PrepareHandler.Instance.Leave(this);
    }

    public override bool CanBeSelected() => !IsFeast || !xmlsCollectFinished;

    public override void OnClick()
    {
        if (Hero is not { } hero || Kind == GeneralDefine.GatherSoulDZ || !m_CanCollect && !GeneralDefine.SpecialNpcIDs.Contains(Kind)) return;
        hero.LockTarget = hero.SelectTarget = this;
        if (ToHero > Near) hero.MoveToPosition(Pos, KeepsAway, false);
        PrepareHandler.Instance.TriggerOnShowCollect(ServerInstID, Kind);
    }
    // Objects have no dialogue.
    protected override void HandleOnClick() { }

    public override void OnSelect()
    {
        if (Kind == GeneralDefine.GatherSoulDZ)
        {
            var hall = GatherSoulDungeonModel.Instance;
            if (hall.GetAttackDefendSurplusCount() > 0 || hall.GetIceDefendSurplusCount() > 0) SelectionManager.RequestJH(this);
            return;
        }
        if (Kind != TeaTable) SelectionManager.Request(SelectionManager.E_Type.Green, this, Radius * 2);
        TurnHero();
        TurnToHero();
    }

    public override void OnUnSelect()
    {
        base.OnUnSelect();
        PrepareHandler.Instance.Leave(this);
        if (Kind == GeneralDefine.GatherSoulDZ) SelectionManager.ReleaseJH();
    }

    public override void RequestShadow() { if (Kind != TeaTable && Kind != GeneralDefine.GatherSoulDZ) base.RequestShadow(); }
}
