/// <summary>A ground on which words stand. Some come with a level (<see cref="NeedLV"/>), some for something done (0).</summary>
public partial class ChatBubbleBoxConfig : TableRow<ChatBubbleBoxConfig>
{
    public int ID;
    public string Name;
    public int NeedLV;
    /// <summary>For what others say, and for the hero's own words.</summary>
    public string leftBubbleIcon, rightBubbleIcon;
    /// <summary>Free space around the words: left, right, above, below.</summary>
    public int[] leftOffset, rightOffset;
    public string Icon;
    public int Jump;
    public string GainTip;
    /// <summary>Of the words.</summary>
    public int[] color;
    public int top;
}
