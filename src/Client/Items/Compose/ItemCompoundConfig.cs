/// <summary>A crafting recipe: its material, its result, and its place in the window.</summary>
public class ItemCompoundConfig : TableRow<ItemCompoundConfig>
{
    public int id, firstType, levelNeed, trailerLevel, secondType;
    public string secondTypeName;
    public int thirdType;
    public string thirdTypeName;
    public int[] makeID, unfixedItemID;
    public int unfixedItemCount;
    public int[] unfixedItemDisplay, itemID, itemCount, itemDisplay;
    public int money, successRate, successUpper;
    public int[] successRateIncrease;
    public int addonsCountMax;
    public string helpDesc;
}
