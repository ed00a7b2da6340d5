namespace Vexal.UI;

/// <summary>The seven login days, with the rewards of the selected one.</summary>
public class InSevenDayWin : Window
{
    FeaturesType[] m_Days = [];
    RewardInformation m_rewardInformation;
    Label m_TextName;
    Picture m_ImageShow;
    int SelectedDay = 1;
    /// <summary>Whether the reward of the selected day was claimed already when the player selected it.</summary>
    bool wasClaimed;

    static InSevenDayModel Model => InSevenDayModel.Instance;

    protected override void AddListeners()
    {
        for (int i = 0; i < m_Days.Length; i++)
        {
            int day = i + 1;
            m_Days[i].Button.SetListener(() => SelectedDays(day));
        }
        ListenWhileOpen(Model, nameof(InSevenDayModel.AwardMessageUpdate), OnRewardsChanged);
    }

    /// <summary>Selects the first day whose reward is not claimed.</summary>
    protected override void OnPreOpen() =>
        SelectedDays(Model.RewardForDic.Keys.FirstOrDefault(static day => Model.RewardForDic[day] != InSevenDayModel.Received, 1));

    protected override void OnPreClose() { if (Model.redPointStre1.state == RedPointState.None) Model.DismissRedPoint(); }

    void OnRewardsChanged()
    {
        bool isNewlyClaimed = !wasClaimed && IsClaimed(SelectedDay);
        SelectedDays(isNewlyClaimed && SelectedDay < m_Days.Length ? SelectedDay + 1 : SelectedDay);
    }

    static bool IsClaimed(int day) => Model.RewardForDic.GetValueOrDefault(day) == InSevenDayModel.Received;

    void SelectedDays(int day)
    {
        (SelectedDay, wasClaimed) = (day, IsClaimed(day));
        for (int i = 0; i < m_Days.Length; i++)
        {
            m_Days[i].GetIsDays(i + 1);
            if (m_Days[i].ImageSelected.IfAlive() is { } mark) mark.Active = i + 1 == day;
        }
        m_rewardInformation.GetIsDays(day);
        if (InSevenDaysConfig.Get(day) is not { } row) return;
        m_TextName.Text = row.RewardName;
        m_ImageShow.SetSprite(row.Image);
    }
}

/// <summary>Card that reminds the player of an unclaimed reward.</summary>
public class InSevenDayBehavior : PushPanel
{
    PressButton m_CloseButton, m_GoButton;
    ItemCell m_ItemCell;
    Label m_ItemNameTxt, m_NewItemTxt;

    static InSevenDayModel Model => InSevenDayModel.Instance;

    /// <summary>In seconds. The red point on the button stays lit after the card has disappeared.</summary>
    public override float VisibleSeconds => 30;
    public override void Dismiss() => Model.DismissRedPoint();

    public override void Init()
    {
        Model.AwardMessageUpdate += UpdateDisplay;
        m_CloseButton.SetListener(Model.DismissRedPoint);
        m_GoButton.SetListener(static () =>
        {
            Model.DismissRedPoint();
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.WelfareFunc3);
        });
        UpdateDisplay();
    }

    public override void UnInit() => Model.AwardMessageUpdate -= UpdateDisplay;

    void UpdateDisplay()
    {
        int day = Model.RewardForDic.Where(static one => one.Value == InSevenDayModel.Ready).Select(static one => one.Key).DefaultIfEmpty().Max();
        Owner.Active = Model.IsMainGo && day > 0;
        if (!Owner.Active || !Model.InSevenDayDic.TryGetValue(day, out var gift)) return;
        m_ItemNameTxt.Text = Language.Get("InsevenDay_text", day);
        m_NewItemTxt.Text = InSevenDaysConfig.Get(day)!.RewardName;
        if (gift.RankAwardItem.GetAwardItem(PlayerDatas.Instance.baseData.Job) is [var first, ..]) new[] { m_ItemCell }.ShowItems([first]);
    }
}
