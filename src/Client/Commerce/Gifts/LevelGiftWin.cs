namespace Vexal.UI;

/// <summary>Lists the level rewards.</summary>
public class LevelGiftWin : Window
{
    ScrollerController m_LevelGiftCtrl;

    static LevelGiftModel Model => LevelGiftModel.Instance;

    protected override void AddListeners()
    {
        m_LevelGiftCtrl.OnRefreshCell += static (_, cell) => ((LevelGiftCell)cell).Show(LVAawrdConfig.Get(cell.index)!);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroChanged);
        ListenWhileOpen(Model, nameof(LevelGiftModel.OnGetGiftUpdateEvent), Redraw);
    }

    protected override void OnPreOpen()
    {
        m_LevelGiftCtrl.Refresh();
        foreach (var row in LevelGiftModel.Gifts) m_LevelGiftCtrl.AddCell(ScrollerDataType.Header, row.RewardID);
        m_LevelGiftCtrl.Restart();
        m_LevelGiftCtrl.JumpIndex(Model.GetFirstIndex());
    }

    void OnHeroChanged(PlayerDataType type) { if (type is PlayerDataType.VIPLv or PlayerDataType.LV) Redraw(); }
    void Redraw() => m_LevelGiftCtrl.m_Scorller.RefreshVisible();
}

/// <summary>One level with its rewards.</summary>
public class LevelGiftCell : CellView
{
    CommonItemBaisc[] m_Items = [];
    CommonItemBaisc m_VipItem;
    TreeObject m_VipGotImage;
    /// <summary>Check marks over the items of the normal reward.</summary>
    TreeObject[] m_GotImages = [];
    Label m_TargetLevelTxt, m_VipText, m_State;
    PressButton m_GetBtn, m_VipBtn;

    static LevelGiftModel Model => LevelGiftModel.Instance;

    internal void Show(LVAawrdConfig row)
    {
        m_TargetLevelTxt.Text = Language.Get("LevelGift_Level", row.LV);
        m_Items.ShowItems(row.RewardByJob.GetValueOrDefault(PlayerDatas.Instance.baseData.Job) ?? []);
        new[] { m_VipItem }.ShowItems(row.VipReward);
        m_VipGotImage.Active = Model.IsVipGet(row.RewardID);
        foreach (var mark in m_GotImages) mark.Active = Model.IsGet(row.RewardID);
        var state = Model.GetRewardState(row);
        // The button that leads to the VIP levels needs the room of the longer text.
        m_VipText.Text = Language.Get(state == LevelGiftModel.RewardState.NeedsVip || PlayerDatas.Instance.baseData.VIPLv >= row.VIPLimit
            ? "LevelGift_Guests" : "LevelGift_GuestsLater", row.VIPLimit);
        m_GetBtn.SetActive(state == LevelGiftModel.RewardState.Ready);
        m_VipBtn.SetActive(state == LevelGiftModel.RewardState.NeedsVip);
        // No other button takes the place of 'Claim', because the player may press it once more.
        m_State.SetActive(state != LevelGiftModel.RewardState.Ready);
        m_State.Text = Language.Get(state == LevelGiftModel.RewardState.LevelTooLow ? "LevelGift_Later" : "LoginReward_Taken");
        m_GetBtn.SetListener(() => GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
        {
            RewardType = (byte)GotServerRewardType.Def_RewardType_Level, DataEx = (uint)row.RewardID,
        }));
        m_VipBtn.SetListener(static () =>
        {
            WindowJumpMgr.Instance.ClearJumpData();
            WindowCenter.Instance.Close<WelfareWin>();
            WindowCenter.Instance.Open<VipRechargeWin>(false, (int)VipModel.VipWinType.Vip);
        });
    }
}
