using System.Text.Json.Serialization;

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

    sealed class HeroData { [JsonPropertyName("Places")] public Dictionary<int, SlotTraining> Slots = []; }

    internal static SlotTraining GetSlot(Hero hero, int slotIndex) => hero.Saved<HeroData>().Slots.GetValueOrDefault(slotIndex) ?? new();

    static int GetSlotType(int equipPlace) => SlotTypes.GetValueOrDefault(equipPlace);
    static Dictionary<int, int> SlotTypes => field ??= ServerTables.Pairs("EquipWashGroup");
    static EquipWashConfig? GetRow(ItemStack piece, int level) => ServerTables<EquipWashConfig>.Get(GetSlotType(piece.Row.EquipPlace) * 100 + level);
    static int GetMaxLevel(Hero hero, int slotIndex, ItemStack piece) =>
        ServerTables<WashLevelMaxConfig>.Get(GetSlotType(piece.Row.EquipPlace) * 100 + EquipStars.GetStars(hero, slotIndex, piece))?.levelMax ?? -1;

    public override void OnLogin(Hero hero) => SendSlots(hero, hero.Saved<HeroData>().Slots.Keys);

    static void SendSlots(Hero hero, IEnumerable<int> slots) => hero.Send(new HA3BB_tagMCEquipPartXLAttrInfo
    {
        InfoList = [.. slots.Select(slotIndex => (Number: slotIndex, Now: hero.Saved<HeroData>().Slots[slotIndex]))
            .Select(static one => new HA3BB_tagMCEquipPartXLAttrInfo.tagMCEquipPartXLAttr
        {
            EquipPlace = (byte)one.Number, XLAttrLV = (byte)one.Now.Level, XLAttrCnt = ValueCount,
            XLAttrList = [.. one.Now.Values.Zip(one.Now.New,
                static (training, newValue) => new HA3BB_tagMCEquipPartXLAttrInfo.tagMCEquipPartXLAttrValue { XLAttrValue = (uint)training,
                    XLAttrChange = (uint)newValue })],
        })],
    });

    bool TryGetSlot(Hero hero, int slotIndex, out ItemStack piece, out SlotTraining training, out EquipWashConfig row)
    {
        (training, row) = (null!, null!);
        if (!Packs.GetPack(hero, PackType.Equip).TryGetValue(slotIndex, out piece!) || !Functions.IsOpen(hero, Function) || piece.Row.LV < MinSet
            || GetMaxLevel(hero, slotIndex, piece) < 0) return false;
        var slots = hero.Saved<HeroData>().Slots;
        if (!slots.TryGetValue(slotIndex, out training!)) slots[slotIndex] = training = new();
        return (row = GetRow(piece, training.Level)!) is not null;
    }

    void Answer(Hero hero, CA325_tagCMEquipXLAttrChange request)
    {
        if (!TryGetSlot(hero, request.EquipPlace, out _, out var training, out var row) || Packs.Count(hero, Stone) < row.costCount) return;
        bool[] isGuaranteed = [.. Enumerable.Range(0, ValueCount).Select(i => (request.CheckUseGoldAttr >> i & 1) == 1)];
        int guaranteedCount = isGuaranteed.Count(static one => one);
        if (guaranteedCount > 0 && !World.Get<Shop>().TryTakeOrBuy(hero, (GuaranteeItem, guaranteedCount, Shop.GetDiamondPrice(GuaranteeItem))))
            return;
        World.Get<Packs>().TryTake(hero, Stone, row.costCount);
        int[] limits = row.Limits, gains = [row.attCostMoney1, row.attCostMoney2, row.attCostMoney3];
        for (int i = 0; i < ValueCount; i++)
        {
            int change = isGuaranteed[i] ? gains[i] : Chance.Int(-gains[i] / 2, gains[i] + 1);
            training.New[i] = Math.Clamp(training.Values[i] + change, 1, limits[i]);
        }
        // If no value changed by chance, one is raised, so that a paid training always changes something.
        if (training.New.SequenceEqual(training.Values)
            && Enumerable.Range(0, ValueCount)
            .FirstOrDefault(i => training.Values[i] < limits[i], -1) is >= 0 and var raisedIndex) training.New[raisedIndex]++;
        SendSlots(hero, [request.EquipPlace]);
    }

    void Answer(Hero hero, CA326_tagCMEquipXLAttrChangeOK request)
    {
        if (!TryGetSlot(hero, request.EquipPlace, out var piece, out var training, out var row)) return;
        if (request.IsSave == Keep && training.New.Any(static value => value > 0)) training.Values = training.New;
        else if (request.IsSave == LevelUp && training.Level < GetMaxLevel(hero, request.EquipPlace, piece)
            && row.IsFull(training.Values)) training.Level++;
        else if (request.IsSave != Discard) return;
        training.New = new int[ValueCount];
        SendSlots(hero, [request.EquipPlace]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (slotIndex, training) in hero.Saved<HeroData>().Slots)
        {
            if (!Packs.GetPack(hero, PackType.Equip).TryGetValue(slotIndex, out var piece)
                || GetRow(piece, Math.Min(training.Level, GetMaxLevel(hero, slotIndex, piece))) is not { } row) continue;
            int[] kinds = [row.attType1, row.attType2, row.attType3], limits = row.Limits;
            for (int i = 0; i < ValueCount; i++) sum.Add(kinds[i], Math.Min(training.Values[i], limits[i]));
        }
    }
}
