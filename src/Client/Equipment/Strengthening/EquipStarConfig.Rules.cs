// What a star costs whoever does not want to wait until he has all it takes.
public partial class EquipStarConfig
{
    public const int Sure = 100;
    const int PerTenth = 10, Tenth = 10;

    /// <summary>In bound diamonds: the things that lack, and each tenth that is missing until it is sure, also one that has only begun.</summary>
    /// <param name="thing">What the store takes for one of the things.</param>
    public int PriceOf(int thing, int has, int rate) =>
        Math.Max(0, CostItemDict.y - has) * thing + (Math.Max(0, Sure - rate) + Tenth - 1) / Tenth * PerTenth;
}
