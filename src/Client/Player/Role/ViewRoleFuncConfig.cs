/// <summary>One line of the comparison between the hero and another player.</summary>
public class ViewRoleFuncConfig : TableRow<ViewRoleFuncConfig>
{
    public int id;
    /// <summary>The function that the line depends on; 0 for one that is always there.</summary>
    public int func;
    public string[] compareTip;
    public int[] condition;
    public string Icon;
}
