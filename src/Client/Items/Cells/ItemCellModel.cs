/// <summary>Data for a cell of an item that isn't in a pack, e.g. a reward, a price or a preview.</summary>
public class ItemCellModel
{
    /// <summary>Items with this effect are variants with fixed attributes. The effect's value is the id of the normal item.</summary>
    const int VariantEffect = 220;

    /// <summary>Shows the item without a count.</summary>
    public ItemCellModel(int itemId) => this.itemId = AdjustItemId(itemId);

    /// <param name="isPreview">The item doesn't exist yet, so its score is estimated.</param>
    /// <param name="isCompare">Shows whether the item is better than what the hero wears.</param>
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

    static int AdjustItemId(int itemId) => ItemConfig.Get(itemId) is { Effect1: VariantEffect } item ? item.EffectValueA1 : itemId;
}
