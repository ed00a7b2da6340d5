using Vexal.UI;

/// <summary>Stores the chat messages by channel, and the private chats by partner.</summary>
public partial class ChatCtrl
{
    /// <summary>Maximum number of messages per channel. The same number limits the length of a message.</summary>
    public const int CHAT_INFO_CNT = 50;
    /// <summary>Number of messages in the low chat strip of the main interface.</summary>
    public const int CHAT_TIP_CNT = 4;

    static ChatCtrl? _inst;

    readonly Dictionary<ChatInfoType, List<ChatData>> chatDics = [];
    /// <summary>Private messages by partner.</summary>
    readonly Dictionary<int, List<ChatFriendData>> pteChatDics = [];
    /// <summary>The latest messages of all channels, for the chat strip of the main interface.</summary>
    readonly List<ChatData> chatUpList = [];
    /// <summary>Channels whose messages the chat strip shows.</summary>
    readonly Dictionary<ChatInfoType, bool> chatOpenDics = new()
    {
        [ChatInfoType.System] = true, [ChatInfoType.World] = true, [ChatInfoType.CrossServer] = true, [ChatInfoType.Area] = true,
        [ChatInfoType.Team] = true, [ChatInfoType.Invite] = true, [ChatInfoType.Trumpet] = true, [ChatInfoType.Fairy] = true,
    };

    public static ChatCtrl Inst => _inst ??= new();

    /// <summary>The selected channel.</summary>
    public ChatInfoType presentChatType { get; set; } = ChatInfoType.World;
    public bool IsExtentOpen { get; set; }

    /// <summary>
    /// Server time at which the player changed from another hero to this one. Older messages aren't listed, because some are addressed to the
    /// other one.
    /// </summary>
    DateTime heroChangedAt;

    /// <summary>True if the list keeps its position when new messages arrive.</summary>
    public bool lockUpdate { get; set; } = true;

    /// <summary>Partner of the private chat, or 0 for none.</summary>
    public int PteChatID { get; set => Signals.Change(ref field, value, OnPteChatChangeEvent); }
    public string PteChatName { get; set; } = "";

    public static event Action<ChatInfoType>? OnRefreshChat;
    /// <summary>A message of the hero has come back from the server.</summary>
    public static event Action<ChatData>? OnRefreshSelf;
    /// <summary>A private message has arrived. Null if a private chat was cleared.</summary>
    public static event Action<ChatFriendData?>? OnRefreshPteChat;
    public event Action<ChatData>? chatFloatUpdate;
    public event Action? OnPteChatChangeEvent, OnClickCloseChatEvent, OpenPteChatEvent;
    public event Action<int>? SelectRecentlyEvent;
    public event Action<bool>? OnChatExtentOpenEvent;

    static uint HeroId => PlayerDatas.Instance.PlayerId;
    static ChatCenter Center => ChatCenter.Instance;

    ChatCtrl()
    {
        DTC0102_tagCDBPlayer.switchAccountEvent += SwitchAccountEvent;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += PlayerLoginOkEvent;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        ReadPhrases();
    }

    public List<ChatData>? GetChatInfo(ChatInfoType type) => chatDics.GetValueOrDefault(type);
    public ChatData? GetChatInfo(ChatInfoType type, int index) => GetChatInfo(type)?.ElementAtOrDefault(index);
    public List<ChatFriendData>? GetChatInfo(int player) => pteChatDics.GetValueOrDefault(player);
    public IReadOnlyList<ChatData> GetChatInfo() => chatUpList[Math.Max(0, chatUpList.Count - CHAT_TIP_CNT)..];
    public IReadOnlyList<ChatData> GetChatUpInfo() => chatUpList;
    [PublicApi] public IReadOnlyDictionary<ChatInfoType, bool> GetChatOpen() => chatOpenDics;

    /// <summary>At the login screen the messages of the previous session are removed.</summary>
    void OnStageLoadFinish()
    {
        if (StageLoad.Instance.currentStage is DungeonStage) return;
        ClearAllChatInfo();
        foreach (var channel in unReadChatCounts.Keys.ToArray()) unReadChatCounts[channel] = 0;
    }

    void SwitchAccountEvent()
    {
        ClearAllChatInfo();
        heroChangedAt = TimeUtility.ServerNow;
        (PteChatID, PteChatName) = (0, "");
        presentChatType = ChatInfoType.World;
        itemPlaceList.Clear();
    }

    void PlayerLoginOkEvent()
    {
        UpdateRedpoint(ChatInfoType.Team);
        UpdateRedpoint(ChatInfoType.Fairy);
    }

    public void KeepChatInfo(ChatData line)
    {
        KeepAllTypeChat(line);
        if (!chatDics.TryGetValue(line.type, out var lines)) chatDics[line.type] = lines = [];
        Add(lines, line);
        Signals.RaiseEach(chatFloatUpdate, line);
        Signals.RaiseEach(OnRefreshChat, line.type);
        if (line is not ChatUeseData message) return;
        if (message.player == HeroId) Signals.RaiseEach(OnRefreshSelf, line);
        if (message.IsSound) Center.CheckAutoPlayVoice(message);
    }

    void KeepAllTypeChat(ChatData line) { if (!FitterChat(line)) Add(chatUpList, line); }

    static void Add<T>(List<T> lines, T line)
    {
        if (lines.Count >= CHAT_INFO_CNT) lines.RemoveAt(0);
        lines.Add(line);
    }

    void AddPteChat(ChatFriendData line, bool isLocal)
    {
        Add(pteChatDics.GetOrAdd(line.PartnerId), line);
        if (!isLocal) Signals.RaiseEach(OnRefreshPteChat, line);
    }

    /// <summary>Adds a message from the history on the device.</summary>
    internal void KeepLocalChat(ChatUeseData line)
    {
        if (line is not ChatFriendData message) { KeepChatInfo(line); return; }
        FitterChat(message);
        AddPteChat(message, true);
    }

    public void ClearChatInfo(ChatInfoType type)
    {
        if (!chatDics.TryGetValue(type, out var lines)) return;
        lines.Clear();
        Signals.RaiseEach(OnRefreshChat, type);
    }

    public void ClearAllChatInfo()
    {
        chatDics.Clear();
        chatUpList.Clear();
        pteChatDics.Clear();
        LocalChatHistory.Clear();
        Signals.RaiseEach(OnRefreshChat, presentChatType);
    }

    [PublicApi] public void ClearPteChat(int playerId) { if (pteChatDics.Remove(playerId)) Signals.RaiseEach(OnRefreshPteChat, null); }

    public void SetChatChannelShow(ChatInfoType type, bool show) { if (chatOpenDics.ContainsKey(type)) chatOpenDics[type] = show; }

    public void GetChatChannelShow()
    {
        foreach (var (choice, channel) in ChatSetting.Channels) chatOpenDics[channel] = ChatSetting.Instance.GetBool(choice);
        chatOpenDics[ChatInfoType.CrossServer] = true;
    }

    public void SelectRecentlyChat(int player) => Signals.RaiseEach(SelectRecentlyEvent, player);
    public void OpenFriendWin() => Signals.RaiseEach(OpenPteChatEvent);
    [PublicApi] public void CloseChatBtnClick() => Signals.RaiseEach(OnClickCloseChatEvent);
    [PublicApi] public void OpenChatExtent(bool open) => Signals.RaiseEach(OnChatExtentOpenEvent, open);
}
