namespace Vexal.UI;

/// <summary>Lists the rewards for the total of the hero's purchases, the smallest first.</summary>
public class AddUpRechargeWin : Window
{
    ScrollerController m_Scroller;
    PressButton? m_CloseBtn;
    Label m_Total;

    static AddUpRechargeModel Gifts => AddUpRechargeModel.Instance;

    protected override void AddListeners()
    {
        m_Scroller.OnRefreshCell += static (_, cell) => (cell as AddUpRechargeBehaviour)?.Display(cell.index);
        m_CloseBtn.AddListener(() =>
        {
            CloseImmediately();
            WindowCenter.Instance.Open<MainInterfaceWin>();
        });
    }

    protected override void OnPreOpen()
    {
        Gifts.onRewardRecordUpdate += Refresh;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        Gifts.UpdateRedpoint();
    }

    protected override void OnPreClose()
    {
        Gifts.onRewardRecordUpdate -= Refresh;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
    }

    void OnDataRefresh(PlayerDataType type) { if (type is PlayerDataType.ChangeCoinPointTotal or PlayerDataType.VIPLv) Fill(); }
    void Refresh() => m_Scroller.m_Scorller.RefreshVisible();

    protected override void OnActived()
    {
        base.OnActived();
        int claimedCount = Fill();
        // Scrolls to the next reward, with the last claimed one above it.
        m_Scroller.JumpIndex(Math.Max(0, claimedCount - 1));
    }

    /// <summary>Fills the list. Returns how many rewards are claimed.</summary>
    int Fill()
    {
        m_Total.Write(Language.Get("AddUpRecharge_Total", PlayerDatas.Instance.baseData.coinPointTotal / 100.0));
        var offered = AddUpRechargeModel.VisibleRewards.ToList();
        m_Scroller.Refresh();
        foreach (var row in offered) m_Scroller.AddCell(ScrollerDataType.Header, row.RewardID);
        m_Scroller.Restart();
        return offered.Count(static row => Gifts.GetAddUpRechargeState(row.RewardID) == AddUpRechargeModel.State.Taken);
    }
}

/// <summary>One reward: its items, the required total and what is still missing.</summary>
public class AddUpRechargeBehaviour : CellView
{
    const int Rare = 1, Recharge = FuncIds.Recharge;

    Label m_Title, m_Progress, m_btnText;
    RareItem[] m_Items = [];
    PressButton m_GetReward;
    TreeObject m_Complete, m_Ready;

    static AddUpRechargeModel Gifts => AddUpRechargeModel.Instance;

    public void Display(int id)
    {
        if (AddUpRechargeConfig.Get(id) is not { } row) return;
        m_Title.Write(Language.Get("buymail3", row.Recharge));
        m_Items.ShowItems(Gifts.TryGetItems(id, out var items) ? items : [], static thing => thing.quality == Rare);
        var state = Gifts.GetAddUpRechargeState(id);
        if (m_Complete.IfAlive() is { } taken) taken.Active = state == AddUpRechargeModel.State.Taken;
        if (m_Ready.IfAlive() is { } ready) ready.Active = state == AddUpRechargeModel.State.Ready;
        m_GetReward.SetActive(state != AddUpRechargeModel.State.Taken);
        m_btnText.Write(Language.Get(state == AddUpRechargeModel.State.Ready ? "Z1043" : "AddUpRecharge_Go"));
        m_Progress.Write(state == AddUpRechargeModel.State.NotYet
            ? Language.Get("AddUpRecharge_1", Numbers.Text(Gifts.GetMissingAmount(row)))
            : Language.Get("AddUpRecharge_2"));
        m_Progress.SetActive(state != AddUpRechargeModel.State.Taken);
        m_GetReward.SetListener(state == AddUpRechargeModel.State.Ready ? () => AddUpRechargeModel.SendGetReward(id) : OpenShop);
    }

    static void OpenShop()
    {
        if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("FuncNoOpen_Nowaday");
        else if (!FuncOpen.Instance.IsFuncOpen(Recharge)) FuncOpen.Instance.ProcessorFuncErrorTip(Recharge);
        else
        {
            WindowCenter.Instance.Close<AddUpRechargeWin>();
            VipModel.OpenVipPayUI(VipModel.VipWinType.Pay);
        }
    }
}
