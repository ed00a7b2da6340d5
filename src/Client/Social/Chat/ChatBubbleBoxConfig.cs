/// <summary>A style of speech bubble. Some are unlocked by a level (<see cref="NeedLV"/>), those with level 0 in other ways.</summary>
public partial class ChatBubbleBoxConfig : TableRow<ChatBubbleBoxConfig>
{
    public int ID;
    public string Name;
    public int NeedLV;
    /// <summary>The left sprite is for other players, the right one for the hero.</summary>
    public string leftBubbleIcon, rightBubbleIcon;
    /// <summary>Margins around the text: left, right, top, bottom.</summary>
    public int[] leftOffset, rightOffset;
    public string Icon;
    public int Jump;
    public string GainTip;
    /// <summary>Colour of the text as red, green, blue, alpha.</summary>
    public int[] color;
    public int top;
}
