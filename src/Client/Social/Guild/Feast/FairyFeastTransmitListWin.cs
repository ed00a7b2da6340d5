namespace Vexal.UI;

/// <summary>Lists the guild members from whom the hero can receive experience at the guild feast (the "transmission").</summary>
public class FairyFeastTransmitListWin : Window
{
    PressButton m_Refresh;
    ScrollerController m_ScrollerControl;

    static FairyFeastModel Model => FairyFeastModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static void RequestGuildInfo() => GameNetSystem.Instance.SendInfo(new C0F07_tagCGetFamilyInfo());

    protected override void AddListeners()
    {
        m_Refresh.AddListener(RequestGuildInfo);
        m_ScrollerControl.OnRefreshCell += static (_, cell) => ((FairyFeastMemberCell)cell).Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        RequestGuildInfo();
        Guild.OnRefreshFairyInfo += DisplayFairyMembers;
        Model.fairyFeastPlayerUpdate += RefreshCells;
        DisplayFairyMembers();
    }

    protected override void OnPreClose()
    {
        Guild.OnRefreshFairyInfo -= DisplayFairyMembers;
        Model.fairyFeastPlayerUpdate -= RefreshCells;
        Model.displayFairyMembers.Clear();
    }

    void RefreshCells() => m_ScrollerControl.m_Scorller.RefreshVisible();

    void DisplayFairyMembers()
    {
        Model.displayFairyMembers.Clear();
        Model.displayFairyMembers.AddRange((Guild.fairy?.Member ?? []).OrderBy(static one => one.Exattr2 != 0).ThenByDescending(static one => one.LV)
            .ThenByDescending(static one => one.FamilyLV));
        m_ScrollerControl.Refresh();
        for (int i = 0; i < Model.displayFairyMembers.Count; i++)
            m_ScrollerControl.AddCell(i % 2 == 0 ? ScrollerDataType.Header : ScrollerDataType.Normal, i);
        m_ScrollerControl.Restart();
    }
}

public class FairyFeastMemberCell : CellView
{
    Label m_PlayerName, m_Level, m_Duty, m_State;
    ImageEx m_Realm;
    PressButton m_Transmit;

    static FairyFeastModel Model => FairyFeastModel.Instance;

    public void Display(int index)
    {
        if (Model.displayFairyMembers.ElementAtOrDefault(index) is not { } member) return;
        bool isOwn = member.PlayerID == PlayerDatas.Instance.PlayerId;
        (m_PlayerName.Text, m_Level.Text, m_Duty.Text) = (member.Name, $"{member.LV}", GuildTexts.GetDutyName(member.FamilyLV));
        bool isAtFeast = Model.fairyFeastPlayers.Contains(member.PlayerID);
        var (text, colour) = member.Exattr2 != 0 ? ("Offline", TextColType.White)
            : isOwn || isAtFeast ? ("FairyFeastNear", TextColType.Green) : ("FairyFeastFarFrom", TextColType.Red);
        (m_State.Text, m_State.Colour) = (Language.Get(text), UIHelper.GetUIColor(colour, true));
        GuildTexts.ShowRealm(m_Realm, member.OfficialRank);
        m_Transmit.SetActive(!isOwn);
        // With a member who is offline or not at the feast, a press says why it isn't possible.
        m_Transmit.LooksDisabled = !isAtFeast || member.Exattr2 != 0;
        m_Transmit.SetListener(() => Model.Transmit(member));
    }
}
