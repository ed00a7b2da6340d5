/// <summary>One line of chat.</summary>
public partial class ChatData(string _content)
{
    public string content { get; set; } = _content;
    public ChatInfoType type;
    /// <summary>The finer kind within a channel: a quiz line of the guild, a tip of the team.</summary>
    public ChatInfoType detailType = ChatInfoType.World;
    /// <summary>What belongs into the text of a notice.</summary>
    public List<object?> infoList = [];
    public DateTime createTime = Clocks.Device;
}

/// <summary>A message for everybody, over a loudspeaker.</summary>
public partial class ChatTrumpetData(string content) : ChatData(content);
