namespace Vexal.UI;

/// <summary>A small panel with the private chat.</summary>
public class ChatFriend : Component
{
    ScrollerController m_Controller;
    ChatFriendCell m_Line;
    ChatFriendTipCell m_Tip;

    static ChatCtrl Chat => ChatCtrl.Inst;
    static List<ChatFriendData> chatList => Chat.GetChatInfo(Chat.PteChatID) ?? [];

    public bool IsOpen { get; private set; }

    protected override void OnCreated()
    {
        m_Controller.OnRefreshCell += static (_, cell) => { if (chatList.ElementAtOrDefault(cell.index) is { } line) ((ChatLineCell)cell).Show(line); };
        m_Controller.OnGetDynamicSize += OnGetChatDynamicSize;
    }

    protected override void OnEnabled()
    {
        ChatCtrl.OnRefreshPteChat += OnRefreshPteChat;
        Chat.OnPteChatChangeEvent += RefreshChatInfo;
        (IsOpen, m_Controller.lockType) = (true, EnhanceLockType.LockVerticalBottom);
        RefreshChatInfo();
    }

    protected override void OnDisabled()
    {
        ChatCtrl.OnRefreshPteChat -= OnRefreshPteChat;
        Chat.OnPteChatChangeEvent -= RefreshChatInfo;
        IsOpen = false;
    }

    void OnRefreshPteChat(ChatFriendData? line) { if (line is null || line.PartnerId == Chat.PteChatID) RefreshChatInfo(); }

    public void RefreshChatInfo()
    {
        m_Controller.Refresh();
        foreach (var (at, line) in chatList.Index()) m_Controller.AddCell(line.isKillNotice ? ScrollerDataType.Tail : ScrollerDataType.Normal, at);
        m_Controller.Restart();
    }

    bool OnGetChatDynamicSize(ScrollerDataType kind, int index, out float height)
    {
        height = chatList.ElementAtOrDefault(index) is { } line ? (kind == ScrollerDataType.Tail ? m_Tip : (ChatLineCell)m_Line).Show(line) : 0;
        return height > 0;
    }
}

/// <summary>A private message with portrait and name of the speaker.</summary>
public class ChatFriendCell : ChatLineCell
{
    const float HeaderHeight = 24, BottomMargin = 8;

    Picture m_ChatIcon;
    Label m_NameText, m_VipText;
    RichText m_ChatText;

    public override float Show(ChatData line)
    {
        if (line is not ChatFriendData message) return 0;
        bool mine = message.player == PlayerDatas.Instance.PlayerId;
        m_ChatIcon.SetSprite(GeneralDefine.GetOtherJobHeadPortrait(message.job, 0));
        (m_NameText.Text, m_VipText.Text) = (message.name, message.vipLv > 0 ? Language.Get("Chat_Vip", message.vipLv) : "");
        m_NameText.Colour = Theme.Colour(mine ? "goldHi" : "paper");
        m_ChatText.Text = message.IsSound && message.content == "" ? Language.Get("Chat_Spoken", message.soundLength) : message.content;
        return HeaderHeight + m_ChatText.PreferredHeight + BottomMargin;
    }
}

/// <summary>A notice of the game in the private chat.</summary>
public class ChatFriendTipCell : ChatLineCell
{
    const float MinHeight = 30;

    RichText m_TipText;

    public override float Show(ChatData line)
    {
        m_TipText.Text = line.content;
        return MathF.Max(MinHeight, m_TipText.PreferredHeight);
    }
}
