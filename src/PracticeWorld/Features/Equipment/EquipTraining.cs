namespace PracticeWorld.Features;

/// <summary>
/// Trains equipment slots: each training changes three attribute values, which the player can keep or discard. When all are at their limits, the
/// slot can reach the next level.
/// </summary>
sealed class EquipTraining : Feature
{
    const int Function = FuncIds.Training, Values = 3, Stone = 5303, Patience = 5412, FirstSet = 3;
    const byte Discard = 0, Keep = 1, Rise = 2;

    internal sealed class SlotTraining
    {
        public int Level;
        public int[] Values = new int[EquipTraining.Values], New = new int[EquipTraining.Values];
    }

    sealed class HeroData { public Dictionary<int, SlotTraining> Places = []; }

    internal static SlotTraining Of(Hero hero, int place) => hero.Saved<HeroData>().Places.GetValueOrDefault(place) ?? new();

    static int TypeOf(int equipPlace) => Types.GetValueOrDefault(equipPlace);
    static Dictionary<int, int> Types => field ??= ServerTables.Text("EquipWashGroup").Split('|')
        .Select(static pair => pair.Split('_')).Where(static pair => pair.Length == 2).ToDictionary(static pair => Numbers.ReadOr<int>(pair[0]), static pair => Numbers.ReadOr<int>(pair[1]));
    static EquipWashConfig? RowOf(ItemStack piece, int level) => ServerTables<EquipWashConfig>.Get(TypeOf(piece.Row.EquipPlace) * 100 + level);
    static int[] Limits(EquipWashConfig row) => [row.attMax1, row.attMax2, row.attMax3];
    static int Most(Hero hero, int place, ItemStack piece) => ServerTables<WashLevelMaxConfig>.Get(TypeOf(piece.Row.EquipPlace) * 100 + EquipStars.Of(hero, place, piece))?.levelMax ?? -1;

    public override void OnLogin(Hero hero) => Tell(hero, hero.Saved<HeroData>().Places.Keys);

    static void Tell(Hero hero, IEnumerable<int> places) => hero.Send(new HA3BB_tagMCEquipPartXLAttrInfo
    {
        InfoList = [.. places.Select(place => (Number: place, Now: hero.Saved<HeroData>().Places[place])).Select(static one => new HA3BB_tagMCEquipPartXLAttrInfo.tagMCEquipPartXLAttr
        {
            EquipPlace = (byte)one.Number, XLAttrLV = (byte)one.Now.Level, XLAttrCnt = Values,
            XLAttrList = [.. one.Now.Values.Zip(one.Now.New, static (now, next) => new HA3BB_tagMCEquipPartXLAttrInfo.tagMCEquipPartXLAttrValue { XLAttrValue = (uint)now, XLAttrChange = (uint)next })],
        })],
    });

    bool Finds(Hero hero, int place, out ItemStack piece, out SlotTraining now, out EquipWashConfig row)
    {
        (now, row) = (null!, null!);
        if (!Packs.Of(hero, PackType.Equip).TryGetValue(place, out piece!) || !Functions.IsOpen(hero, Function) || piece.Row.LV < FirstSet || Most(hero, place, piece) < 0) return false;
        var places = hero.Saved<HeroData>().Places;
        if (!places.TryGetValue(place, out now!)) places[place] = now = new();
        return (row = RowOf(piece, now.Level)!) is not null;
    }

    void Answer(Hero hero, CA325_tagCMEquipXLAttrChange wish)
    {
        if (!Finds(hero, wish.EquipPlace, out _, out var now, out var row) || Packs.Count(hero, Stone) < row.costCount) return;
        bool[] surely = [.. Enumerable.Range(0, Values).Select(i => (wish.CheckUseGoldAttr >> i & 1) == 1)];
        int chosen = surely.Count(static one => one);
        if (chosen > 0 && !World.Get<Shop>().Procure(hero, (Patience, chosen, Shop.PriceInPassing(Patience)))) return;
        World.Get<Packs>().Take(hero, Stone, row.costCount);
        int[] limits = Limits(row), gains = [row.attCostMoney1, row.attCostMoney2, row.attCostMoney3];
        for (int i = 0; i < Values; i++)
        {
            int change = surely[i] ? gains[i] : Chance.Int(-gains[i] / 2, gains[i] + 1);
            now.New[i] = Math.Clamp(now.Values[i] + change, 1, limits[i]);
        }
        // If no value changed by chance, one is raised, so that a paid training always changes something.
        if (now.New.SequenceEqual(now.Values) && Enumerable.Range(0, Values).FirstOrDefault(i => now.Values[i] < limits[i], -1) is >= 0 and var open) now.New[open]++;
        Tell(hero, [wish.EquipPlace]);
    }

    void Answer(Hero hero, CA326_tagCMEquipXLAttrChangeOK wish)
    {
        if (!Finds(hero, wish.EquipPlace, out var piece, out var now, out var row)) return;
        if (wish.IsSave == Keep && now.New.Any(static value => value > 0)) now.Values = now.New;
        else if (wish.IsSave == Rise && now.Level < Most(hero, wish.EquipPlace, piece) && now.Values.Zip(Limits(row)).All(static one => one.First >= one.Second)) now.Level++;
        else if (wish.IsSave != Discard) return;
        now.New = new int[Values];
        Tell(hero, [wish.EquipPlace]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (place, now) in hero.Saved<HeroData>().Places)
        {
            if (!Packs.Of(hero, PackType.Equip).TryGetValue(place, out var piece) || RowOf(piece, Math.Min(now.Level, Most(hero, place, piece))) is not { } row) continue;
            int[] kinds = [row.attType1, row.attType2, row.attType3], limits = Limits(row);
            for (int i = 0; i < Values; i++) sum.Add(kinds[i], Math.Min(now.Values[i], limits[i]));
        }
    }
}
