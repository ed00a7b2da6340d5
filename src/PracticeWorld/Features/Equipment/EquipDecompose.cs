using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Decomposes equipment from the bag. That gives experience for a level with attributes, and an item for every 50 pieces.</summary>
sealed class EquipDecompose : Feature
{
    const int Function = FuncIds.Devouring, RelicItemType = 29, AwardItem = 2125, AwardCount = 10, PiecesPerAward = 50, VipExpPrivilege = 11;
    const double RatioBase = 10000;

    sealed class HeroData { public int Level = 1, Exp, Count; public uint Setting; }

    static HashSet<int>? places, colours;

    static HashSet<int> ReadSet(string key, bool second) =>
        [.. ((second ? ServerTables<FuncConfigConfig>.Get(key)?.Numerical2 : ServerTables<FuncConfigConfig>.Get(key)?.Numerical1) ?? "").Split('|')
            .Select(static one => Numbers.ReadOr<int>(one))];

    static bool IsDecomposable(ItemConfig row) =>
        row.Type == RelicItemType || (places ??= ReadSet("PetAbsorbType", false)).Contains(row.EquipPlace)
            && (colours ??= ReadSet("EquipDecomposeScreen", true)).Contains(row.ItemColor);

    static int GetExp(ItemStack stack) => stack.Row.Type == RelicItemType ? stack.Count * stack.Row.EffectValueA1
        : ServerTables<PetEatEquipConfig>.All.FirstOrDefault(row => row.EquipColor == stack.Row.ItemColor && row.EquipClass == stack.Row.LV)?.Exp
            ?? 0;

    public override void OnLogin(Hero hero) => SendInfo(hero, 0);

    static void SendInfo(Hero hero, int award)
    {
        var owned = hero.Saved<HeroData>();
        JArray won = award == 0 ? [] : new(new JObject { ["ItemID"] = AwardItem, ["Count"] = award, ["IsSuite"] = 0, ["UserData"] = "" });
        string things = won.ToString(Newtonsoft.Json.Formatting.None);
        hero.Send(new HA31C_tagMCEquipDecomposeInfo
        {
            LV = (ushort)(owned.Level - 1), Exp = (uint)owned.Exp, Seting = owned.Setting, DecomposeCnt = (byte)owned.Count,
            GetItemLen = (ushort)things.Length, GetItemData = things,
        });
    }

    void Answer(Hero hero, CA32D_tagCMDecomposeSeting request) => hero.Saved<HeroData>().Setting = request.Seting;

    void Answer(Hero hero, CA32C_tagCMEquipDecompose request)
    {
        var bag = Packs.GetPack(hero, PackType.Item);
        int learned = 0, pieces = 0;
        foreach (var (grid, item) in (request.IndexList ?? []).Zip(request.ItemIDList ?? []).Distinct())
        {
            if (!bag.TryGetValue(grid, out var piece) || piece.Item != item || !IsDecomposable(piece.Row)) continue;
            learned += GetExp(piece);
            Packs.TakeFromPlace(hero, PackType.Item, grid, piece.Count);
            pieces++;
        }
        Learn(hero, learned, pieces);
    }

    /// <summary>Decomposes equipment from offline hunting that isn't better than what the hero wears. Returns the pieces that he keeps.</summary>
    internal List<ItemStack> Sort(Hero hero, List<ItemStack> gear)
    {
        if (!Functions.IsOpen(hero, Function)) return gear;
        var plain = gear.Where(piece => IsDecomposable(piece.Row) && !IsBetter(hero, piece.Row)).ToArray();
        if (plain.Length > 0) Learn(hero, plain.Sum(GetExp), plain.Length);
        return [.. gear.Except(plain)];
    }

    static bool IsBetter(Hero hero, ItemConfig piece) => (piece.JobLimit == 0 || piece.JobLimit == hero.Job)
        && !Packs.GetPack(hero, PackType.Equip).Values.Select(static worn => worn.Row)
            .Any(worn => worn.EquipPlace == piece.EquipPlace && (worn.LV, worn.ItemColor).CompareTo((piece.LV, piece.ItemColor)) >= 0);

    void Learn(Hero hero, int learned, int pieces)
    {
        var owned = hero.Saved<HeroData>();
        int award = (owned.Count + pieces) / PiecesPerAward * AwardCount;
        owned.Count = (owned.Count + pieces) % PiecesPerAward;
        owned.Exp += learned + (int)(learned * (Vip.GetPrivilege(hero, VipExpPrivilege) / RatioBase));
        int before = owned.Level;
        while (ServerTables<EquipDeComposeConfig>.Get(owned.Level + 1) is not null
            && ServerTables<EquipDeComposeConfig>.Get(owned.Level)!.UpNeedExp is var need
            && owned.Exp >= need)
            (owned.Level, owned.Exp) = (owned.Level + 1, owned.Exp - need);
        if (award > 0) World.Get<Mail>().GiveOrMail(hero, AwardItem, award);
        SendInfo(hero, award);
        if (owned.Level != before) World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        if (ServerTables<EquipDeComposeConfig>.Get(hero.Saved<HeroData>().Level) is not { } row || !Functions.IsOpen(hero, Function)) return;
        foreach (var (property, value) in row.Attributes) sum.Add(property, value);
    }
}
