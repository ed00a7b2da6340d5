namespace Vexal.UI;

/// <summary>One of the seven login days. Its button has a light effect while its reward can be claimed.</summary>
public class FeaturesType : Component
{
    static readonly string[] days = ["One_day", "Two_day", "Three_day", "Four_day", "Five_day", "Six_day", "Seven_day"];

    TreeObject? m_ImageSelected, m_Claimed;
    PressButton? m_Button;
    Label m_Day, m_IconName;
    Picture m_Icon;
    UIEffect m_UIeffect;
    InSevenDayModel? m_InSevenDayModel;

    public TreeObject? ImageSelected { get => m_ImageSelected; set => m_ImageSelected = value; }
    /// <summary>The button is the component's own, unless the layout names another one.</summary>
    public PressButton? Button { get => m_Button ?? Get<PressButton>(); set => m_Button = value; }

    internal static void WriteDay(Label label, int day) { if (day >= 1 && day <= days.Length) label.Text = Language.Get(days[day - 1]); }

    public void GetIsDays(int day)
    {
        if (InSevenDaysConfig.Get(day) is not { } row) return;
        m_InSevenDayModel ??= InSevenDayModel.Instance;
        bool isKnown = m_InSevenDayModel.RewardForDic.TryGetValue(day, out int state);
        if (isKnown && state == InSevenDayModel.Ready) m_UIeffect.Play(); else m_UIeffect.Stop();
        if (m_Claimed.IfAlive() is { } tick) tick.Active = isKnown && state == InSevenDayModel.Received;
        WriteDay(m_Day, day);
        m_Icon.SetSprite(row.ICON);
        m_IconName.Text = row.RewardName;
    }
}

/// <summary>Details of the selected day with all its rewards.</summary>
public class RewardInformation : Component
{
    Label m_Days, m_IncentiveValue, m_TimeRemaining;
    /// <summary>Parent of the item cells.</summary>
    TreeObject m_Group;
    PressButton m_ReceiveAwardBtn;
    Picture m_AlreadyReceivedImage;
    InSevenDayModel? m_InSevenDayModel;

    public void GetIsDays(int Day)
    {
        var model = m_InSevenDayModel ??= InSevenDayModel.Instance;
        FeaturesType.WriteDay(m_Days, Day);
        if (model.RewardForDic.TryGetValue(Day, out int state) && state is >= InSevenDayModel.NotReached and <= InSevenDayModel.Received)
        {
            m_AlreadyReceivedImage.SetActive(state == InSevenDayModel.Received);
            m_ReceiveAwardBtn.SetActive(state == InSevenDayModel.Ready);
            m_TimeRemaining.SetActive(state == InSevenDayModel.NotReached);
            int left = Day - model.DayCnt;
            m_TimeRemaining.Text = left < 2 ? Language.Get("Tomorrow_Draw") : Language.Get("Rest_Time", left);
        }
        m_ReceiveAwardBtn.SetListener(() => model.ReceiveAward(Day));
        var gift = model.InSevenDayDic.GetValueOrDefault(Day);
        m_IncentiveValue.Text = Language.Get("IncentiveValue", gift?.Money ?? 0);
        ShowItems(gift?.RankAwardItem.GetAwardItem(PlayerDatas.Instance.baseData.Job) ?? []);
    }

    void ShowItems(List<Item> items)
    {
        int itemIndex = 0;
        foreach (var child in m_Group.At.ChildList)
        {
            child.Owner.Active = itemIndex < items.Count;
            if (itemIndex >= items.Count || child.Owner.Get<ItemCell>() is not { } cell) continue;
            var item = items[itemIndex++];
            cell.Init(new ItemCellModel(item.id, true, (ulong)item.count));
            cell.button.SetListener(() => ItemTipUtility.Show(item.id));
        }
    }
}
