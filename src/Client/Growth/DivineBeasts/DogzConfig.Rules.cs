// Rules for beast equipment and assist places, shared by client and server.
public partial class DogzConfig
{
    /// <summary>Number of equipment slots of a beast, and the EquipPlace value of the first slot.</summary>
    public const int SlotCount = 5, FirstEquipPlace = 101;

    // The pack of worn beast equipment has one grid for each slot of each beast.
    public static int GetBeastByGrid(int grid) => grid / SlotCount + 1;
    public static int GetEquipPlaceByGrid(int grid) => FirstEquipPlace + grid % SlotCount;
    public static int GetGrid(int beast, int place) => (beast - 1) * SlotCount + place - FirstEquipPlace;

    /// <summary>Lowest quality that the slot accepts. 0 accepts any.</summary>
    public int GetMinQuality(int index) => EquipPlaceColorList?.ElementAtOrDefault(index) ?? 0;
    public bool CanWear(ItemConfig item) =>
        item.EquipPlace - FirstEquipPlace is >= 0 and < SlotCount and var index && item.ItemColor >= GetMinQuality(index);

    /// <summary>Price of the next assist place. When the list has no more entries, the last price applies.</summary>
    public static int GetAssistPlacePrice(IReadOnlyList<int> prices, int bought) =>
        prices.Count == 0 ? 0 : prices[Math.Min(bought, prices.Count - 1)];
}
