namespace PracticeWorld.Features;

/// <summary>Strengthens equipment slots. Each level costs copper, and some levels need stones.</summary>
sealed class EquipStrengthening : Feature
{
    const int Function = FuncIds.Strengthening, SuitSlots = 8;

    internal sealed class SlotLevel { public int Level, Woken; }

    sealed class HeroData
    {
        public Dictionary<int, SlotLevel> Places = [];
        /// <summary>The master level of each equipment set.</summary>
        public Dictionary<int, int> Masters = [];
    }

    internal static SlotLevel GetSlot(Hero hero, int place) => hero.Saved<HeroData>().Places.GetValueOrDefault(place) ?? new();

    static int GetSlotType(int equipPlace) => SlotTypes.GetValueOrDefault(equipPlace, 1);
    static Dictionary<int, int> SlotTypes => field ??= ServerTables.Text("StrengthenLevelLimit").Split('|')
        .Select(static pair => pair.Split('_')).Where(static pair => pair.Length == 2)
        .ToDictionary(static pair => Numbers.ReadOr<int>(pair[0]), static pair => Numbers.ReadOr<int>(pair[1]));

    static ItemPlusConfig? GetRow(int type, int level) => ServerTables<ItemPlusConfig>.Get(type * 1000 + level);
    static EquipPlusEvolveConfig? GetEvolveRow(int equipPlace, int woken) => ServerTables<EquipPlusEvolveConfig>.Get(equipPlace * 100 + woken);

    public override void OnLogin(Hero hero)
    {
        SendSlots(hero, hero.Saved<HeroData>().Places.Keys);
        SendMasterLevels(hero);
    }

    static void SendSlots(Hero hero, IEnumerable<int> places) => hero.Send(new HA3B3_tagMCEquipPartPlusInfo
    {
        InfoList = [.. places.Select(place => new HA3B3_tagMCEquipPartPlusInfo.tagInfo
        {
            PackType = (byte)PackType.Equip, EquipIndex = (byte)place, EquipPartStarLV = (ushort)GetSlot(hero, place).Level,
            EvolveLV = (byte)GetSlot(hero, place).Woken,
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
    public override bool TryStartTask(Hero hero, IReadOnlyDictionary<string, string> what)
    {
        if (what.GetValueOrDefault("use") != QuestTask || hero.Saved<HeroData>().Places.Values.Any(static slot => slot.Level > 0)) return false;
        uint[] prices = [.. Packs.GetPack(hero, PackType.Equip).Values.Where(static piece => piece.Row.EquipPlace is > 0 and <= 12)
            .Select(static piece => (Type: GetSlotType(piece.Row.EquipPlace), piece.Row.LV))
            .Where(static one => ServerTables<ItemPlusMaxConfig>.Get(one.Type * 100 + one.LV) is { levelMax: > 0 })
            .Select(static one => (uint)(GetRow(one.Type, 0)?.costCount ?? 0))];
        if (prices.Length == 0) return false;
        if (prices.Max() is var price && Wallet.GetAmount(hero, Money.Copper) < price) World.Get<Wallet>().Add(hero, Money.Copper, price);
        return true;
    }

    const string QuestTask = "strengthen";

    void Answer(Hero hero, CA301_tagEquipPlus request)
    {
        if (!Functions.IsOpen(hero, Function) || !Packs.GetPack(hero, PackType.Equip).TryGetValue(request.ItemIndex, out var piece)
            || piece.Row.EquipPlace is not (> 0 and <= 12)) return;
        var (now, type) = (GetSlot(hero, request.ItemIndex), GetSlotType(piece.Row.EquipPlace));
        if (now.Level >= (ServerTables<ItemPlusMaxConfig>.Get(type * 100 + piece.Row.LV)?.levelMax ?? 0)
            || GetEvolveRow(piece.Row.EquipPlace, now.Woken + 1)?.NeedPlusLV <= now.Level) return;
        if (GetRow(type, now.Level) is not { } row || !TryPay(hero, row)) return;
        now.Level++;
        SaveSlot(hero, request.ItemIndex, now);
        World.ReportActivity(hero, HeroActivity.Strengthened);
        World.Get<Quests>().OnTaskDone(hero, "use", QuestTask);
    }

    bool TryPay(Hero hero, ItemPlusConfig row)
    {
        var cost = row.costItemInfo is [var item, var count] ? (Item: item, Count: count) : default;
        if (cost.Count > Packs.Count(hero, cost.Item) || !World.Get<Wallet>().Pay(hero, Money.Copper, (uint)row.costCount)) return false;
        return cost.Count == 0 || World.Get<Packs>().TryTake(hero, cost.Item, cost.Count);
    }

    void SaveSlot(Hero hero, int place, SlotLevel now)
    {
        hero.Saved<HeroData>().Places[place] = now;
        SendSlots(hero, [place]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, CA316_tagCMEquipPlusEvolve request)
    {
        if (!Packs.GetPack(hero, PackType.Equip).TryGetValue(request.ItemIndex, out var piece)) return;
        var now = GetSlot(hero, request.ItemIndex);
        if (GetEvolveRow(piece.Row.EquipPlace, now.Woken + 1) is not { } step || now.Level < step.NeedPlusLV) return;
        int[] cost = [.. step.CostItem.Split('_').Select(static part => Numbers.ReadOr<int>(part))];
        if (cost.Length != 2 || !World.Get<Packs>().TryTake(hero, cost[0], cost[1])) return;
        now.Woken++;
        SaveSlot(hero, request.ItemIndex, now);
    }

    void Answer(Hero hero, CA5C7_tagCMActivateMasterPlusLV request)
    {
        var masters = hero.Saved<HeroData>().Masters;
        if (ServerTables<ItemPlusMasterConfig>.Get(request.ClassLV * 1000 + request.MasterPlusLV) is null
            || request.MasterPlusLV <= masters.GetValueOrDefault(request.ClassLV)) return;
        int ready = Packs.GetPack(hero, PackType.Equip)
            .Count(one => one.Value.Row.LV == request.ClassLV && one.Value.Row.EquipPlace is > 0 and <= SuitSlots
            && GetSlot(hero, one.Key).Level >= request.MasterPlusLV);
        if (ready < SuitSlots) return;
        masters[request.ClassLV] = request.MasterPlusLV;
        SendMasterLevels(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>A slot's attributes count only while a piece is worn in it.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (place, piece) in Packs.GetPack(hero, PackType.Equip))
        {
            if (!hero.Saved<HeroData>().Places.TryGetValue(place, out var now) || piece.Ends < Clocks.Device) continue;
            if (GetRow(GetSlotType(piece.Row.EquipPlace), now.Level) is { } row)
                foreach (var (id, value) in row.attType.Zip(row.attValue)) sum.Add(id, value);
            if (now.Woken == 0 || GetEvolveRow(piece.Row.EquipPlace, now.Woken)?.Attr.Split('_') is not [var property, var gain]) continue;
            sum.Add(Numbers.ReadOr<int>(property), (int)Numbers.ReadOr<double>(gain));
        }
        foreach (var (set, master) in hero.Saved<HeroData>().Masters)
            if (ServerTables<ItemPlusMasterConfig>.Get(set * 1000 + master) is { } row)
                foreach (var (id, value) in row.MasterPlusAttrID.Zip(row.MasterPlusAttrValue)) sum.Add(id, value);
    }
}
