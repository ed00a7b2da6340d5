namespace Vexal.UI;

/// <summary>List of the players with whom the hero has chatted recently. A click selects the partner of the private chat.</summary>
public class ChatRecently : Component
{
    ScrollerController m_RecentlyControl;

    static ChatCtrl Chat => ChatCtrl.Inst;
    static FriendsModel Model => FriendsModel.Instance;

    protected override void OnCreated() =>
        m_RecentlyControl.OnRefreshCell += static (_, cell) =>
            { if (Find(cell.index) is { } player) ((ChatRecentlyCell)cell).Show(player, player.PlayerID == Chat.PteChatID); };

    protected override void OnEnabled()
    {
        Model.RefreshFriendCntEvent += OnContactsChanged;
        Model.RefreshFriendModel += DisplayRecently;
        Chat.OnPteChatChangeEvent += DisplayRecently;
        // Keeps the selected partner, or selects the most recent one.
        if ((Find(Chat.PteChatID) ?? Model.GetFriendInfoDict(GroupType.RecentContact)?.Values.FirstOrDefault()) is { } partner)
            SelectPartner(partner);
        DisplayRecently();
    }

    protected override void OnDisabled()
    {
        Model.RefreshFriendCntEvent -= OnContactsChanged;
        Model.RefreshFriendModel -= DisplayRecently;
        Chat.OnPteChatChangeEvent -= DisplayRecently;
    }

    void OnContactsChanged(GroupType group, bool added) { if (group == GroupType.RecentContact) DisplayRecently(); }

    static FriendPlayer? Find(int id) =>
        Model.GetFirendInfo((uint)id, GroupType.RecentContact) ?? (Model.tempFriendData is { } stranger && stranger.PlayerID == id ? stranger : null);

    void DisplayRecently()
    {
        var known = Model.GetFriendInfoDict(GroupType.RecentContact)?.Values.AsEnumerable() ?? [];
        if (Model.tempFriendData is { } stranger && !Model.IsInGroup(stranger.PlayerID, GroupType.RecentContact)) known = known.Prepend(stranger);
        m_RecentlyControl.Refresh();
        foreach (var player in known) m_RecentlyControl.AddCell(ScrollerDataType.Normal, (int)player.PlayerID, OnClickFriend);
        m_RecentlyControl.Restart();
    }

    void OnClickFriend(CellView cell)
    {
        if (cell.index == Chat.PteChatID || Find(cell.index) is not { } player) return;
        SelectPartner(player);
    }

    internal static void SelectPartner(FriendPlayer player)
    {
        (Chat.PteChatName, LanguageVerify.toPlayerLevel) = (player.PlayerName, player.LV);
        Chat.PteChatID = (int)player.PlayerID;
        Chat.SelectRecentlyChat((int)player.PlayerID);
    }
}

/// <summary>A possible partner for a private chat.</summary>
public class ChatRecentlyCell : CellView
{
    TreeObject m_Select;
    PlayerPortrait m_Face;
    Label m_PlayerName, m_Lv;
    PressButton m_DetailBtn;
    RedpointBehaviour m_New;

    public void Show(FriendPlayer player, bool isSelected, GroupType group = GroupType.RecentContact)
    {
        var model = FriendsModel.Instance;
        bool isOnline = model.IsOnline(player);
        m_Select.Active = isSelected;
        m_Face.Show(player.Job, 0, isOnline);
        m_PlayerName.Text = player.PlayerName;
        m_PlayerName.Colour = Theme.Colour(isOnline ? "paper" : "dim");
        m_Lv.Text = Language.Get("Friend_Level", model.GetShownLevel(player.LV, out _), model.GetOnlineType(player.OnlineType));
        m_DetailBtn.SetListener(() => PlayerDetails.ShowPlayerDetails((int)player.PlayerID, null, PlayerDetails.OpenType.Friend));
        if (m_New is { } redpoint) redpoint.redpointId = model.GetFriendRedPointId(group, (int)player.PlayerID);
    }
}
