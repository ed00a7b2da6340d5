namespace Vexal.UI;

/// <summary>The messages of one channel or one private chat. The list scrolls to the newest message unless the player has scrolled up.</summary>
public class ChatContentBehaviour : Component
{
    /// <summary>Part of the view's height. If the list is nearer to its end than this, it follows new messages again.</summary>
    const float m_Percent = 0.3f;
    const int MaxShownCount = 999;

    ScrollerController m_ChatContentControl;
    ChatLineCell m_ChatMineCell, m_ChatOtherCell, m_ChatTrailCell;
    PressButton m_NewInfoBtn, m_LockAreaBtn;
    Label m_NewInfoText;

    /// <summary>Number of messages that arrived while the player had scrolled up.</summary>
    int cacheChatCount;
    bool onCheckArea, isFilling;

    static ChatCtrl Chat => ChatCtrl.Inst;
    static ChatCenter Center => ChatCenter.Instance;
    static FriendsModel Friends => FriendsModel.Instance;

    public ChatInfoType chatType
    {
        get;
        set
        {
            field = value;
            ShowNewest();
        }
    }

    bool IsPrivate => chatType == ChatInfoType.Friend;
    IReadOnlyList<ChatData> Lines => (IsPrivate ? (IReadOnlyList<ChatData>?)Chat.GetChatInfo(Chat.PteChatID) : Chat.GetChatInfo(chatType)) ?? [];
    RecyclingList List => m_ChatContentControl.m_Scorller;

    protected override void OnCreated()
    {
        m_ChatContentControl.OnRefreshCell += (_, cell) => { if (Lines.ElementAtOrDefault(cell.index) is { } line) ((ChatLineCell)cell).Show(line); };
        m_ChatContentControl.OnGetDynamicSize += OnGetChatDynamicSize;
        m_ChatContentControl.onValueChange += OnScrollValChange;
        m_NewInfoBtn.AddListener(ShowNewest);
        m_LockAreaBtn.AddListener(() => { if (Chat.lockUpdate) ShowNewest(); else UpdateLockAreaState(true); });
    }

    protected override void OnEnabled()
    {
        Friends.getVisiblePartner = () => IsPrivate && Owner.IsActiveInTree ? Chat.PteChatID : 0;
        ChatCtrl.OnRefreshChat += OnRefreshChat;
        ChatCtrl.OnRefreshPteChat += OnRefreshPteChat;
        Chat.OnPteChatChangeEvent += OnPteChatChangeEvent;
        Center.UpdateChatContent += UpdateChatContent;
        Friends.RefreshFriendCntEvent += OnContactsChanged;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroValueChanged;
        ShowNewest();
    }

    protected override void OnDisabled()
    {
        ChatCtrl.OnRefreshChat -= OnRefreshChat;
        ChatCtrl.OnRefreshPteChat -= OnRefreshPteChat;
        Chat.OnPteChatChangeEvent -= OnPteChatChangeEvent;
        Center.UpdateChatContent -= UpdateChatContent;
        Friends.RefreshFriendCntEvent -= OnContactsChanged;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroValueChanged;
    }

    ChatLineCell GetTemplate(ScrollerDataType kind) =>
        kind switch { ScrollerDataType.Header => m_ChatMineCell, ScrollerDataType.Normal => m_ChatOtherCell, _ => m_ChatTrailCell };

    /// <summary>
    /// Notices of the guild and the team have a cell without a speaker. The hero's own messages are Header, those of others Normal.
    /// </summary>
    static ScrollerDataType GetCellType(ChatData line) =>
        line is not ChatUeseData message || line.type is ChatInfoType.System or ChatInfoType.Invite || line is ChatFriendData { isKillNotice: true }
        || line.detailType is ChatInfoType.FairyQuestion or ChatInfoType.FairyTip or ChatInfoType.TeamTip ? ScrollerDataType.Tail
        : message.player == PlayerDatas.Instance.PlayerId ? ScrollerDataType.Header : ScrollerDataType.Normal;

    bool OnGetChatDynamicSize(ScrollerDataType kind, int index, out float height)
    {
        height = Lines.ElementAtOrDefault(index) is { } line ? GetTemplate(kind).Show(line) : 0;
        return height > 0;
    }

    public void DisplayChatContent(bool hasNewMessage = false)
    {
        // A full channel drops its oldest message for each new one. The list scrolls by the height of the dropped line, so that the text that the
        // player reads doesn't move.
        float droppedHeight = hasNewMessage && Chat.lockUpdate && m_ChatContentControl.GetNumberOfCells() == ChatCtrl.CHAT_INFO_CNT
            && Lines.Count == ChatCtrl.CHAT_INFO_CNT
            ? m_ChatContentControl.GetCellSize(0) + List.Spacing : 0;
        isFilling = true;
        m_ChatContentControl.Refresh();
        foreach (var (at, line) in Lines.Index()) m_ChatContentControl.AddCell(GetCellType(line), at);
        m_ChatContentControl.Restart();
        if (droppedHeight > 0) m_ChatContentControl.JumpIndex(-droppedHeight, 0, ListMove.Now);
        isFilling = false;
    }

    void UpdateLockAreaState(bool on)
    {
        Chat.lockUpdate = on;
        m_ChatContentControl.lockType = on ? EnhanceLockType.KeepVertical : EnhanceLockType.LockVerticalBottom;
        m_LockAreaBtn.Get<Picture>()!.Colour = Theme.Colour(on ? "goldHi" : "dim");
        if (on) return;
        cacheChatCount = 0;
        m_NewInfoBtn.SetActive(false);
    }

    void ShowNewest()
    {
        UpdateLockAreaState(false);
        DisplayChatContent();
    }

    void UpdateChatContent()
    {
        UpdateLockAreaState(Chat.lockUpdate);
        if (!Chat.lockUpdate) m_ChatContentControl.ResetScrollPos();
    }

    void OnRefreshChat(ChatInfoType channel) { if (channel == chatType) OnNewMessage(Lines.LastOrDefault()); }

    void OnRefreshPteChat(ChatFriendData? line)
    {
        if (IsPrivate && (line is null || line.PartnerId == Chat.PteChatID)) OnNewMessage(line);
    }

    /// <summary>After a message of the hero the list scrolls to the end.</summary>
    void OnNewMessage(ChatData? line)
    {
        if (line is ChatUeseData message && message.player == PlayerDatas.Instance.PlayerId) { ShowNewest(); return; }
        DisplayChatContent(hasNewMessage: true);
        if (!Chat.lockUpdate || List.ScrollLength <= 0) return;
        cacheChatCount = Math.Min(cacheChatCount + 1, MaxShownCount);
        m_NewInfoText.Text = Language.Get("ChatNewWord", cacheChatCount);
        m_NewInfoBtn.SetActive(true);
    }

    void OnPteChatChangeEvent() { if (IsPrivate) ShowNewest(); }

    void OnScrollValChange(Vector2 _)
    {
        if (isFilling || List.ScrollLength <= 0) return;
        bool isNearEnd = List.ScrollLength - List.Position <= m_Percent * List.ViewLength;
        if (isNearEnd && Chat.lockUpdate && !onCheckArea) UpdateLockAreaState(false);
        else if (!isNearEnd && !Chat.lockUpdate) UpdateLockAreaState(true);
        onCheckArea = isNearEnd;
    }

    /// <summary>The hero has selected another bubble style.</summary>
    void OnHeroValueChanged(PlayerDataType type) { if (type == PlayerDataType.ExAttr10) DisplayChatContent(); }

    /// <summary>Ends the private chat if the partner has been removed from the contacts.</summary>
    void OnContactsChanged(GroupType group, bool added)
    {
        if (IsPrivate && !added && group == GroupType.RecentContact && !Friends.IsInGroup((uint)Chat.PteChatID, group)) Chat.PteChatID = 0;
    }
}
