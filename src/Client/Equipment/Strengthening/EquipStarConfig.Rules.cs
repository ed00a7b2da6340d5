// Price of a star upgrade if missing material is bought.
public partial class EquipStarConfig
{
    public const int Sure = 100;
    const int PerTenth = 10, Tenth = 10;

    /// <summary>
    /// Price in bound diamonds: the missing items, plus 10 for each started 10 percent that are missing to a success rate of 100 percent.
    /// </summary>
    /// <param name="thing">Store price of one of the items.</param>
    /// <param name="has">How many of the items the hero has.</param>
    /// <param name="rate">Current success rate in percent.</param>
    public int PriceOf(int thing, int has, int rate) =>
        Math.Max(0, CostItemDict.y - has) * thing + (Math.Max(0, Sure - rate) + Tenth - 1) / Tenth * PerTenth;
}
