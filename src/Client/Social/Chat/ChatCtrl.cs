/// <summary>Keeps what was said, by channels.</summary>
public partial class ChatCtrl
{
    static ChatCtrl? _inst;
    readonly Dictionary<ChatInfoType, List<ChatData>> chatDics = [];

    public static ChatCtrl Inst => _inst ??= new();

    public List<ChatData>? GetChatInfo(ChatInfoType type) => chatDics.GetValueOrDefault(type);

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
        if (!chatDics.TryGetValue(known, out var lines)) chatDics[known] = lines = [];
        lines.Add(new(text) { type = known, detailType = kind, infoList = [.. infoList ?? []] });
        if (lines.Count > 50) lines.RemoveAt(0);
    }
}
