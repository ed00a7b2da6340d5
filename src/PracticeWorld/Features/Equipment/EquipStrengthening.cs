using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>Strengthens equipment slots. Each level costs copper, and some levels need stones.</summary>
sealed class EquipStrengthening : Feature
{
    const int Function = FuncIds.Strengthening, SuitSlots = 8;

    internal sealed class SlotLevel { public int Level;
                                      [JsonPropertyName("Woken")] public int EvolveLevel; }

    sealed class HeroData
    {
        [JsonPropertyName("Places")] public Dictionary<int, SlotLevel> Slots = [];
        /// <summary>The master level of each equipment set.</summary>
        public Dictionary<int, int> Masters = [];
        /// <summary>True when the hero has received the levels that are usual for his own.</summary>
        public bool HasUsualLevels;
    }

    internal static SlotLevel GetSlot(Hero hero, int slotIndex) => hero.Saved<HeroData>().Slots.GetValueOrDefault(slotIndex) ?? new();

    internal static int GetTotalLevel(Hero hero) => hero.Saved<HeroData>().Slots.Values.Sum(static slot => slot.Level);

    /// <summary>The strengthening level that the set's active bonus requires; 0 for none.</summary>
    internal static int GetMasterLevel(Hero hero, int set) => hero.Saved<HeroData>().Masters.GetValueOrDefault(set);

    static int GetSlotType(int equipPlace) => SlotTypes.GetValueOrDefault(equipPlace, 1);
    static Dictionary<int, int> SlotTypes => field ??= ServerTables.Pairs("StrengthenLevelLimit");

    static ItemPlusConfig? GetRow(int type, int level) => ServerTables<ItemPlusConfig>.Get(type * 1000 + level);
    static EquipPlusEvolveConfig? GetEvolveRow(int equipPlace, int evolveLevel) =>
        ServerTables<EquipPlusEvolveConfig>.Get(equipPlace * 100 + evolveLevel);

    static int GetMaxLevel(ItemConfig piece) =>
        ServerTables<ItemPlusMaxConfig>.Get(GetSlotType(piece.EquipPlace) * 100 + piece.LV)?.levelMax ?? 0;

    public override void OnHeroCreated(Hero hero) => AddUsualLevels(hero);
    /// <summary>For heroes of earlier versions, in which strengthening added much less and the hero's own level more.</summary>
    public override void OnStarted() { foreach (var hero in World.Accounts.Heroes) AddUsualLevels(hero); }

    /// <summary>A hero who starts at a higher level has strengthened his equipment as others have at that level.</summary>
    static void AddUsualLevels(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        if (data.HasUsualLevels) return;
        data.HasUsualLevels = true;
        var worn = Packs.GetPack(hero, PackType.Equip).Where(static one => one.Value.Row.EquipPlace is > 0 and <= 12).ToArray();
        foreach (var (slotIndex, piece) in worn)
        {
            var slot = GetSlot(hero, slotIndex);
            int level = Math.Min(GetUsualLevel(hero.Level, piece.Row), GetMaxLevel(piece.Row));
            if (level > slot.Level) data.Slots[slotIndex] = new() { Level = level, EvolveLevel = slot.EvolveLevel };
        }
        foreach (var set in worn.Where(static one => one.Value.Row.EquipPlace <= SuitSlots).GroupBy(static one => one.Value.Row.LV))
        {
            int lowest = set.Count() < SuitSlots ? 0 : set.Min(one => GetSlot(hero, one.Key).Level),
                master = ServerTables<ItemPlusMasterConfig>.All.Where(row => row.ClassLV == set.Key && row.MasterPlusLV <= lowest)
                    .Select(static row => row.MasterPlusLV).DefaultIfEmpty().Max();
            if (master > data.Masters.GetValueOrDefault(set.Key)) data.Masters[set.Key] = master;
        }
    }

    /// <summary>
    /// From level 20 on, seven steps in 25 levels. A new piece gets one step with each level of the hero until it has as many. The next step never
    /// needs a stone, because a hero who has just been created has none.
    /// </summary>
    static int GetUsualLevel(int heroLevel, ItemConfig piece)
    {
        int level = Math.Max(0, Math.Min((heroLevel - 20) * 7 / 25, heroLevel - piece.UseLV));
        return GetRow(GetSlotType(piece.EquipPlace), level)?.costItemInfo is { Length: > 0 } ? level + 1 : level;
    }

    public override void OnLogin(Hero hero)
    {
        SendSlots(hero, hero.Saved<HeroData>().Slots.Keys);
        SendMasterLevels(hero);
    }

    static void SendSlots(Hero hero, IEnumerable<int> slotIndexes) => hero.Send(new HA3B3_tagMCEquipPartPlusInfo
    {
        InfoList = [.. slotIndexes.Select(slotIndex => new HA3B3_tagMCEquipPartPlusInfo.tagInfo
        {
            PackType = (byte)PackType.Equip, EquipIndex = (byte)slotIndex, EquipPartStarLV = (ushort)GetSlot(hero, slotIndex).Level,
            EvolveLV = (byte)GetSlot(hero, slotIndex).EvolveLevel,
        })],
    });

    static void SendMasterLevels(Hero hero) => hero.Send(new HA3C2_tagMCMasterPlusLVInfo
    {
        MasterPlusLVInfoList = [
            .. hero.Saved<HeroData>().Masters.Select(static one =>
                new HA3C2_tagMCMasterPlusLVInfo.tagMasterPlusLVInfo { ClassLV = (byte)one.Key, MasterPlusLV = (ushort)one.Value })],
    });

    /// <summary>
    /// A quest asks for the hero's first strengthening, and gives him the copper for it. It doesn't wait for a hero who wears nothing that can be
    /// strengthened.
    /// </summary>
    public override bool TryStartTask(Hero hero, IReadOnlyDictionary<string, string> task)
    {
        if (task.GetValueOrDefault("use") != QuestTask || hero.Saved<HeroData>().Slots.Values.Any(static slot => slot.Level > 0)) return false;
        uint[] prices = [.. Packs.GetPack(hero, PackType.Equip).Values.Where(static piece => piece.Row.EquipPlace is > 0 and <= 12)
            .Select(static piece => (Type: GetSlotType(piece.Row.EquipPlace), piece.Row.LV))
            .Where(static one => ServerTables<ItemPlusMaxConfig>.Get(one.Type * 100 + one.LV) is { levelMax: > 0 })
            .Select(static one => (uint)(GetRow(one.Type, 0)?.costCount ?? 0))];
        if (prices.Length == 0) return false;
        if (prices.Max() is var price && Wallet.GetAmount(hero, Money.Copper) < price) World.Get<Wallet>().Add(hero, Money.Copper, price);
        return true;
    }

    const string QuestTask = "strengthen";

    static bool MustEvolve(int equipPlace, SlotLevel slot) => GetEvolveRow(equipPlace, slot.EvolveLevel + 1)?.NeedPlusLV <= slot.Level;

    /// <summary>The stone for the least strengthened slot. Null if no slot can be strengthened.</summary>
    internal static int? GetNextStone(Hero hero)
    {
        var slots = Packs.GetPack(hero, PackType.Equip).Where(static one => one.Value.Row.EquipPlace is > 0 and <= 12)
            .Select(one => (Piece: one.Value.Row, Slot: GetSlot(hero, one.Key)))
            .Where(static one => one.Slot.Level < GetMaxLevel(one.Piece) && !MustEvolve(one.Piece.EquipPlace, one.Slot))
            .OrderBy(static one => one.Slot.Level);
        foreach (var (piece, slot) in slots)
            for (int level = slot.Level; GetRow(GetSlotType(piece.EquipPlace), level) is { } row; level++)
                if (row.costItemInfo is [var stone, _]) return stone;
        return null;
    }

    void Answer(Hero hero, CA301_tagEquipPlus request)
    {
        if (!Functions.IsOpen(hero, Function) || !Packs.GetPack(hero, PackType.Equip).TryGetValue(request.ItemIndex, out var piece)
            || piece.Row.EquipPlace is not (> 0 and <= 12)) return;
        var (slot, type) = (GetSlot(hero, request.ItemIndex), GetSlotType(piece.Row.EquipPlace));
        if (slot.Level >= GetMaxLevel(piece.Row) || MustEvolve(piece.Row.EquipPlace, slot)) return;
        if (GetRow(type, slot.Level) is not { } row || !TryPay(hero, row)) return;
        slot.Level++;
        SaveSlot(hero, request.ItemIndex, slot);
        World.ReportActivity(hero, HeroActivity.Strengthened);
        World.Get<Quests>().OnTaskDone(hero, "use", QuestTask);
    }

    bool TryPay(Hero hero, ItemPlusConfig row)
    {
        var cost = row.costItemInfo is [var item, var count] ? (Item: item, Count: count) : default;
        if (cost.Count > Packs.Count(hero, cost.Item) || !World.Get<Wallet>().Pay(hero, Money.Copper, (uint)row.costCount)) return false;
        return cost.Count == 0 || World.Get<Packs>().TryTake(hero, cost.Item, cost.Count);
    }

    void SaveSlot(Hero hero, int slotIndex, SlotLevel slot)
    {
        hero.Saved<HeroData>().Slots[slotIndex] = slot;
        SendSlots(hero, [slotIndex]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, CA316_tagCMEquipPlusEvolve request)
    {
        if (!Packs.GetPack(hero, PackType.Equip).TryGetValue(request.ItemIndex, out var piece)) return;
        var slot = GetSlot(hero, request.ItemIndex);
        if (GetEvolveRow(piece.Row.EquipPlace, slot.EvolveLevel + 1) is not { } step || slot.Level < step.NeedPlusLV) return;
        if (step.Costs.Any(cost => Packs.Count(hero, cost.Key) < cost.Value)) return;
        foreach (var (item, count) in step.Costs) World.Get<Packs>().TryTake(hero, item, count);
        slot.EvolveLevel++;
        SaveSlot(hero, request.ItemIndex, slot);
    }

    void Answer(Hero hero, CA5C7_tagCMActivateMasterPlusLV request)
    {
        var masters = hero.Saved<HeroData>().Masters;
        if (ServerTables<ItemPlusMasterConfig>.Get(request.ClassLV * 1000 + request.MasterPlusLV) is null
            || request.MasterPlusLV <= masters.GetValueOrDefault(request.ClassLV)) return;
        int readyCount = Packs.GetPack(hero, PackType.Equip)
            .Count(one => one.Value.Row.LV == request.ClassLV && one.Value.Row.EquipPlace is > 0 and <= SuitSlots
            && GetSlot(hero, one.Key).Level >= request.MasterPlusLV);
        if (readyCount < SuitSlots) return;
        masters[request.ClassLV] = request.MasterPlusLV;
        SendMasterLevels(hero);
        hero.SendValue(PlayerDataType.EquipShowSwitch, EquipSuits.GetShowSwitch(hero));
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>A slot's attributes count only while a piece is worn in it.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (slotIndex, piece) in Packs.GetPack(hero, PackType.Equip))
        {
            if (!hero.Saved<HeroData>().Slots.TryGetValue(slotIndex, out var slot) || piece.Ends < Clocks.Now) continue;
            if (GetRow(GetSlotType(piece.Row.EquipPlace), slot.Level) is { } row)
                foreach (var (id, value) in row.attType.Zip(row.attValue)) sum.Add(id, value);
            foreach (var (id, value) in GetEvolveRow(piece.Row.EquipPlace, slot.EvolveLevel)?.Attributes ?? []) sum.Add(id, (int)value);
        }
        foreach (var (set, master) in hero.Saved<HeroData>().Masters)
            if (ServerTables<ItemPlusMasterConfig>.Get(set * 1000 + master) is { } row)
                foreach (var (id, value) in row.MasterPlusAttrID.Zip(row.MasterPlusAttrValue)) sum.Add(id, value);
    }
}
