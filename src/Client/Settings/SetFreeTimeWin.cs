/// <summary>Where the player chooses the hours in which the game keeps quiet.</summary>
public partial class SetFreeTimeWin
{
    /// <summary>Cells of the wheels that stand above the chosen one.</summary>
    public static int DownNum = 2;
}
