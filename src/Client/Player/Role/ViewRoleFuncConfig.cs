/// <summary>One line of the comparison between the hero and another player.</summary>
public class ViewRoleFuncConfig : TableRow<ViewRoleFuncConfig>
{
    public int id;
    /// <summary>The function that must be unlocked for the line, or 0 for none.</summary>
    public int func;
    public string[] compareTip;
    public int[] condition;
    public string Icon;
}
