/// <summary>A crafting recipe: its material, its result, and its place in the window.</summary>
public class ItemCompoundConfig : TableRow<ItemCompoundConfig>
{
    /// <summary>The hero sees the recipe from trailerLevel on, and can use it from levelNeed on.</summary>
    public int id, firstType, levelNeed, trailerLevel, secondType;
    public string secondTypeName;
    public int thirdType;
    public string thirdTypeName;
    /// <summary>makeID is the result. The player selects the unfixed material from the bag; itemID and itemCount are the fixed material.</summary>
    public int[] makeID, unfixedItemID;
    public int unfixedItemCount;
    public int[] unfixedItemDisplay, itemID, itemCount, itemDisplay;
    /// <summary>Rates are in hundredths of a percent. Below successUpper the player is asked before he crafts.</summary>
    public int money, successRate, successUpper;
    public int[] successRateIncrease;
    public int addonsCountMax;
    public string helpDesc;
}
