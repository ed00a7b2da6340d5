namespace Vexal.UI;

/// <summary>Spare fashion materials that the player can recycle into wardrobe experience.</summary>
public class FashionDecomposeModel : Singleton<FashionDecomposeModel>
{
    public class DecomposeItem(ItemModel item)
    {
        const int WardrobeExpEffect = 243;

        public readonly string guid = item.guid;
        public readonly ItemModel itemModel = item;
        public readonly int decomposeExp = item.config is { Effect1: WardrobeExpEffect } row ? row.EffectValueB1 * item.count : 0;
        public bool isSelect;
    }

    readonly OrderedDictionary<string, DecomposeItem> decomposeItemDict = [];
    /// <summary>Guids of the items that the player has deselected since he opened the window.</summary>
    readonly HashSet<string> deselected = [];
    List<int>? fashionMatIds;
    public event Action? UpdateDecomposeExpEvent;

    public IReadOnlyList<string> decomposeItemGuids => [.. decomposeItemDict.Keys];

    /// <summary>Lists only items that give experience, and selects them.</summary>
    /// <param name="keepsDeselected">Leaves out the items that the player has deselected.</param>
    public void GetDecomposeItem(bool keepsDeselected = false)
    {
        if (!keepsDeselected) deselected.Clear();
        decomposeItemDict.Clear();
        FashionDressModel.Instance.TryGetSatisfyResolves(ref fashionMatIds);
        foreach (int id in fashionMatIds ?? [])
            foreach (var item in PackModel.Instance.GetItemsById(PackType.Item, id, true) ?? [])
                if (new DecomposeItem(item) { isSelect = !deselected.Contains(item.guid) } is { decomposeExp: > 0 } decomposeItem)
                    decomposeItemDict[item.guid] = decomposeItem;
    }

    public bool TryGetDecomposeItem(string guid, out DecomposeItem? item) => decomposeItemDict.TryGetValue(guid, out item);

    public void UpdateDecomposeItem(string guid, bool isSelect)
    {
        if (!TryGetDecomposeItem(guid, out var item)) return;
        item!.isSelect = isSelect;
        if (isSelect) deselected.Remove(guid); else deselected.Add(guid);
        Signals.RaiseEach(UpdateDecomposeExpEvent);
    }

    IEnumerable<DecomposeItem> Selected => decomposeItemDict.Values.Where(static one => one.isSelect);
    public int GetSumDecomposeExp() => Selected.Sum(static one => one.decomposeExp);

    /// <summary>Sends all selected items, in several requests if needed: a request holds at most 255, because its item count is a byte.</summary>
    public void SendDecomposeFashion() => ItemLogicUtility.Instance.RunWhenSorted(Selected.Select(static one => one.itemModel), static selected =>
    {
        foreach (var items in selected.Chunk(byte.MaxValue))
            GameNetSystem.Instance.SendInfo(new CA520_tagCMCoatDecompose
            {
                Count = (byte)items.Length, IndexList = [.. items.Select(static item => (ushort)item.gridIndex)],
                ItemIDList = [.. items.Select(static item => item.itemId)],
            });
    });
}
