using Vexal.UI;

/// <summary>The packs of runes and souls.</summary>
public partial class VirtualPackModel : Model, IBeforePlayerDataInitialize
{
    readonly Dictionary<PackType, List<VirtualPackItem>> virtualPackItems = [];
    readonly Dictionary<PackType, ObjectPool<VirtualPackItem>> m_VirtualItemPool = new()
    {
        [PackType.GatherSoul] = new(null, static item => item.Release()), [PackType.RunePack] = new(null, static item => item.Release()),
    };

    [Tunable("GatherSoulPackCount")] int soulCapacity { get; set; }
    [Tunable("RunePackageNum")] int runeCapacity { get; set; }

    public event Action<PackType>? virtualPackRefresh;

    public override void Init() => TunableReader.Fill(this);

    public void OnBeforePlayerDataInitialize()
    {
        foreach (var (type, items) in virtualPackItems) items.ForEach(m_VirtualItemPool[type].Release);
        virtualPackItems.Clear();
    }

    public bool IsVirtualPack(PackType packType) => packType is PackType.GatherSoul or PackType.RunePack;
    public int GetPackCapacity(PackType packType) =>
        packType switch { PackType.GatherSoul => soulCapacity, PackType.RunePack => runeCapacity, _ => 0 };
    public int GetPackItemCount(PackType packType) => virtualPackItems.GetValueOrDefault(packType)?.Count ?? 0;
    public int GetPackRemainCount(PackType packType) => GetPackCapacity(packType) - GetPackItemCount(packType);
    public int GetItemCountById(PackType packType, int id) => virtualPackItems.GetValueOrDefault(packType)?.Count(item => item.id == id) ?? 0;

    /// <summary>Slots that hold an item, in the order in which the items arrived.</summary>
    public bool TryGetItems(PackType packType, out List<int> indexs)
    {
        GetItemIndexs(packType, indexs = []);
        return virtualPackItems.ContainsKey(packType);
    }

    public void GetItemIndexs(PackType packType, List<int> indexs)
    {
        indexs.Clear();
        foreach (var item in virtualPackItems.GetValueOrDefault(packType) ?? []) indexs.Add(item.index);
    }

    /// <summary>All items of the pack, in the order in which they arrived.</summary>
    public IEnumerable<T> GetItems<T>(PackType packType) where T : VirtualPackItem => virtualPackItems.GetValueOrDefault(packType)?.OfType<T>() ?? [];

    public bool TryGetItem<T>(PackType packType, int packIndex, out T? item) where T : VirtualPackItem
    {
        var found = virtualPackItems.GetValueOrDefault(packType)?.Find(one => one.index == packIndex);
        item = found as T;
        return found is not null;
    }

    public void OnReceiveServerPack(HA204_tagMCVPackRefresh package)
    {
        var type = (PackType)package.PackType;
        if (!IsVirtualPack(type)) return;
        if (!virtualPackItems.TryGetValue(type, out var items)) virtualPackItems[type] = items = [];
        foreach (var one in package.VPacklItemList ?? [])
        {
            if (items.Find(item => item.index == one.ItemPlace) is not { } item)
                items.Add(item = m_VirtualItemPool[type] is { inactivedCount: > 0 } pool ? pool.Get()! : VirtualPackItem.Get(type)!);
            item.ParsePackItem(one.ItemPlace, one.ItemData);
        }
        Signals.RaiseEach(virtualPackRefresh, type);
    }

    public void OnReceiveServerPack(HA205_tagMCVPackClear package)
    {
        var type = (PackType)package.PackType;
        if (!virtualPackItems.TryGetValue(type, out var items)) return;
        foreach (ushort place in package.ItemPlaceList ?? [])
            for (int i = items.Count - 1; i >= 0; i--)
            {
                if (items[i].index != place) continue;
                m_VirtualItemPool[type].Release(items[i]);
                items.RemoveAt(i);
            }
        Signals.RaiseEach(virtualPackRefresh, type);
    }
}
