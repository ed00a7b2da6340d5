namespace PracticeWorld.Features;

/// <summary>
/// Packs for runes and souls. Each of these items has a slot of its own and is stored as a single number (<see cref="VirtualPackItem"/>). They
/// are added with <see cref="Packs.TryAdd"/> like all other items.
/// </summary>
sealed class VirtualPacks : Feature
{
    static readonly PackType[] allPacks = [PackType.RunePack, PackType.GatherSoul];

    [LeavesOutNulls] sealed class HeroData { public Dictionary<PackType, SortedDictionary<int, uint>> Packs = []; }

    // Must run before the bag is sent, because older saves have runes and souls in the bag.
    protected override int Order => -41;

    /// <summary>The pack for this item, or null if it belongs in the bag.</summary>
    internal static PackType? GetPackFor(int item) => ServerTables<ItemConfig>.Get(item)?.Type switch
    {
        30 or 31 => PackType.RunePack,
        >= 61 and <= 63 => PackType.GatherSoul,
        _ => null,
    };

    internal static SortedDictionary<int, uint> GetPack(Hero hero, PackType pack)
    {
        var packs = hero.Saved<HeroData>().Packs;
        return packs.TryGetValue(pack, out var found) ? found : packs[pack] = [];
    }

    static int GetSize(PackType pack) =>
        Numbers.ReadOr(ServerTables<FuncConfigConfig>.Get(pack == PackType.RunePack ? "RunePackageNum" : "GatherSoulPackCount")?.Numerical1, 200);

    internal static int GetFreeSlots(Hero hero, PackType pack) => GetSize(pack) - GetPack(hero, pack).Count;

    public override void OnLogin(Hero hero)
    {
        var bag = Packs.GetPack(hero, PackType.Item);
        foreach (var (slot, stack) in bag.ToArray())
            if (GetPackFor(stack.Item) is { } packType && TryAdd(hero, packType, stack.Item, stack.Count)) bag.Remove(slot);
        foreach (var pack in allPacks) SendSlots(hero, pack, GetPack(hero, pack).Keys);
    }

    /// <summary>Gives all of the items or none.</summary>
    internal static bool TryAdd(Hero hero, PackType pack, int item, int count)
    {
        if (GetFreeSlots(hero, pack) < count) return false;
        SendSlots(hero, pack, Enumerable.Range(0, count)
            .Select(_ => PutItem(hero, pack, pack == PackType.RunePack ? RuneItem.CreateData(item, 1, RuneRules.SourceFound)
            : VirtualPackItem.Encode(item, 1)))
            .ToArray());
        return true;
    }

    /// <summary>Puts an item into the first free slot and returns that slot. The caller has checked that there is one.</summary>
    internal static int PutItem(Hero hero, PackType pack, uint data)
    {
        var items = GetPack(hero, pack);
        int slot = 0;
        while (items.ContainsKey(slot)) slot++;
        items[slot] = data;
        return slot;
    }

    internal static void SendSlots(Hero hero, PackType pack, params IEnumerable<int> slots) => hero.Send(new HA204_tagMCVPackRefresh
    {
        PackType = (byte)pack, VPacklItemList = [.. slots.Select(slot => new HA204_tagMCVPackRefresh.tagMCVPackItem
        {
            ItemPlace = (ushort)slot, ItemData = GetPack(hero, pack)[slot],
        })],
    });

    internal static void RemoveSlots(Hero hero, PackType pack, params int[] slots)
    {
        foreach (int slot in slots) GetPack(hero, pack).Remove(slot);
        hero.Send(new HA205_tagMCVPackClear { PackType = (byte)pack, ItemPlaceList = [.. slots.Select(static slot => (ushort)slot)] });
    }
}
