namespace Vexal.UI;

/// <summary>Panel with the contact groups, the private chat with the selected player, and the search for new friends.</summary>
public class FriendPanel : Component
{
    static readonly string[] names =
        ["ChatPanel_RecentContactName_1", "ChatPanel_FriendName_1", "ChatPanel_EnemyName_1", "ChatPanel_BlacklistName_1"];
    static GroupType _groupType = GroupType.None;

    ScrollerController _friendCtrl;
    /// <summary>In the order of <see cref="GroupType"/>.</summary>
    TickBox[] m_Groups = [];
    Label[] m_Counts = [];
    Label curGroupText, _speakToName;
    TreeObject _chatFrame;
    AddFriendTips _addTips;

    static ChatCtrl Chat => ChatCtrl.Inst;
    static FriendsModel Model => FriendsModel.Instance;

    protected override void OnCreated()
    {
        _friendCtrl.OnRefreshCell += static (_, cell) =>
        {
            if (Find(cell.index) is { } player) ((ChatRecentlyCell)cell).Show(player, player.PlayerID == Chat.PteChatID, _groupType);
        };
        for (int i = 0; i < m_Groups.Length; i++)
        {
            var group = GroupType.RecentContact + i;
            m_Groups[i].Changed.Add(on => { if (on && _groupType != group) Open(group); });
        }
    }

    protected override void OnEnabled()
    {
        Model.RefreshFriendModel += RefreshFriendInfo;
        Model.RefreshFriendModel += ShowPartner;
        Model.RefreshFriendCntEvent += RefreshFriendCnt;
        Chat.OnPteChatChangeEvent += ShowPartner;
        Model.OnSendCA9A3_tagCGQueryRecommendFriends();
        if (m_Groups is [var first, ..]) first.IsOn = true;
        Open(GroupType.RecentContact);
    }

    protected override void OnDisabled()
    {
        Model.RefreshFriendModel -= RefreshFriendInfo;
        Model.RefreshFriendModel -= ShowPartner;
        Model.RefreshFriendCntEvent -= RefreshFriendCnt;
        Chat.OnPteChatChangeEvent -= ShowPartner;
        _groupType = GroupType.None;
    }

    static FriendPlayer? Find(int id) =>
        Model.GetFirendInfo((uint)id, _groupType) ?? (Model.tempFriendData is { } stranger && stranger.PlayerID == id ? stranger : null);

    /// <summary>If the partner of the private chat is in no group, he is listed first.</summary>
    static IEnumerable<FriendPlayer> Members
    {
        get
        {
            var known = Model.GetFriendInfoDict(_groupType)?.Values.AsEnumerable() ?? [];
            return _groupType == GroupType.RecentContact && Model.tempFriendData is { } stranger
                ? known.Where(one => one.PlayerID != stranger.PlayerID).Prepend(stranger) : known;
        }
    }

    void Open(GroupType group)
    {
        _groupType = group;
        bool isSearch = group == GroupType.AddFriend;
        _chatFrame.Active = !isSearch;
        _addTips.SetActive(isSearch);
        _friendCtrl.SetActive(!isSearch);
        curGroupText.Text = isSearch ? "" : Language.Get(names[group - GroupType.RecentContact]);
        if (!isSearch && Members.FirstOrDefault() is { } first) ChatRecently.SelectPartner(first); else Chat.PteChatID = 0;
        RefreshFriendInfo();
        _friendCtrl.JumpIndex(0);
        ShowPartner();
    }

    void RefreshFriendCnt(GroupType group, bool added) => RefreshFriendInfo();

    void RefreshFriendInfo()
    {
        for (int i = 0; i < m_Counts.Length; i++)
        {
            var group = GroupType.RecentContact + i;
            m_Counts[i].Text = $"{Model.GetFriendDictByType(group)?.Count ?? 0} / {Model.contactTypeNumDict[group]}";
        }
        _friendCtrl.Refresh();
        foreach (var player in Members) _friendCtrl.AddCell(ScrollerDataType.Normal, (int)player.PlayerID, OnPlayerClicked);
        _friendCtrl.Restart();
    }

    static void OnPlayerClicked(CellView cell) { if (cell.index != Chat.PteChatID && Find(cell.index) is { } player) ChatRecently.SelectPartner(player); }

    void ShowPartner()
    {
        _speakToName.Text = Chat.PteChatID == 0 ? "" : Language.Get("Friend107", Chat.PteChatName);
        _friendCtrl.m_Scorller.RefreshVisible();
    }
}
