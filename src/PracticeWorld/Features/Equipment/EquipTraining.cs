namespace PracticeWorld.Features;

/// <summary>
/// Trains equipment slots: each training changes three attribute values, which the player can keep or discard. When all are at their limits, the
/// slot can reach the next level.
/// </summary>
sealed class EquipTraining : Feature
{
    const int Function = FuncIds.Training, ValueCount = 3, Stone = 5303, GuaranteeItem = 5412, MinSet = 3;
    const byte Discard = 0, Keep = 1, LevelUp = 2;

    internal sealed class SlotTraining
    {
        public int Level;
        public int[] Values = new int[EquipTraining.ValueCount], New = new int[EquipTraining.ValueCount];
    }

    sealed class HeroData { public Dictionary<int, SlotTraining> Places = []; }

    internal static SlotTraining GetSlot(Hero hero, int place) => hero.Saved<HeroData>().Places.GetValueOrDefault(place) ?? new();

    static int GetSlotType(int equipPlace) => SlotTypes.GetValueOrDefault(equipPlace);
    static Dictionary<int, int> SlotTypes => field ??= ServerTables.Text("EquipWashGroup").Split('|')
        .Select(static pair => pair.Split('_')).Where(static pair => pair.Length == 2)
        .ToDictionary(static pair => Numbers.ReadOr<int>(pair[0]), static pair => Numbers.ReadOr<int>(pair[1]));
    static EquipWashConfig? GetRow(ItemStack piece, int level) => ServerTables<EquipWashConfig>.Get(GetSlotType(piece.Row.EquipPlace) * 100 + level);
    static int[] GetLimits(EquipWashConfig row) => [row.attMax1, row.attMax2, row.attMax3];
    static int GetMaxLevel(Hero hero, int place, ItemStack piece) =>
        ServerTables<WashLevelMaxConfig>.Get(GetSlotType(piece.Row.EquipPlace) * 100 + EquipStars.GetStars(hero, place, piece))?.levelMax ?? -1;

    public override void OnLogin(Hero hero) => SendSlots(hero, hero.Saved<HeroData>().Places.Keys);

    static void SendSlots(Hero hero, IEnumerable<int> places) => hero.Send(new HA3BB_tagMCEquipPartXLAttrInfo
    {
        InfoList = [.. places.Select(place => (Number: place, Now: hero.Saved<HeroData>().Places[place]))
            .Select(static one => new HA3BB_tagMCEquipPartXLAttrInfo.tagMCEquipPartXLAttr
        {
            EquipPlace = (byte)one.Number, XLAttrLV = (byte)one.Now.Level, XLAttrCnt = ValueCount,
            XLAttrList = [.. one.Now.Values.Zip(one.Now.New,
                static (now, next) => new HA3BB_tagMCEquipPartXLAttrInfo.tagMCEquipPartXLAttrValue { XLAttrValue = (uint)now,
                    XLAttrChange = (uint)next })],
        })],
    });

    bool TryGetSlot(Hero hero, int place, out ItemStack piece, out SlotTraining now, out EquipWashConfig row)
    {
        (now, row) = (null!, null!);
        if (!Packs.GetPack(hero, PackType.Equip).TryGetValue(place, out piece!) || !Functions.IsOpen(hero, Function) || piece.Row.LV < MinSet
            || GetMaxLevel(hero, place, piece) < 0) return false;
        var places = hero.Saved<HeroData>().Places;
        if (!places.TryGetValue(place, out now!)) places[place] = now = new();
        return (row = GetRow(piece, now.Level)!) is not null;
    }

    void Answer(Hero hero, CA325_tagCMEquipXLAttrChange request)
    {
        if (!TryGetSlot(hero, request.EquipPlace, out _, out var now, out var row) || Packs.Count(hero, Stone) < row.costCount) return;
        bool[] surely = [.. Enumerable.Range(0, ValueCount).Select(i => (request.CheckUseGoldAttr >> i & 1) == 1)];
        int chosen = surely.Count(static one => one);
        if (chosen > 0 && !World.Get<Shop>().TryTakeOrBuy(hero, (GuaranteeItem, chosen, Shop.GetDiamondPrice(GuaranteeItem)))) return;
        World.Get<Packs>().TryTake(hero, Stone, row.costCount);
        int[] limits = GetLimits(row), gains = [row.attCostMoney1, row.attCostMoney2, row.attCostMoney3];
        for (int i = 0; i < ValueCount; i++)
        {
            int change = surely[i] ? gains[i] : Chance.Int(-gains[i] / 2, gains[i] + 1);
            now.New[i] = Math.Clamp(now.Values[i] + change, 1, limits[i]);
        }
        // If no value changed by chance, one is raised, so that a paid training always changes something.
        if (now.New.SequenceEqual(now.Values)
            && Enumerable.Range(0, ValueCount).FirstOrDefault(i => now.Values[i] < limits[i], -1) is >= 0 and var open) now.New[open]++;
        SendSlots(hero, [request.EquipPlace]);
    }

    void Answer(Hero hero, CA326_tagCMEquipXLAttrChangeOK request)
    {
        if (!TryGetSlot(hero, request.EquipPlace, out var piece, out var now, out var row)) return;
        if (request.IsSave == Keep && now.New.Any(static value => value > 0)) now.Values = now.New;
        else if (request.IsSave == LevelUp && now.Level < GetMaxLevel(hero, request.EquipPlace, piece)
            && now.Values.Zip(GetLimits(row)).All(static one => one.First >= one.Second)) now.Level++;
        else if (request.IsSave != Discard) return;
        now.New = new int[ValueCount];
        SendSlots(hero, [request.EquipPlace]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (place, now) in hero.Saved<HeroData>().Places)
        {
            if (!Packs.GetPack(hero, PackType.Equip).TryGetValue(place, out var piece)
                || GetRow(piece, Math.Min(now.Level, GetMaxLevel(hero, place, piece))) is not { } row) continue;
            int[] kinds = [row.attType1, row.attType2, row.attType3], limits = GetLimits(row);
            for (int i = 0; i < ValueCount; i++) sum.Add(kinds[i], Math.Min(now.Values[i], limits[i]));
        }
    }
}
