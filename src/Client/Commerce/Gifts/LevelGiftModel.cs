namespace Vexal.UI;

/// <summary>Gifts for levels: one for everybody, one more for guests of honour.</summary>
public class LevelGiftModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public enum Step { Later, Ready, GuestsOnly, Taken }

    public readonly Redpoint redpoint = new(201, 20107);
    int giftGetRecord, vipGiftGetRecord;

    public event Action? OnGetGiftUpdateEvent;

    /// <summary>In the order of their bits.</summary>
    internal static List<LVAawrdConfig> Gifts => LVAawrdConfig.GetValues();
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override void Init() => PlayerDatas.Instance.playerDataRefreshEvent += PlayerDataRefreshInfoEvent;
    public override void UnInit() => PlayerDatas.Instance.playerDataRefreshEvent -= PlayerDataRefreshInfoEvent;

    public void OnBeforePlayerDataInitialize() => giftGetRecord = vipGiftGetRecord = 0;
    public void OnPlayerLoginOk() => UpdateRedpoint();

    void PlayerDataRefreshInfoEvent(PlayerDataType type) { if (type is PlayerDataType.VIPLv or PlayerDataType.LV) UpdateRedpoint(); }

    public void UpdateGetGift(HA30B_tagMCPlayerLVAwardGetRecord record)
    {
        (giftGetRecord, vipGiftGetRecord) = ((int)record.LVAwardGetRecord, (int)record.VIPAwardRecord);
        UpdateRedpoint();
        Signals.RaiseEach(OnGetGiftUpdateEvent);
    }

    public bool IsGet(int rewardId) => IsTaken(rewardId, giftGetRecord);
    public bool IsVipGet(int rewardId) => IsTaken(rewardId, vipGiftGetRecord);

    /// <summary>What doesn't exist is nothing to wait for.</summary>
    static bool IsTaken(int rewardId, int record) =>
        Gifts.FindIndex(row => row.RewardID == rewardId) is var place && (place < 0 || (record >> place & 1) == 1);

    internal Step StepOf(LVAawrdConfig row) =>
        !IsGet(row.RewardID) ? Hero.LV < row.LV ? Step.Later : Step.Ready
        : IsVipGet(row.RewardID) ? Step.Taken
        : Hero.VIPLv < row.VIPLimit ? Step.GuestsOnly : Step.Ready;

    void UpdateRedpoint() => redpoint.state = Gifts.Exists(row => StepOf(row) == Step.Ready) ? RedPointState.GetReward : RedPointState.None;

    /// <summary>Which one a player wants to see first.</summary>
    public int FirstOfInterest()
    {
        int ready = Gifts.FindIndex(row => StepOf(row) == Step.Ready);
        return ready >= 0 ? ready : Math.Max(0, Gifts.FindIndex(row => !IsGet(row.RewardID)));
    }
}

/// <summary>All of them below each other.</summary>
public class LevelGiftWin : Window
{
    ScrollerController m_LevelGiftCtrl;

    static LevelGiftModel Model => ModelCenter.Instance.GetModel<LevelGiftModel>();

    protected override void AddListeners()
    {
        m_LevelGiftCtrl.OnRefreshCell += static (_, cell) => ((LevelGiftCell)cell).Show(LVAawrdConfig.Get(cell.index)!);
        WhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHero);
        WhileOpen(Model, nameof(LevelGiftModel.OnGetGiftUpdateEvent), Redraw);
    }

    protected override void OnPreOpen()
    {
        m_LevelGiftCtrl.Refresh();
        foreach (var row in LevelGiftModel.Gifts) m_LevelGiftCtrl.AddCell(ScrollerDataType.Header, row.RewardID);
        m_LevelGiftCtrl.Restart();
        m_LevelGiftCtrl.JumpIndex(Model.FirstOfInterest());
    }

    void OnHero(PlayerDataType type) { if (type is PlayerDataType.VIPLv or PlayerDataType.LV) Redraw(); }
    void Redraw() => m_LevelGiftCtrl.m_Scorller.RefreshVisible();
}

/// <summary>One level, and what it brings.</summary>
public class LevelGiftCell : CellView
{
    CommonItemBaisc[] m_Items = [];
    CommonItemBaisc m_VipItem;
    TreeObject m_VipGotImage;
    Label m_TargetLevelTxt, m_VipText, m_State;
    PressButton m_GetBtn, m_VipBtn;

    static LevelGiftModel Model => ModelCenter.Instance.GetModel<LevelGiftModel>();

    internal void Show(LVAawrdConfig row)
    {
        m_TargetLevelTxt.Text = Language.Get("LevelGift_Level", row.LV);
        m_VipText.Text = Language.Get("LevelGift_Guests", row.VIPLimit);
        m_Items.ShowThings(ItemCells.ReadByJob(row.Reward).GetValueOrDefault(PlayerDatas.Instance.baseData.Job) ?? []);
        new[] { m_VipItem }.ShowThings([.. ItemCells.Read(row.VIPAward).Take(1)]);
        m_VipGotImage.Active = Model.IsVipGet(row.RewardID);
        var step = Model.StepOf(row);
        m_GetBtn.SetActive(step == LevelGiftModel.Step.Ready);
        m_VipBtn.SetActive(step == LevelGiftModel.Step.GuestsOnly);
        m_State.SetActive(step is LevelGiftModel.Step.Later or LevelGiftModel.Step.Taken);
        m_State.Text = Language.Get(step == LevelGiftModel.Step.Taken ? "LoginReward_Taken" : "LevelGift_Later");
        m_GetBtn.SetListener(() => GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
        {
            RewardType = (byte)GotServerRewardType.Def_RewardType_Level, DataEx = (uint)row.RewardID,
        }));
        m_VipBtn.SetListener(static () =>
        {
            WindowJumpMgr.Instance.ClearJumpData();
            WindowCenter.Instance.Close<WelfareWin>();
            WindowCenter.Instance.Open<VipRechargeWin>();
        });
    }
}
