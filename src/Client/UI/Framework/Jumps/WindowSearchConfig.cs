/// <summary>How each jump is made; what its window is called, the code knows.</summary>
public class WindowSearchConfig : TableRow<WindowSearchConfig>
{
    /// <summary>A number of <see cref="JumpUIType"/>.</summary>
    public int ID;
    /// <summary>
    /// 1 and 4 close the windows that are open and bring them back when the target closes; 2 brings back only the world; 3 brings
    /// back nothing; 5 opens the target on top of the others.
    /// </summary>
    public int Type;
    /// <summary>The function that must be open for the hero; 0 for none.</summary>
    public int Lv;
    /// <summary>The tab on which the window opens.</summary>
    public int TABID;
    /// <summary>A number or several with "|" between them, for the feature that the jump leads to.</summary>
    public string SelectActive;
}
