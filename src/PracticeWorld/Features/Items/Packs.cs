namespace PracticeWorld.Features;

/// <summary>
/// The hero's items, in packs of numbered places. Other features give and take items here; they handle item uses with <see
/// cref="Feature.TryUseItem"/>. Requests of players are in Packs.Requests.cs.
/// </summary>
public sealed partial class Packs : Feature
{
    [LeavesOutNulls]
    sealed class HeroData
    {
        public Dictionary<PackType, SortedDictionary<int, ItemStack>> Packs = [];
        /// <summary>Places that the player has unlocked in addition to the first ones.</summary>
        public Dictionary<PackType, int> More = [];
    }

    protected override int Order => -40;

    internal static SortedDictionary<int, ItemStack> GetPack(Hero hero, PackType pack)
    {
        var all = hero.Saved<HeroData>().Packs;
        if (all.TryGetValue(pack, out var found)) return found;
        return all[pack] = pack == PackType.Equip ? CreateEquipment(hero) : [];
    }

    static int GetCellCount(string tunable, int otherwise) => Numbers.ReadOr(ServerTables<FuncConfigConfig>.Get(tunable)?.Numerical1, otherwise);

    internal static int Size(Hero hero, PackType pack) => hero.Saved<HeroData>().More.GetValueOrDefault(pack) + pack switch
    {
        PackType.Equip => 255,
        PackType.Item => GetCellCount("InitBagCellCount", 60),
        PackType.Warehouse => GetCellCount("InitDepotCellCount", 40),
        PackType.DogzItem => GetCellCount("DogzPack", 100),
        PackType.Treasure => Vexal.UI.HappyXBModel.WarehouseSize,
        _ => 200,
    };

    public override void OnLogin(Hero hero)
    {
        Send(hero, PackType.Equip);
        Send(hero, PackType.Item);
        SendDailyUses(hero, limitedItems.Value);
    }

    /// <summary>Sends the size of the pack and all its items.</summary>
    internal static void Send(Hero hero, PackType pack)
    {
        hero.Send(new H0724_tagRolePackCanUseCount { PackType = (byte)pack, CanUseCount = (ushort)Size(hero, pack) });
        hero.Send(new H0725_tagRolePackRefreshEx { PackType = (byte)pack,
            ItemInfo = [.. GetPack(hero, pack).Select(static one => ToRecord(one.Key, one.Value))] });
    }

    static H0725_tagRolePackRefreshEx.tagRoleItemRefresh ToRecord(int place, ItemStack stack) => new()
    {
        ItemPlace = (byte)place, ItemID = (uint)stack.Item, ItemCount = (ushort)stack.Count, IsBind = (byte)(stack.Auctioned ? 1 : 0),
        RemainHour = Left(stack), UserData = GetItemData(stack), ItemGUID = stack.Guid,
    };

    /// <summary>Remaining time in seconds, at least 1; 0 for items without a time limit.</summary>
    static uint Left(ItemStack stack) => stack.Ends is { } end ? (uint)Math.Max(1, (end - Clocks.Device).TotalSeconds) : 0;

    /// <summary>The item's data. For items with a time limit it includes the time at which they were created.</summary>
    static string GetItemData(ItemStack stack)
    {
        if (stack.Ends is not { } end || stack.Row.ExpireTime <= 0) return stack.Data;
        var began = $"'{ItemUseDataKey.createTime}':[{(int)(end.AddSeconds(-stack.Row.ExpireTime) - TimeUtility.OriginalTime).TotalSeconds}]";
        return stack.Data is "" or "{}" ? $"{{{began}}}" : $"{stack.Data.TrimEnd('}')},{began}}}";
    }

    /// <summary>Sends one place that has changed.</summary>
    internal static void SendPlace(Hero hero, PackType pack, int place)
    {
        if (!GetPack(hero, pack).TryGetValue(place, out var stack)) { hero.Send(new H0709_tagClearItem { PackType = (byte)pack, ItemIndex = (byte)place }); return; }
        hero.Send(new H0704_tagRolePackRefresh
        {
            PackType = (byte)pack, ItemPlace = (byte)place, ItemID = (uint)stack.Item, ItemCount = (ushort)stack.Count,
            IsBind = (byte)(stack.Auctioned ? 1 : 0),
            RemainHour = Left(stack), UserData = GetItemData(stack), ItemGUID = stack.Guid,
        });
    }

    static readonly Lazy<int[]> divineBeastItemTypes = new(static () =>
        RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("PutInItemPack")?.Numerical1)?[$"{(int)PackType.DogzItem}"]?.ToObject<int[]>()
            ?? []);

    /// <summary>Items for divine beasts go to a pack of their own instead of the bag.</summary>
    static PackType GetPackFor(int item, PackType asked) =>
        asked == PackType.Item && ServerTables<ItemConfig>.Get(item) is { } row && divineBeastItemTypes.Value.Contains(row.Type)
            ? PackType.DogzItem : asked;

    static int Free(Hero hero, PackType pack)
    {
        var taken = GetPack(hero, pack);
        for (int place = 0; place < Size(hero, pack); place++) if (!taken.ContainsKey(place)) return place;
        return -1;
    }

    internal bool HasRoom(Hero hero, int places = 1, PackType pack = PackType.Item) => Size(hero, pack) - GetPack(hero, pack).Count >= places;

    /// <summary>True if there is room for all these items together, each in the pack where it belongs.</summary>
    internal bool HasRoomFor(Hero hero, IEnumerable<Gift> things) =>
        things.GroupBy(static one => (Own: VirtualPacks.GetPackFor(one.Item), Home: GetPackFor(one.Item, PackType.Item)))
        .All(some => some.Key.Own is { } packType ? VirtualPacks.GetFreePlaces(hero, packType) >= some.Sum(static one => one.Count)
            : HasRoom(hero, some.Sum(static one => PlacesNeeded(one.Item, one.Count)), some.Key.Home));

    /// <summary>The greatest number of free places that these items can need.</summary>
    internal static int PlacesNeeded(int item, int count) =>
        Wallet.GetCurrency(item) is null && ServerTables<ItemConfig>.Get(item) is { } row
            ? (count + Math.Max(1, row.PackCount) - 1) / Math.Max(1, row.PackCount) : 0;

    /// <summary>Gives all of the items or none. Stacks are filled first, then free places are used.</summary>
    public bool TryAdd(Hero hero, int item, int count = 1, PackType pack = PackType.Item, ItemStack? like = null)
    {
        if (ServerTables<ItemConfig>.Get(item) is not { } row || count <= 0) return false;
        if (World.Get<Wallet>().TryAddItem(hero, item, count) || World.Get<KingTreasures>().TryAddTreasure(hero, item)) return true;
        if (pack == PackType.Item && VirtualPacks.GetPackFor(item) is { } packType) return VirtualPacks.TryAdd(hero, packType, item, count);
        int most = Math.Max(1, row.PackCount);
        pack = GetPackFor(item, pack);
        var (made, stacks) = (like ?? new ItemStack { Item = item }, GetPack(hero, pack));
        bool whole = made.Count == count;
        if (row.ExpireTime > 0) made.Ends ??= Clocks.Device.AddSeconds(row.ExpireTime);
        var open = stacks.Where(one => one.Value.CanStackWith(made) && one.Value.Count < most).ToArray();
        int rest = count - open.Sum(one => most - one.Value.Count);
        if (rest > 0 && !HasRoom(hero, (rest + most - 1) / most, pack)) return false;
        foreach (var (place, stack) in open)
        {
            int more = Math.Min(count, most - stack.Count);
            if (more == 0) break;
            (stack.Count, count) = (stack.Count + more, count - more);
            hero.Send(new H0707_tagItemCountRefresh { PackType = (byte)pack, ItemIndex = (byte)place, ItemCount = (ushort)stack.Count });
        }
        while (count > 0)
        {
            int place = Free(hero, pack), part = Math.Min(count, most);
            var stack = stacks[place] = new() { Item = item, Count = part, Data = made.Data, Auctioned = made.Auctioned, Ends = made.Ends };
            if (whole && part == made.Count) stack.Guid = made.Guid;
            count -= part;
            SendPlace(hero, pack, place);
        }
        if (pack == PackType.Item) World.Get<Quests>().OnItemFound(hero, item);
        return true;
    }

    /// <summary>Puts an existing item into the first free place. The caller has checked that there is one.</summary>
    internal static void PutItem(Hero hero, PackType pack, ItemStack thing)
    {
        int place = Free(hero, pack);
        GetPack(hero, pack)[place] = thing;
        SendPlace(hero, pack, place);
    }

    public static int Count(Hero hero, int item, PackType pack = PackType.Item) =>
        GetPack(hero, GetPackFor(item, pack)).Values.Where(stack => stack.Item == item).Sum(stack => stack.Count);

    /// <summary>Takes all of the items or none.</summary>
    public bool TryTake(Hero hero, int item, int count = 1, PackType pack = PackType.Item)
    {
        pack = GetPackFor(item, pack);
        if (count <= 0 || Count(hero, item, pack) < count) return false;
        foreach (int place in GetPack(hero, pack).Where(one => one.Value.Item == item).Select(one => one.Key).ToArray())
        {
            int part = Math.Min(count, GetPack(hero, pack)[place].Count);
            TakeFromPlace(hero, pack, place, part);
            if ((count -= part) == 0) break;
        }
        return true;
    }

    internal static void TakeFromPlace(Hero hero, PackType pack, int place, int count)
    {
        var stack = GetPack(hero, pack)[place];
        stack.Count -= count;
        if (stack.Count <= 0) GetPack(hero, pack).Remove(place);
        if (stack.Count <= 0) SendPlace(hero, pack, place);
        else hero.Send(new H0707_tagItemCountRefresh { PackType = (byte)pack, ItemIndex = (byte)place, ItemCount = (ushort)stack.Count });
    }
}
