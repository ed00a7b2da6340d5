// What a beast wears, where, and how many beasts may come along. The server reckons with the same.
public partial class DogzConfig
{
    /// <summary>The places of a beast, and how things name the first of them.</summary>
    public const int Places = 5, FirstPlace = 101;

    // The pack of worn gifts has a grid for each place of each beast.
    public static int BeastAt(int grid) => grid / Places + 1;
    public static int PlaceAt(int grid) => FirstPlace + grid % Places;
    public static int GridOf(int beast, int place) => (beast - 1) * Places + place - FirstPlace;

    /// <summary>0 where it takes anything.</summary>
    public int LimitOf(int index) => EquipPlaceColorList?.ElementAtOrDefault(index) ?? 0;
    public bool Takes(ItemConfig gift) =>
        gift.EquipPlace - FirstPlace is >= 0 and < Places and var index && gift.ItemColor >= LimitOf(index);

    /// <summary>What one more place beside the hero costs. A list that is too short goes on with its last price.</summary>
    public static int PriceOfPlace(IReadOnlyList<int> prices, int bought) => prices.Count == 0 ? 0 : prices[Math.Min(bought, prices.Count - 1)];
}
