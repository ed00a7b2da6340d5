using Vexal.UI;

/// <summary>One line of chat.</summary>
public partial class ChatData(string _content)
{
    readonly string stored = _content;

    /// <summary>With things that are shown as links, once <see cref="ChatCtrl.FitterChat"/> has read them.</summary>
    public string? richText;
    public string content => richText ?? stored;
    protected string Plain => stored;

    public ChatInfoType type;
    /// <summary>The finer kind within a channel: a quiz line of the guild, a tip of the team.</summary>
    public ChatInfoType detailType = ChatInfoType.World;
    /// <summary>What belongs into the text of a notice.</summary>
    public List<object?> infoList = [];
    public DateTime createTime = Clocks.Device;
}
