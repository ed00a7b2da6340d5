using Vexal.UI;

/// <summary>A chat message.</summary>
public partial class ChatData(string _content)
{
    readonly string stored = _content;

    /// <summary>The text with links for the items in it, set by <see cref="ChatCtrl.FitterChat"/>.</summary>
    public string? richText;
    public string content => richText ?? stored;
    protected string OriginalText => stored;

    public ChatInfoType type;
    /// <summary>More exact type within the channel, such as a quiz question of the guild.</summary>
    public ChatInfoType detailType = ChatInfoType.World;
    /// <summary>Values for the placeholders of a notice.</summary>
    public List<object?> infoList = [];
    public DateTime createTime = Clocks.Now;
}
