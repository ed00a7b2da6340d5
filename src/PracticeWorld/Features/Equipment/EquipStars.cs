using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Equipment stars: each upgrade takes materials and pieces of equipment, which raise its chance. With bound diamonds it always succeeds.
/// </summary>
sealed class EquipStars : Feature
{
    const int Function = FuncIds.Stars, StarMakeType = 8, FullRate = EquipStarConfig.FullRate, RoundedUpRate = 95;
    const int WithoutAutoBuy = 0, PriceQuery = 2;
    const int PercentPerSet = 10;

    sealed class HeroData { [JsonPropertyName("Places")] public Dictionary<int, int> StarsBySlot = []; }

    /// <summary>Stars of an equipment slot, limited by what the worn piece allows.</summary>
    internal static int GetStars(Hero hero, int slot, ItemStack piece) =>
        Math.Min(hero.Saved<HeroData>().StarsBySlot.GetValueOrDefault(slot), GetMaxStars(piece.Row));
    internal static int GetMaxStars(ItemConfig row) => Limits.GetValueOrDefault(row.ItemColor)?.GetValueOrDefault(row.LV) ?? 0;
    static Dictionary<int, Dictionary<int, int>> Limits =>
        field ??= Newtonsoft.Json.JsonConvert.DeserializeObject<Dictionary<int, Dictionary<int, int>>>(
            ServerTables<FuncConfigConfig>.Get("EquipPartStar")?.Numerical1 ?? "{}")!;
    static EquipStarConfig? GetRow(ItemConfig row, int star) => ServerTables<EquipStarConfig>.Get(row.LV * 10000 + row.EquipPlace * 100 + star);

    public override void OnLogin(Hero hero) => SendStars(hero, hero.Saved<HeroData>().StarsBySlot.Keys);

    static void SendStars(Hero hero, IEnumerable<int> slots) => hero.Send(new HA3B1_tagMCEquipPartStarInfo
    {
        InfoList = [.. slots.Select(slot =>
            new HA3B1_tagMCEquipPartStarInfo.tagInfo { EquipPackIndex = (ushort)slot, Star = (byte)hero.Saved<HeroData>().StarsBySlot[slot] })],
    });

    void Answer(Hero hero, CA5C5_tagCMEquipPartStarUp request)
    {
        int slot = request.EquipPackIndex;
        if (!Functions.IsOpen(hero, Function) || !Packs.GetPack(hero, PackType.Equip).TryGetValue(slot, out var piece)) return;
        int stars = GetStars(hero, slot, piece);
        if (stars >= GetMaxStars(piece.Row) || GetRow(piece.Row, stars + 1) is not { } row) return;
        // The bag may have changed since the player chose the pieces, so check their item ids too.
        int[] used = [.. (request.CostEquipIndex ?? []).Zip(request.CostEquipID ?? [],
            static (grid, item) => (Grid: (int)grid, Item: (int)item)).Distinct()
            .Where(chosen => Packs.GetPack(hero, PackType.Item).TryGetValue(chosen.Grid, out var stack) && stack.Item == chosen.Item
            && CanBeUsed(hero, stack.Row, row))
            .Select(static chosen => chosen.Grid)];
        int rate = row.CostEquipCnt == 0 ? FullRate : used.Sum(grid => GetRate(Packs.GetPack(hero, PackType.Item)[grid].Row, piece.Row.LV, row));
        if (rate >= RoundedUpRate) rate = FullRate;
        int owned = Packs.Count(hero, row.CostItemDict.x), missing = Math.Max(0, row.CostItemDict.y - owned);
        int unitPrice = ServerTables<StoreConfig>.All.FirstOrDefault(good => good.SellsForBoundDiamonds(row.CostItemDict.x))?.MoneyNumber ?? 0;
        uint price = (uint)row.GetPrice(unitPrice, owned, rate);
        if (missing > 0 && unitPrice == 0 && request.AutoBuy != WithoutAutoBuy) return;
        if (request.AutoBuy == PriceQuery)
        {
            hero.Send(new HB511_tagGCEquipStarAutoBuyCostInfo { ClassLV = (byte)piece.Row.LV, EquipPlace = (byte)piece.Row.EquipPlace,
                CurStar = (byte)stars, CurRate = FullRate, AutoBuyCostMoney = price });
            return;
        }
        if (request.AutoBuy == WithoutAutoBuy ? missing > 0 || rate < FullRate / 2
            : !World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, price)) return;
        World.Get<Packs>().TryTake(hero, row.CostItemDict.x, row.CostItemDict.y - missing);
        foreach (int grid in used) Packs.TakeFromSlot(hero, PackType.Item, grid, 1);
        bool success = request.AutoBuy != WithoutAutoBuy || Chance.Int(0, FullRate) < rate;
        if (success) SetStars(hero, slot, stars + 1);
        hero.Send(new H0721_tagMakeItemAnswer { MakeType = StarMakeType, Result = (byte)(success ? 1 : 0) });
    }

    void SetStars(Hero hero, int slot, int star)
    {
        hero.Saved<HeroData>().StarsBySlot[slot] = star;
        SendStars(hero, [slot]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    static bool CanBeUsed(Hero hero, ItemConfig item, EquipStarConfig row) =>
        row.CostEquipPlace.Contains(item.EquipPlace) && row.CostEquipColor.Contains(item.ItemColor)
        && (row.IsJobLimit != 1 || item.JobLimit == hero.Job);

    /// <summary>Success rate that one piece adds. Pieces of a higher set add more, those of a lower set less.</summary>
    static int GetRate(ItemConfig item, int set, EquipStarConfig row)
    {
        int setDifference = item.LV - set;
        bool isSuit = item.SuiteiD > 0;
        int rate = (int)MathF.Ceiling(
            (setDifference * (setDifference >= 1 ? PercentPerSet / 2 : PercentPerSet) * 0.01f + 1) * (isSuit ? row.SuitRate : row.UnSuitRate));
        return Math.Clamp(rate, isSuit ? 20 : 10, FullRate);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        int stars = 0;
        foreach (var (slot, piece) in Packs.GetPack(hero, PackType.Equip))
        {
            if (piece.Row.EquipPlace is not (> 0 and <= 12) || GetRow(piece.Row, GetStars(hero, slot, piece)) is not { } row) continue;
            stars += row.Star;
            foreach (var gain in row.BaseAttrInfo.Concat(row.StarAttrInfo)) sum.Add(gain.x, gain.y);
        }
        if (RoleEquipStarsConfig.FindTier(ServerTables<RoleEquipStarsConfig>.All, stars) is not { } tier) return;
        for (int i = 0; i < tier.attType.Length; i++) sum.Add(tier.attType[i], tier.attValue[i]);
    }
}
