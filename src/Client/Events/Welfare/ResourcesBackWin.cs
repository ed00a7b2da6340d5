namespace Vexal.UI;

/// <summary>Lists missed activities. The player recovers part of the rewards for free or all of them for diamonds.</summary>
public class ResourcesBackWin : Window
{
    ScrollerController m_ScrollerController;
    PressButton m_FindAKeyBtn, m_NotVipFindAKeyBtn;
    TickBox m_FairyJadeToggle, m_CopperCashToggle;
    TreeObject m_FairyJadeImage, m_Container_NoRecords;
    Label m_Text_1, m_Line;
    List<ResourcesBackClass> _list = [];

    /// <summary>True if the player has chosen the full rewards for diamonds.</summary>
    internal static bool IsBool { get; private set; }

    static ResourcesBackModel Model => ResourcesBackModel.Instance;
    static IEnumerable<ResourcesBackClass> All => Model.ResourcesBackDic.Values;

    protected override void AddListeners()
    {
        m_ScrollerController.OnRefreshCell += (_, cell) => ((ResourcesBackRow)cell).Show(_list);
        m_FairyJadeToggle.Changed.Add(on => { if (on && !IsBool) SetFullRewards(true); });
        m_CopperCashToggle.Changed.Add(on => { if (on && IsBool) SetFullRewards(false); });
        m_FindAKeyBtn.AddListener(() => RecoverAll(withExtra: true));
        m_NotVipFindAKeyBtn.AddListener(() => RecoverAll(withExtra: false));
        ListenWhileOpen(Model, nameof(ResourcesBackModel.ResourcesBackUpdateEvent), OnUpdated);
    }

    /// <summary>The activities change their places. A press just after that is meant for another one, and would pay for this one.</summary>
    void OnUpdated()
    {
        Display();
        Pointer.IgnoreLatePress(m_ScrollerController.Owner);
    }

    /// <summary>Opens with the free option, unless only diamonds can recover something.</summary>
    protected override void OnPreOpen()
    {
        bool isFullReward = !All.Any(static one => one.RecoverCnt > 0) && All.Any(static one => one.ExtraCnt > 0);
        SetFullRewards(isFullReward);
        (m_FairyJadeToggle.IsOn, m_CopperCashToggle.IsOn) = (isFullReward, !isFullReward);
    }

    protected override void OnPreClose() => Model.IsAccordingRedPoint();

    void SetFullRewards(bool isFullReward)
    {
        IsBool = isFullReward;
        Display();
        m_ScrollerController.JumpIndex(0);
    }

    internal static List<ResourcesBackClass> GetListedActivities(IEnumerable<ResourcesBackClass> all, bool isFullReward) =>
    [
        .. all.Where(one => isFullReward || one.RecoverCnt != 0 || one.HaveRecover is not (0 or 2))
            .OrderBy(one => one.GetMaxTimes(isFullReward) > 0 ? 0 : 1).ThenBy(static one => one.ID),
    ];

    void Display()
    {
        _list = GetListedActivities(All, IsBool);
        m_ScrollerController.Refresh();
        for (int i = 0; i < _list.Count; i += ResourcesBackRow.BoxesPerRow)
            m_ScrollerController.AddCell(ScrollerDataType.Header, i / ResourcesBackRow.BoxesPerRow);
        m_ScrollerController.Restart();
        m_Container_NoRecords.Active = _list.Count == 0;
        m_Line.Text = Language.Get(IsBool ? "ResourceBack_Whole" : "ResourceBack_Most");
        m_FindAKeyBtn.SetActive(All.Any(static one => one.GetMaxTimes(IsBool) > 0));
        m_FairyJadeImage.Active = IsBool;
        m_Text_1.Text = Language.Get(IsBool ? "ResourceBack_AllWhole" : "ResourceBack_AllMost");
        m_NotVipFindAKeyBtn.SetActive(IsBool && All.Any(static one => one.RecoverCnt > 0) && All.Any(static one => one.ExtraCnt > 0));
    }

    /// <summary>
    /// Recovers everything. The request contains exactly what the player has confirmed, even if the server sends new values meanwhile.
    /// </summary>
    static void RecoverAll(bool withExtra)
    {
        var entries = All.Select(one => (one.ID, Times: withExtra ? one.GetMaxTimes(IsBool) : one.RecoverCnt))
            .Where(static one => one.Times > 0).ToArray();
        if (!IsBool) { ResourcesBackModel.RequestRecovery(false, entries); return; }
        long need = entries.Sum(static one => (long)Model.ResourcesBackDic[one.ID].GetPrice(one.Times)), have = PlayerDatas.Instance.baseData.diamond;
        var question = have < need ? Language.Get("NewResourceBack3", need, have, need - have)
            : Language.Get(withExtra ? "NewResourceBack4" : "NewResourceBack1", need);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, Language.Get(have < need ? "Turntable_4" : "ResourceBack_Fetch"), null,
            isYes => { if (isYes && Diamonds.CanPay(need)) ResourcesBackModel.RequestRecovery(true, entries); });
    }
}

/// <summary>One row with two activities.</summary>
public class ResourcesBackRow : CellView
{
    internal const int BoxesPerRow = 2;

    ResourcesBackBoxBack[] m_Boxes = [];

    internal void Show(List<ResourcesBackClass> all)
    {
        for (int i = 0; i < m_Boxes.Length; i++)
        {
            var activity = all.ElementAtOrDefault(index * BoxesPerRow + i);
            m_Boxes[i].SetActive(activity is not null);
            if (activity is not null) m_Boxes[i].FairyJadeOrCopperCashFind(activity, ResourcesBackWin.IsBool);
        }
    }
}

/// <summary>One activity with its remaining times, its rewards and a button.</summary>
public class ResourcesBackBoxBack : Component
{
    Label m_ResourceName, m_FindNumberText, m_NumberText, m_ContentShowText;
    PressButton m_FindButton;
    TreeObject m_ItemIcon, m_Coent, m_HasBeenrecovered;
    CommonItemBaisc[] m_Items = [];

    public void FairyJadeOrCopperCashFind(ResourcesBackClass activity, bool IsBool)
    {
        int left = activity.GetMaxTimes(IsBool);
        m_ResourceName.Text = activity.NameOfActivity;
        m_FindNumberText.Text = left < 1 ? "" : activity.IsOfflineHangUp ? activity.DeadTime : GetTimesText(activity, IsBool);
        m_ItemIcon.Active = IsBool && left > 0;
        m_NumberText.Text = ItemLogicUtility.Instance.OnChangeCoinsUnit((ulong)activity.GetPrice(1));
        bool buysEntry = IsBool && activity.Row.CanBackTimes == 1;
        (m_Coent.Active, m_ContentShowText.Owner.Active) = (!buysEntry, buysEntry);
        m_ContentShowText.Text = Language.Get("ResourceBack_BuyTimes");
        ShowRewards(activity.GetRewards(IsBool));
        m_FindButton.SetActive(left > 0);
        m_FindButton.SetListener(() => Press(activity, IsBool));
        m_HasBeenrecovered.Active = left < 1;
    }

    internal static string GetTimesText(ResourcesBackClass activity, bool isFullReward) => isFullReward && activity.ExtraCnt > 0
        ? Language.Get("ResourceBack_VipExtra", activity.RecoverCnt, activity.ExtraCnt)
        : Language.Get("ResourceBack_NormalTimes", activity.RecoverCnt);

    void ShowRewards(List<(int Item, long Count)> rewards)
    {
        m_Items.ShowItems([.. rewards.Select(static one => new Item(one.Item, (int)Math.Min(one.Count, int.MaxValue)))]);
        foreach (var (index, (_, count)) in rewards.Take(m_Items.Length).Index())
            m_Items[index].countText.Write(UIHelper.ReplaceLargeNum(count));
    }

    static void Press(ResourcesBackClass activity, bool isFullReward)
    {
        // The next activity may move up to this place. The second click of a double click isn't meant for it.
        Pointer.IgnoreSecondClick(evenOnSameButton: true);
        ResourcesBackModel.Instance.ResourcesBackId = activity.ID;
        if (activity.GetMaxTimes(isFullReward) > 1) WindowCenter.Instance.Open<FindNumberWin>();
        else if (!isFullReward) ResourcesBackModel.RequestRecovery(false, (activity.ID, 1));
        else RecoverOne(activity);
    }

    /// <summary>The price stands beside the button, so the player is only asked if he would have to buy diamonds.</summary>
    static void RecoverOne(ResourcesBackClass activity)
    {
        void Recover() => ResourcesBackModel.RequestRecovery(true, (activity.ID, 1));
        if (PlayerDatas.Instance.baseData.diamond >= activity.GetPrice(1)) Recover(); else AskAndPay(activity, 1, Recover);
    }

    /// <summary>Asks for the price. A player who agrees but doesn't have enough diamonds is led to the recharge window.</summary>
    internal static void AskAndPay(ResourcesBackClass activity, int times, Action recover)
    {
        int price = activity.GetPrice(times);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("FairyLand_Func13", price, activity.NameOfActivity, times),
            Language.Get("ResourceBack_Fetch"), null, isYes => { if (isYes && Diamonds.CanPay(price)) recover(); });
    }
}

/// <summary>Lets the player choose how many times to recover.</summary>
public class FindNumberWin : CountWindow
{
    Label m_ResourceName, m_RequiredPrice;
    ResourcesBackClass? activity;

    protected override void OnPreOpen()
    {
        var model = ResourcesBackModel.Instance;
        activity = model.ResourcesBackDic.GetValueOrDefault(model.ResourcesBackId);
        if (activity is null) return;
        m_ResourceName.Text = $"{activity.NameOfActivity}  {ResourcesBackBoxBack.GetTimesText(activity, ResourcesBackWin.IsBool)}";
        int maxTimes = activity.GetMaxTimes(ResourcesBackWin.IsBool);
        SetRange(maxTimes, maxTimes);
        splitBtn.SetCaption(Language.Get(ResourcesBackWin.IsBool ? "ResourceBack_Fetch" : "ResourceBack_ClaimFree"));
    }

    protected override void OnCountChanged()
    {
        base.OnCountChanged();
        if (activity is null) return;
        m_RequiredPrice.Text = !ResourcesBackWin.IsBool ? Language.Get("ResourceBack_MostHow")
            : Language.Get(activity.ExtraCnt < 1 ? "ResourceBack_JadeCost" : "ResourceBack_JadeCostExtra",
                activity.GetPrice(Count), activity.NormalCostJade, activity.VipCostJade);
    }

    protected override void OnConfirm()
    {
        if (activity is null) return;
        var (id, times) = (activity.ID, Count);
        if (ResourcesBackWin.IsBool) ResourcesBackBoxBack.AskAndPay(activity, times, () => Recover(true, id, times)); else Recover(false, id, times);
    }

    void Recover(bool isFullReward, int id, int times)
    {
        ResourcesBackModel.RequestRecovery(isFullReward, (id, times));
        Close();
    }
}

/// <summary>Card on the main screen that reminds the player of missed rewards.</summary>
public class ResourceBackBehaviour : PushPanel
{
    PressButton m_CloseButton, m_GoButton;

    static ResourcesBackModel Model => ResourcesBackModel.Instance;

    public override void Init()
    {
        Model.ResourcesBackUpdateEvent += UpdateDisplay;
        m_CloseButton.SetListener(Model.DismissRedPoint);
        m_GoButton.SetListener(static () =>
        {
            Model.DismissRedPoint();
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.DailyQuestFunc3);
        });
        UpdateDisplay();
    }

    public override void UnInit() => Model.ResourcesBackUpdateEvent -= UpdateDisplay;

    void UpdateDisplay() => Owner.Active = Model.IsMainGo;
}
