using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// The hero's items, in packs with numbered slots. Other features give and take items here; they handle item uses with <see
/// cref="Feature.TryUseItem"/>. Requests of players are in Packs.Requests.cs.
/// </summary>
public sealed partial class Packs : Feature
{
    [LeavesOutNulls]
    sealed class HeroData
    {
        public Dictionary<PackType, SortedDictionary<int, ItemStack>> Packs = [];
        /// <summary>Slots that the player has unlocked in addition to the first ones.</summary>
        [JsonPropertyName("More")] public Dictionary<PackType, int> ExtraSlots = [];
    }

    protected override int Order => -40;

    internal static SortedDictionary<int, ItemStack> GetPack(Hero hero, PackType pack)
    {
        var all = hero.Saved<HeroData>().Packs;
        if (all.TryGetValue(pack, out var found)) return found;
        return all[pack] = pack == PackType.Equip ? CreateEquipment(hero) : [];
    }

    static int GetCellCount(string setting, int fallback) => Numbers.ReadOr(ServerTables<FuncConfigConfig>.Get(setting)?.Numerical1, fallback);

    internal static int GetSize(Hero hero, PackType pack) => hero.Saved<HeroData>().ExtraSlots.GetValueOrDefault(pack) + pack switch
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
        hero.Send(new H0724_tagRolePackCanUseCount { PackType = (byte)pack, CanUseCount = (ushort)GetSize(hero, pack) });
        hero.Send(new H0725_tagRolePackRefreshEx { PackType = (byte)pack,
            ItemInfo = [.. GetPack(hero, pack).Select(static one => ToRecord(one.Key, one.Value))] });
    }

    static H0725_tagRolePackRefreshEx.tagRoleItemRefresh ToRecord(int slot, ItemStack stack) => new()
    {
        ItemPlace = (byte)slot, ItemID = (uint)stack.Item, ItemCount = (ushort)stack.Count, IsBind = (byte)(stack.CanBeAuctioned ? 1 : 0),
        RemainHour = GetSecondsLeft(stack), UserData = GetItemData(stack), ItemGUID = stack.Guid,
    };

    /// <summary>Remaining time in seconds, at least 1; 0 for items without a time limit.</summary>
    static uint GetSecondsLeft(ItemStack stack) => stack.Ends is { } end ? (uint)Math.Max(1, (end - Clocks.Now).TotalSeconds) : 0;

    /// <summary>
    /// The item's data with what follows from its kind: its rare attributes, and for items with a time limit the time at which they were created.
    /// </summary>
    internal static string GetItemData(ItemStack stack)
    {
        List<string> parts = stack.Data is "" or "{}" ? [] : [stack.Data.Trim('{', '}')];
        if (stack.Ends is { } end && stack.Row.ExpireTime > 0)
            parts.Add($"'{ItemUseDataKey.createTime}':[{(int)(end.AddSeconds(-stack.Row.ExpireTime) - TimeUtility.OriginalTime).TotalSeconds}]");
        if (EquipScore.GetRareAttributes(stack.Item) is { Length: > 0 } rare)
            parts.Add($"'{ItemUseDataKey.legendAttrID}':[{string.Join(',', rare.Select(static one => one.Property))}],"
                + $"'{ItemUseDataKey.legendAttrValue}':[{string.Join(',', rare.Select(static one => one.Value))}]");
        return parts.Count == 0 ? stack.Data : $"{{{string.Join(',', parts)}}}";
    }

    /// <summary>Sends one slot that has changed.</summary>
    internal static void SendSlot(Hero hero, PackType pack, int slot)
    {
        if (!GetPack(hero, pack).TryGetValue(slot, out var stack))
        {
            hero.Send(new H0709_tagClearItem { PackType = (byte)pack, ItemIndex = (byte)slot });
            return;
        }
        hero.Send(new H0704_tagRolePackRefresh
        {
            PackType = (byte)pack, ItemPlace = (byte)slot, ItemID = (uint)stack.Item, ItemCount = (ushort)stack.Count,
            IsBind = (byte)(stack.CanBeAuctioned ? 1 : 0),
            RemainHour = GetSecondsLeft(stack), UserData = GetItemData(stack), ItemGUID = stack.Guid,
        });
    }

    static readonly Lazy<int[]> divineBeastItemTypes = new(static () =>
        RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("PutInItemPack")?.Numerical1)?[$"{(int)PackType.DogzItem}"]?.ToObject<int[]>()
            ?? []);

    /// <summary>Items for divine beasts go to a pack of their own instead of the bag.</summary>
    static PackType GetPackFor(int item, PackType requested) =>
        requested == PackType.Item && ServerTables<ItemConfig>.Get(item) is { } row && divineBeastItemTypes.Value.Contains(row.Type)
            ? PackType.DogzItem : requested;

    static int FindFreeSlot(Hero hero, PackType pack)
    {
        var taken = GetPack(hero, pack);
        for (int slot = 0; slot < GetSize(hero, pack); slot++) if (!taken.ContainsKey(slot)) return slot;
        return -1;
    }

    internal bool HasRoom(Hero hero, int slots = 1, PackType pack = PackType.Item) => GetSize(hero, pack) - GetPack(hero, pack).Count >= slots;

    /// <summary>True if there is room for all these items together, each in the pack where it belongs.</summary>
    internal bool HasRoomFor(Hero hero, IEnumerable<Gift> items) => FindFullPack(hero, items) is null;

    /// <summary>The first pack that lacks room for its part of these items, or null if all of them fit.</summary>
    internal PackType? FindFullPack(Hero hero, IEnumerable<Gift> items) =>
        items.GroupBy(static one => VirtualPacks.GetPackFor(one.Item) ?? GetPackFor(one.Item, PackType.Item))
        .Where(group => group.Key is PackType.RunePack or PackType.GatherSoul
            ? VirtualPacks.GetFreeSlots(hero, group.Key) < group.Sum(static one => one.Count)
            : !HasRoom(hero, group.Sum(static one => CountNeededSlots(one.Item, one.Count)), group.Key))
        .Select(static group => (PackType?)group.Key).FirstOrDefault();

    /// <summary>The greatest number of free slots that these items can need.</summary>
    internal static int CountNeededSlots(int item, int count) =>
        Wallet.GetCurrency(item) is null && ServerTables<ItemConfig>.Get(item) is { } row
            ? (count + Math.Max(1, row.PackCount) - 1) / Math.Max(1, row.PackCount) : 0;

    /// <summary>Gives all of the items or none. Stacks are filled first, then free slots are used.</summary>
    public bool TryAdd(Hero hero, int item, int count = 1, PackType pack = PackType.Item, ItemStack? template = null)
    {
        if (ServerTables<ItemConfig>.Get(item) is not { } row || count <= 0) return false;
        if (World.Get<Wallet>().TryAddItem(hero, item, count) || World.Get<KingTreasures>().TryAddTreasure(hero, item)) return true;
        if (pack == PackType.Item && VirtualPacks.GetPackFor(item) is { } packType) return VirtualPacks.TryAdd(hero, packType, item, count);
        int maxStack = Math.Max(1, row.PackCount);
        pack = GetPackFor(item, pack);
        var (newStack, stacks) = (template ?? new ItemStack { Item = item }, GetPack(hero, pack));
        bool isWholeStack = newStack.Count == count;
        if (row.ExpireTime > 0) newStack.Ends ??= Clocks.Now.AddSeconds(row.ExpireTime);
        var openStacks = stacks.Where(one => one.Value.CanStackWith(newStack) && one.Value.Count < maxStack).ToArray();
        int rest = count - openStacks.Sum(one => maxStack - one.Value.Count);
        if (rest > 0 && !HasRoom(hero, (rest + maxStack - 1) / maxStack, pack)) return false;
        foreach (var (slot, stack) in openStacks)
        {
            int added = Math.Min(count, maxStack - stack.Count);
            if (added == 0) break;
            (stack.Count, count) = (stack.Count + added, count - added);
            hero.Send(new H0707_tagItemCountRefresh { PackType = (byte)pack, ItemIndex = (byte)slot, ItemCount = (ushort)stack.Count });
        }
        while (count > 0)
        {
            int slot = FindFreeSlot(hero, pack), partCount = Math.Min(count, maxStack);
            var stack = stacks[slot] = new() { Item = item, Count = partCount, Data = newStack.Data, CanBeAuctioned = newStack.CanBeAuctioned,
                Ends = newStack.Ends };
            if (isWholeStack && partCount == newStack.Count) stack.Guid = newStack.Guid;
            count -= partCount;
            SendSlot(hero, pack, slot);
        }
        if (pack == PackType.Item) World.Get<Quests>().OnItemFound(hero, item);
        return true;
    }

    /// <summary>Puts an existing item into the first free slot. The caller has checked that there is one.</summary>
    internal static void PutItem(Hero hero, PackType pack, ItemStack stack)
    {
        int slot = FindFreeSlot(hero, pack);
        GetPack(hero, pack)[slot] = stack;
        SendSlot(hero, pack, slot);
    }

    public static int Count(Hero hero, int item, PackType pack = PackType.Item) =>
        GetPack(hero, GetPackFor(item, pack)).Values.Where(stack => stack.Item == item).Sum(stack => stack.Count);

    /// <summary>Takes all of the items or none.</summary>
    public bool TryTake(Hero hero, int item, int count = 1, PackType pack = PackType.Item)
    {
        pack = GetPackFor(item, pack);
        if (count <= 0 || Count(hero, item, pack) < count) return false;
        foreach (int slot in GetPack(hero, pack).Where(one => one.Value.Item == item).Select(one => one.Key).ToArray())
        {
            int partCount = Math.Min(count, GetPack(hero, pack)[slot].Count);
            TakeFromSlot(hero, pack, slot, partCount);
            if ((count -= partCount) == 0) break;
        }
        return true;
    }

    internal static void TakeFromSlot(Hero hero, PackType pack, int slot, int count)
    {
        var stack = GetPack(hero, pack)[slot];
        stack.Count -= count;
        if (stack.Count <= 0) GetPack(hero, pack).Remove(slot);
        if (stack.Count <= 0) SendSlot(hero, pack, slot);
        else hero.Send(new H0707_tagItemCountRefresh { PackType = (byte)pack, ItemIndex = (byte)slot, ItemCount = (ushort)stack.Count });
    }
}
