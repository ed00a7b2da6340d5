namespace Vexal.UI;

/// <summary>
/// The chat strip of the main interface. It shows the latest messages of all channels. Extended, it lists the last fifty. A click opens the chat.
/// </summary>
public partial class ChatTip : Component, IMainInterfacePart
{
    const string ChatWindow = "ChatWin";
    const float LineHeight = 21;
    const int CrossServerChatFunction = FuncIds.CrossServerBoss;
    static readonly Vector2 DefaultLowSize = new(470, 79), DefaultHighSize = new(470, 205);

    /// <summary>Zero for the default sizes.</summary>
    [Kept] Vector2 m_ChatLowSize, m_ChatHighSize;
    Picture chatBg;
    TreeObject chatMask, chatUp;
    RichText[] chatItems = [];
    RichText destText;
    PressButton chatUpBtn;
    PressButton[] chatMaskRay = [];
    ScrollerController chatUpCtrl;

    public static ChatTip? Inst { get; private set; }
    /// <summary>The strip was extended or reduced. Elements above it move along.</summary>
    public static event Action? OnChatUpEvent;

    public bool IsChatUp { get; private set; }
    public bool IsOpen => Owner.IsActiveInTree;
    public Vector2 chatLowSize => m_ChatLowSize;
    public Vector2 chatHighSize => m_ChatHighSize;
    /// <summary>Additional height of the extended strip, or 0 if it is not extended.</summary>
    public static float ExtraHeight => Inst.IfAlive() is { IsChatUp: true } strip ? strip.GetSize(true).Y - strip.GetSize(false).Y : 0;

    protected override void OnCreated()
    {
        Inst = this;
        chatUpBtn.AddListener(OnChatUpBtn);
        foreach (var ray in chatMaskRay) ray.AddListener(() => { if (!IsMeantForDialogue) OnChatClick(); });
        chatUpCtrl.OnRefreshCell += (_, cell) => Fill(((ChatCell)cell).m_Text, ChatCtrl.Inst.GetChatUpInfo()[cell.index]);
        chatUpCtrl.OnGetDynamicSize += MeasureLine;
    }

    protected override void OnDestroyed() { if (Inst == this) Inst = null; }

    void IMainInterfacePart.Init()
    {
        ChatCtrl.OnRefreshChat += OnRefreshChatTip;
        SetExtended(false);
    }

    void IMainInterfacePart.UnInit() => ChatCtrl.OnRefreshChat -= OnRefreshChatTip;

    public void OnRefreshChatTip(ChatInfoType channel) { if (IsChatUp) ShowAll(); else ShowLatest(); }

    public void OnChatUpBtn() => SetExtended(!IsChatUp);

    Vector2 GetSize(bool isExtended)
    {
        var size = isExtended ? m_ChatHighSize : m_ChatLowSize;
        if (size != default) return size;
        return isExtended ? DefaultHighSize : DefaultLowSize;
    }

    void SetExtended(bool isExtended)
    {
        IsChatUp = isExtended;
        var size = GetSize(isExtended);
        chatBg.Rect.Width = size.X;
        chatBg.Rect.Height = size.Y;
        chatUpBtn.At.Scale = new(1, isExtended ? -1 : 1, 1);
        chatMask.Active = !isExtended;
        chatUp.Active = isExtended;
        if (isExtended) ShowAll(); else ShowLatest();
        Signals.RaiseEach(OnChatUpEvent);
    }

    /// <summary>Shows the newest message at the bottom. Messages are never cut, so long ones leave room for fewer.</summary>
    void ShowLatest()
    {
        var messages = ChatCtrl.Inst.GetChatUpInfo();
        float room = chatMask.GetOrAdd<UIRect>().Height;
        for (int i = chatItems.Length - 1; i >= 0; i--)
        {
            int at = messages.Count - chatItems.Length + i;
            chatItems[i].Owner.Active = at >= 0 && room > 0;
            if (!chatItems[i].Owner.Active) continue;
            Fill(chatItems[i], messages[at]);
            float height = chatItems[i].Rect.Height = Math.Max(LineHeight, chatItems[i].PreferredHeight);
            room -= height;
            if (room < 0 && i < chatItems.Length - 1) chatItems[i].Owner.Active = false;
        }
    }

    void ShowAll()
    {
        chatUpCtrl.Refresh();
        for (int i = 0; i < ChatCtrl.Inst.GetChatUpInfo().Count; i++) chatUpCtrl.AddCell(ScrollerDataType.Normal, i);
        chatUpCtrl.Restart();
    }

    bool MeasureLine(ScrollerDataType type, int index, out float height)
    {
        Fill(destText, ChatCtrl.Inst.GetChatUpInfo()[index]);
        height = destText.PreferredHeight;
        return true;
    }

    void Fill(RichText text, ChatData line)
    {
        text.SetExtenalData(line.infoList);
        text.Text = SetChatExtraInfo(line) + line.content;
        text.OnClick = () => OnChatDataClick(line);
    }

    internal static string GetChannelIcon(ChatData line) =>
        line.type <= ChatInfoType.Fairy || line.type == ChatInfoType.CrossServer ? $"<Img chat=ChatIcon_{line.type}/> " : "";

    /// <summary>Prefix of a message: channel and speaker, or only the channel if the message has no speaker.</summary>
    public static string SetChatExtraInfo(ChatData line)
    {
        var icon = GetChannelIcon(line);
        if (line is not ChatUeseData { type: not (ChatInfoType.Invite or ChatInfoType.System), name: not "" } message) return icon;
        return $"{icon}{(message.vipLv > 0 ? "<color=#f8983b>VIP</color> " : "")}<color=#8fd3c0>{message.name}</color>: ";
    }

    /// <summary>Opens the world channel, or the guild channel during the guild feast.</summary>
    public void OnChatClick() => Open(ChatInfoType.World);
    public void OnChatDataClick(ChatData line)
    {
        if (IsMeantForDialogue) return;
        Open(line.type == ChatInfoType.CrossServer && !FuncOpen.Instance.IsFuncOpen(CrossServerChatFunction) ? ChatInfoType.World : line.type);
    }

    void Open(ChatInfoType channel)
    {
        if (WindowCenter.Instance.IsOpen(ChatWindow)) return;
        bool isFeast = DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID) == MapIds.GuildFeast;
        ChatCtrl.Inst.presentChatType = isFeast ? ChatInfoType.Fairy : channel;
        WindowCenter.Instance.Open(ChatWindow, false, 0);
    }

    /// <summary>
    /// Seconds after a dialogue or a boss's entrance in which neither Enter nor a click opens the chat. Many players press once more at the end, and
    /// the chat lies where the dialogue's button was.
    /// </summary>
    const float SecondsAfterDialogue = 1;
    float lastDialogueTime = float.NegativeInfinity;
    bool IsMeantForDialogue => Clocks.Real - lastDialogueTime < SecondsAfterDialogue;

    /// <summary>
    /// During a dialogue the main interface is closed, but its parts are still updated. The Enter key then belongs to the dialogue, and after a dungeon
    /// to its result. The prologue has no chat yet. A beginners' guide would end if the chat covered it.
    /// </summary>
    protected override void OnStep()
    {
        var windows = WindowCenter.Instance;
        if (windows.IsInDialogue || BossShowModel.BossShowing) lastDialogueTime = Clocks.Real;
        if (Input.Down(Key.Enter) && windows.CanUseKeys() && windows.IsOpen<MainInterfaceWin>() && PreFightMission.Instance.IsFinished()
            && !NewBieCenter.Instance.inGuiding && !IsMeantForDialogue && !DungeonEndWin.IsResultVisible) OnChatClick();
    }
}

/// <summary>A line of the extended strip.</summary>
public partial class ChatCell : CellView
{
    public RichText m_Text;
}
