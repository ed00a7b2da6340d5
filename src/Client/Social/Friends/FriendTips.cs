namespace Vexal.UI;

/// <summary>The hero's contacts by group, and the private chat with the selected one.</summary>
public class FriendTips : Window
{
    static readonly (GroupType Group, string Name)[] typelist =
    [
        (GroupType.RecentContact, "ChatPanel_RecentContactName_1"), (GroupType.Friend, "ChatPanel_FriendName_1"),
        (GroupType.Enemy, "ChatPanel_EnemyName_1"),
        (GroupType.Balcklist, "ChatPanel_BlacklistName_1"),
    ];

    ScrollerController typeCtrl;
    TextEntry inputField;
    PressButton recommendBtn;
    TreeObject selectFriendObj, unSelectFriendObj;
    Label speakOtherNameText;
    ChatContentBehaviour chatBeh;
    ChatSendComponent m_ChatSend;

    GroupType lookGroupType = GroupType.None;

    static ChatCtrl Chat => ChatCtrl.Inst;
    static FriendsModel Model => FriendsModel.Instance;

    static IEnumerable<FriendPlayer> GetMembers(GroupType group) => Model.GetFriendInfoDict(group)?.Values.AsEnumerable() ?? [];

    protected override void AddListeners()
    {
        typeCtrl.OnRefreshCell += ShowCell;
        inputField.Changed.Add(_ => Fill());
        recommendBtn.AddListener(static () => WindowCenter.Instance.Open("AddFriendWin"));
        ListenWhileOpen(Model, nameof(FriendsModel.RefreshFriendModel), OnContactsChanged);
        ListenWhileOpen(Model, nameof(FriendsModel.RefreshFriendCntEvent), (GroupType _, bool _) => Fill());
        ListenWhileOpen(Chat, nameof(ChatCtrl.OnPteChatChangeEvent), ShowPartner);
    }

    protected override void OnPreOpen()
    {
        Chat.presentChatType = ChatInfoType.Friend;
        Model.OnSendCA9A3_tagCGQueryRecommendFriends();
        inputField.Text = "";
        // Opens the recent contacts, or the friends if there are none.
        lookGroupType = Array.Find([GroupType.RecentContact, GroupType.Friend], static group => GetMembers(group).Any())
            is > 0 and var first ? first : GroupType.None;
        if (GetMembers(lookGroupType).FirstOrDefault() is { } player) ChatRecently.SelectPartner(player); else Chat.PteChatID = 0;
        chatBeh.chatType = ChatInfoType.Friend;
        Fill();
        ShowPartner();
    }

    /// <summary>Contacts have other data. The partner of the chat may have a new name.</summary>
    void OnContactsChanged()
    {
        Fill();
        ShowPartner();
    }

    void ShowPartner()
    {
        selectFriendObj.Active = Chat.PteChatID != 0;
        unSelectFriendObj.Active = Chat.PteChatID == 0;
        speakOtherNameText.Text = Language.Get("Friend107", Chat.PteChatName);
        typeCtrl.m_Scorller.RefreshVisible();
    }

    /// <summary>While the player searches for a name, the results are shown above all groups.</summary>
    void Fill()
    {
        typeCtrl.Refresh();
        if (inputField.Text.Trim() is not "" and var searchText)
            foreach (var player in typelist.SelectMany(static one => GetMembers(one.Group)).DistinctBy(static one => one.PlayerID).Where(one =>
                one.PlayerName.Contains(searchText, StringComparison.OrdinalIgnoreCase)))
                typeCtrl.AddCell(ScrollerDataType.Normal, (int)player.PlayerID, ClickPlayer);
        else foreach (var (group, _) in typelist)
        {
            typeCtrl.AddCell(ScrollerDataType.Header, (int)group, ClickTypeBtn);
            if (group == lookGroupType)
                foreach (var player in GetMembers(group)) typeCtrl.AddCell(ScrollerDataType.Normal, (int)player.PlayerID, ClickPlayer);
        }
        typeCtrl.Restart();
    }

    void ShowCell(ScrollerDataType type, CellView cell)
    {
        if (type == ScrollerDataType.Normal && Model.GetFirendInfo(cell.index) is { } player)
            ((ChatRecentlyCell)cell).Show(player, player.PlayerID == Chat.PteChatID, lookGroupType);
        if (type != ScrollerDataType.Header) return;
        var group = (GroupType)cell.index;
        int count = Model.GetFriendDictByType(group)?.Count ?? 0;
        var name = $"{Language.Get(typelist.First(one => one.Group == group).Name)}  {count}/{Model.contactTypeNumDict[group]}";
        ((ContactType)cell).Show(new((int)group, name, count > 0 ? [] : null), group == lookGroupType, Model.GetGroupRedPointId(group));
    }

    void ClickTypeBtn(CellView cell)
    {
        lookGroupType = lookGroupType == (GroupType)cell.index ? GroupType.None : (GroupType)cell.index;
        Fill();
    }

    void ClickPlayer(CellView cell)
    {
        if (cell.index != Chat.PteChatID && Model.GetFirendInfo(cell.index) is { } player) ChatRecently.SelectPartner(player);
        m_ChatSend.Focus();
    }
}

/// <summary>Header of a group, with a red point for unread messages.</summary>
public class ContactType : FoldHeadCell
{
    RedpointBehaviour m_New;

    public void Show(FoldList.Entry entry, bool open, int redpointId)
    {
        Show(entry, open, open);
        m_New.redpointId = redpointId;
    }
}
