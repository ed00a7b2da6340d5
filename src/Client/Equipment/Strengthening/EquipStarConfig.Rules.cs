// Price of a star upgrade if missing material is bought.
public partial class EquipStarConfig
{
    public const int FullRate = 100;
    const int PricePerStep = 10, RateStep = 10;

    /// <summary>
    /// Price in bound diamonds: the missing items, plus 10 for each started 10 percent that are missing to a success rate of 100 percent.
    /// </summary>
    /// <param name="itemPrice">Store price of one of the items.</param>
    /// <param name="ownedCount">How many of the items the hero has.</param>
    /// <param name="rate">Current success rate in percent.</param>
    public int GetPrice(int itemPrice, int ownedCount, int rate) =>
        Math.Max(0, CostItemDict.y - ownedCount) * itemPrice + (Math.Max(0, FullRate - rate) + RateStep - 1) / RateStep * PricePerStep;
}
