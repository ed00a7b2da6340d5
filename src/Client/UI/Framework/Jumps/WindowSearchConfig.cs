/// <summary>
/// The table of jumps: for each one the function it needs, its tab, and what closing the window restores. The window's name is in <see
/// cref="JumpWindows"/>.
/// </summary>
public class WindowSearchConfig : TableRow<WindowSearchConfig>
{
    /// <summary>A value of <see cref="JumpUIType"/>.</summary>
    public int ID;
    /// <summary>
    /// 1 and 4 close the open windows and restore them when the target closes. 2 restores only the main interface, 3 nothing. 5 opens the target
    /// without closing the others.
    /// </summary>
    public int Type;
    /// <summary>The function that must be open for the hero; 0 for none.</summary>
    public int Lv;
    /// <summary>The tab on which the window opens.</summary>
    public int TABID;
    /// <summary>A number, or several separated by "|". Its meaning depends on the target's feature.</summary>
    public string SelectActive;
}
