namespace Vexal.UI;

/// <summary>Whom the hero knows, by groups, and beside them the talk with the one that is chosen.</summary>
public class FriendsWin : Window
{
    static readonly (GroupType Group, string Name)[] groups =
    [
        (GroupType.RecentContact, "ChatPanel_RecentContactName_1"), (GroupType.Friend, "ChatPanel_FriendName_1"),
        (GroupType.Enemy, "ChatPanel_EnemyName_1"),
        (GroupType.Balcklist, "ChatPanel_BlacklistName_1"),
    ];

    ScrollerController m_List;
    TextEntry m_Search;
    PressButton m_Recommend;
    TreeObject m_Talk, m_Nobody;
    Label m_SpeakOtherName;
    ChatContentBehaviour m_ChatContent;
    ChatSendComponent m_ChatSend;

    GroupType open = GroupType.None;

    static ChatCtrl Chat => ChatCtrl.Inst;
    static FriendsModel Model => ModelCenter.Instance.GetModel<FriendsModel>();

    static IEnumerable<FriendPlayer> In(GroupType group) => Model.GetFriendInfoDict(group)?.Values.AsEnumerable() ?? [];

    protected override void AddListeners()
    {
        m_List.OnRefreshCell += ShowCell;
        m_Search.Changed.Add(_ => Fill());
        m_Recommend.AddListener(static () => WindowCenter.Instance.Open("AddFriendWin"));
        WhileOpen(Model, nameof(FriendsModel.RefreshFriendModel), Fill);
        WhileOpen(Model, nameof(FriendsModel.RefreshFriendCntEvent), (GroupType _, bool _) => Fill());
        WhileOpen(Chat, nameof(ChatCtrl.OnPteChatChangeEvent), ShowPartner);
    }

    protected override void OnPreOpen()
    {
        Chat.presentChatType = ChatInfoType.Friend;
        Model.OnSendCA9A3_tagCGQueryRecommendFriends();
        m_Search.Text = "";
        // Whoever was heard of lately, else the first friend.
        open = Array.Find([GroupType.RecentContact, GroupType.Friend], static group => In(group).Any()) is > 0 and var first ? first : GroupType.None;
        if (In(open).FirstOrDefault() is { } player) ChatRecently.Choose(player); else Chat.PteChatID = 0;
        m_ChatContent.chatType = ChatInfoType.Friend;
        Fill();
        ShowPartner();
    }

    void ShowPartner()
    {
        m_Talk.Active = Chat.PteChatID != 0;
        m_Nobody.Active = Chat.PteChatID == 0;
        m_SpeakOtherName.Text = Language.Get("Friend107", Chat.PteChatName);
        m_List.m_Scorller.RefreshVisible();
    }

    /// <summary>A name that is sought stands above all groups.</summary>
    void Fill()
    {
        m_List.Refresh();
        if (m_Search.Text.Trim() is not "" and var sought)
            foreach (var player in groups.SelectMany(static one => In(one.Group)).DistinctBy(static one => one.PlayerID).Where(one =>
                one.PlayerName.Contains(sought, StringComparison.OrdinalIgnoreCase)))
                m_List.AddCell(ScrollerDataType.Normal, (int)player.PlayerID, Choose);
        else foreach (var (group, _) in groups)
        {
            m_List.AddCell(ScrollerDataType.Header, (int)group, Fold);
            if (group == open) foreach (var player in In(group)) m_List.AddCell(ScrollerDataType.Normal, (int)player.PlayerID, Choose);
        }
        m_List.Restart();
    }

    void ShowCell(ScrollerDataType type, CellView cell)
    {
        if (type == ScrollerDataType.Normal && Model.GetFirendInfo(cell.index) is { } player)
            ((ChatRecentlyCell)cell).Show(player, player.PlayerID == Chat.PteChatID, open);
        if (type != ScrollerDataType.Header) return;
        var group = (GroupType)cell.index;
        int count = Model.GetFriendDictByType(group)?.Count ?? 0;
        var name = $"{Language.Get(groups.First(one => one.Group == group).Name)}  {count}/{Model.contactTypeNumDict[group]}";
        ((ContactType)cell).Show(new((int)group, name, count > 0 ? [] : null), group == open, Model.GetGroupRedPointId(group));
    }

    void Fold(CellView cell)
    {
        open = open == (GroupType)cell.index ? GroupType.None : (GroupType)cell.index;
        Fill();
    }

    void Choose(CellView cell)
    {
        if (cell.index != Chat.PteChatID && Model.GetFirendInfo(cell.index) is { } player) ChatRecently.Choose(player);
        m_ChatSend.Focus();
    }
}

/// <summary>The head of a group, with a mark while somebody in it has written.</summary>
public class ContactType : FoldHeadCell
{
    RedpointBehaviour m_New;

    public void Show(FoldList.Entry entry, bool open, int mark)
    {
        Show(entry, open, open);
        m_New.redpointId = mark;
    }
}
