/// <summary>Keeps what was said, by channels.</summary>
public partial class ChatCtrl
{
    /// <summary>Lines of each channel; the oldest go first.</summary>
    public const int CHAT_INFO_CNT = 50;

    static ChatCtrl? _inst;

    /// <summary>The channel that the chat shows.</summary>
    public ChatInfoType presentChatType { get; set; } = ChatInfoType.World;
    readonly Dictionary<ChatInfoType, List<ChatData>> chatDics = [];
    /// <summary>The latest of all channels together, for the main interface.</summary>
    readonly List<ChatData> latest = [];

    public static ChatCtrl Inst => _inst ??= new();

    public static event Action<ChatInfoType>? OnRefreshChat;
    /// <summary>The hero's own words have come back.</summary>
    public static event Action<ChatData>? OnRefreshSelf;

    public List<ChatData>? GetChatInfo(ChatInfoType type) => chatDics.GetValueOrDefault(type);

    public IReadOnlyList<ChatData> GetChatUpInfo() => latest;

    /// <summary>A line of the game itself: a notice, a question of the guild's quiz, a tip for the team.</summary>
    public void RevChatInfo(string text, IReadOnlyList<object?>? infoList, ChatInfoType kind)
    {
        ChatInfoType? channel = kind switch
        {
            ChatInfoType.System => ChatInfoType.System,
            ChatInfoType.FairyQuestion or ChatInfoType.FairyTip => ChatInfoType.Fairy,
            ChatInfoType.TeamTip => ChatInfoType.Team,
            _ => null,
        };
        if (channel is not { } known) return;
        KeepChatInfo(new(text) { type = known, detailType = kind, infoList = [.. infoList ?? []] });
    }

    public void KeepChatInfo(ChatData line)
    {
        if (!chatDics.TryGetValue(line.type, out var lines)) chatDics[line.type] = lines = [];
        Add(lines, line);
        Add(latest, line);
        Signals.RaiseEach(OnRefreshChat, line.type);
        if (line is ChatUeseData said && said.player == PlayerDatas.Instance.PlayerId) Signals.RaiseEach(OnRefreshSelf, line);
    }

    static void Add<T>(List<T> lines, T line)
    {
        if (lines.Count >= CHAT_INFO_CNT) lines.RemoveAt(0);
        lines.Add(line);
    }

    public void ClearChatInfo(ChatInfoType type)
    {
        if (!chatDics.TryGetValue(type, out var lines)) return;
        lines.Clear();
        Signals.RaiseEach(OnRefreshChat, type);
    }
}
