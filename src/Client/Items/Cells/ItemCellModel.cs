/// <summary>What a cell shows of an item that need not lie in a pack: a reward, a price, a preview.</summary>
public class ItemCellModel
{
    /// <summary>An item with this effect stands for another one.</summary>
    const int StandsForAnother = 220;

    /// <summary>The item alone: without a count.</summary>
    public ItemCellModel(int itemId) => this.itemId = AdjustItemId(itemId);

    /// <param name="isPreview">It is a kind, not a piece that somebody has.</param>
    /// <param name="isCompare">Shows whether it is better than what the hero wears.</param>
    public ItemCellModel(int itemId, bool isPreview = false, ulong count = 0, string guid = "", PackType type = PackType.Deleted,
        bool isCompare = false, Dictionary<int, List<int>>? useDataDic = null)
    {
        (this.itemId, this.count, this.guid) = (AdjustItemId(itemId), count, guid);
        (packType, this.isCompare, this.useDataDic) = (type, isCompare, useDataDic);
        score = ItemLogicUtility.Instance.GetEquipScore(itemId, useDataDic, isPreview);
    }

    public string guid { get; set; } = "";
    public int itemId { get; set; }
    public ulong count { get; set; }
    public int score { get; set; }
    public bool isCompare { get; set; }
    public PackType packType { get; set; }
    public Dictionary<int, List<int>>? useDataDic { get; set; }
    public ItemConfig? itemConfig => ItemConfig.Get(itemId);

    static int AdjustItemId(int itemId) => ItemConfig.Get(itemId) is { Effect1: StandsForAnother } item ? item.EffectValueA1 : itemId;
}
