using Vexal.UI;

/// <summary>Keeps what was said, by channels, and with whom the hero talks in private.</summary>
public partial class ChatCtrl
{
    /// <summary>Lines of each channel; the oldest go first. Also the longest message.</summary>
    public const int CHAT_INFO_CNT = 50;
    /// <summary>Lines that the low strip over the world shows.</summary>
    public const int CHAT_TIP_CNT = 4;

    static ChatCtrl? _inst;

    readonly Dictionary<ChatInfoType, List<ChatData>> chatDics = [];
    /// <summary>By the partner.</summary>
    readonly Dictionary<int, List<ChatFriendData>> pteChatDics = [];
    /// <summary>The latest of all channels together, for the main interface.</summary>
    readonly List<ChatData> chatUpList = [];
    /// <summary>Channels whose lines the strip over the world shows.</summary>
    readonly Dictionary<ChatInfoType, bool> chatOpenDics = new()
    {
        [ChatInfoType.System] = true, [ChatInfoType.World] = true, [ChatInfoType.CrossServer] = true, [ChatInfoType.Area] = true,
        [ChatInfoType.Team] = true, [ChatInfoType.Invite] = true, [ChatInfoType.Trumpet] = true, [ChatInfoType.Fairy] = true,
    };

    public static ChatCtrl Inst => _inst ??= new();

    /// <summary>The channel that the chat shows.</summary>
    public ChatInfoType presentChatType { get; set; } = ChatInfoType.World;
    public bool IsExtentOpen { get; set; }

    /// <summary>The list keeps its place while others talk.</summary>
    public bool lockUpdate { get; set; } = true;

    /// <summary>With whom the hero talks in private; 0 for nobody.</summary>
    public int PteChatID { get; set => Signals.Change(ref field, value, OnPteChatChangeEvent); }
    public string PteChatName { get; set; } = "";

    public static event Action<ChatInfoType>? OnRefreshChat;
    /// <summary>The hero's own words have come back.</summary>
    public static event Action<ChatData>? OnRefreshSelf;
    /// <summary>A private line; none when a talk was cleared.</summary>
    public static event Action<ChatFriendData?>? OnRefreshPteChat;
    public event Action<ChatData>? chatFloatUpdate;
    public event Action? OnPteChatChangeEvent, OnClickCloseChatEvent, OpenPteChatEvent;
    public event Action<int>? SelectRecentlyEvent;
    public event Action<bool>? OnChatExtentOpenEvent;

    static uint Me => PlayerDatas.Instance.PlayerId;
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
    [Spare] public IReadOnlyDictionary<ChatInfoType, bool> GetChatOpen() => chatOpenDics;

    /// <summary>Back at the login nobody wants to read what was said in the world.</summary>
    void OnStageLoadFinish()
    {
        if (StageLoad.Instance.currentStage is DungeonStage) return;
        ClearAllChatInfo();
        foreach (var channel in unReadChatCounts.Keys.ToArray()) unReadChatCounts[channel] = 0;
    }

    void SwitchAccountEvent()
    {
        ClearAllChatInfo();
        (PteChatID, PteChatName) = (0, "");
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
        if (line is not ChatUeseData said) return;
        if (said.player == Me) Signals.RaiseEach(OnRefreshSelf, line);
        if (said.IsSound) Center.CheckAutoPlayVoice(said);
    }

    void KeepAllTypeChat(ChatData line) { if (!FitterChat(line)) Add(chatUpList, line); }

    static void Add<T>(List<T> lines, T line)
    {
        if (lines.Count >= CHAT_INFO_CNT) lines.RemoveAt(0);
        lines.Add(line);
    }

    void AddPteChat(ChatFriendData line, bool isLocal)
    {
        Add(pteChatDics.At(line.Partner), line);
        if (!isLocal) Signals.RaiseEach(OnRefreshPteChat, line);
    }

    /// <summary>Something from earlier days, off the device.</summary>
    internal void KeepLocalChat(ChatUeseData line)
    {
        if (line is not ChatFriendData said) { KeepChatInfo(line); return; }
        FitterChat(said);
        AddPteChat(said, true);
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

    [Spare] public void ClearPteChat(int playerId) { if (pteChatDics.Remove(playerId)) Signals.RaiseEach(OnRefreshPteChat, null); }

    public void SetChatChannelShow(ChatInfoType type, bool show) { if (chatOpenDics.ContainsKey(type)) chatOpenDics[type] = show; }

    public void GetChatChannelShow()
    {
        foreach (var (choice, channel) in ChatSetting.Channels) chatOpenDics[channel] = ChatSetting.Instance.GetBool(choice);
        chatOpenDics[ChatInfoType.CrossServer] = true;
    }

    public void SelectRecentlyChat(int player) => Signals.RaiseEach(SelectRecentlyEvent, player);
    public void OpenFriendWin() => Signals.RaiseEach(OpenPteChatEvent);
    [Spare] public void CloseChatBtnClick() => Signals.RaiseEach(OnClickCloseChatEvent);
    [Spare] public void OpenChatExtent(bool open) => Signals.RaiseEach(OnChatExtentOpenEvent, open);
}
