/// <summary>What opening a chest item costs and how its result is presented.</summary>
public class ChestsConfig : TableRow<ChestsConfig>
{
    /// <summary>ExpendItemID is the key, OpenMoney the price in diamonds, OpenShow a <see cref="BoxShowType"/>.</summary>
    public int BoxID, ExpendItemID, ExpendCount, OpenMoney, OpenShow;
}
