using System.Text.Json.Serialization;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The rune towers: the highest floor of each hero, first-clear rewards, and the daily sweep of all floors that he had cleared until the day
/// before.
/// </summary>
sealed class RuneTower : Feature
{
    const int SweepActionId = 11, SplinterItemId = 2124, SplintersPerFloor = 30, SplintersPerSweep = 40;
    /// <summary>Heroes can usually win a floor when they are two levels above its boss.</summary>
    const int LevelsAboveBoss = 2;

    sealed class HeroData
    {
        [JsonPropertyName("Passed")] public int? HighestFloor;
        [JsonPropertyName("Yesterday")] public int HighestFloorYesterday;
        public DateTime Day;
    }

    // Must run before the runes feature, because cleared floors unlock rune slots.
    protected override int Order => -5;

    static readonly Lazy<RuneTowerFloorConfig[]> floors = new(static () => [.. ServerTables<RuneTowerFloorConfig>.All.OrderBy(static row => row.ID)]);

    static HeroData GetData(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        data.HighestFloor ??= hero.StartLevel <= 1 ? 0
            : floors.Value.LastOrDefault(row => ServerTables<NPCConfig>.Get(row.BossId)?.NPCLV + LevelsAboveBoss <= hero.StartLevel)?.ID ?? 0;
        if (ClockChanges.IsNewDay(data.Day, Clocks.Now.Date)) (data.Day, data.HighestFloorYesterday) = (Clocks.Now.Date, data.HighestFloor.Value);
        return data;
    }

    internal static int GetHighestFloor(Hero hero) => GetData(hero).HighestFloor!.Value;
    internal static RuneTowerFloorConfig? GetNextFloor(Hero hero) =>
        Functions.IsOpen(hero, FuncIds.RuneTower) ? Array.Find(floors.Value, row => row.ID > GetHighestFloor(hero)) : null;

    /// <summary>
    /// Estimated rune essence that a hero of this level and floor has received. Heroes who start at a higher level get runes for it.
    /// </summary>
    internal static float EstimateEssence(Hero hero) =>
        floors.Value.TakeWhile(row => row.ID <= GetHighestFloor(hero))
            .Sum(row => row.RuneEssence + row.SweepEssence * (float)StartingProgress.GetDaysToReach(hero.Level));

    public override void OnLogin(Hero hero) => SendProgress(hero);
    public override void OnNewDay(Hero hero) => SendProgress(hero);
    static void SendProgress(Hero hero) =>
        hero.Send(new HA3BA_tagMCTrialTowerInfo { PassLV = (uint)GetHighestFloor(hero),
        YesterDayPassLV = (uint)GetData(hero).HighestFloorYesterday });

    /// <summary>Item rewards of a floor. Essence is a currency and is paid separately.</summary>
    internal static Gift[] GetItems(int floor) =>
        ServerTables<RuneTowerFloorConfig>.Get(floor) is { } row ? [new(row.RuneDrop), new(SplinterItemId, SplintersPerFloor)] : [];

    /// <summary>Saves a victory. The client needs the new floor before the result record, which lists the essence as money.</summary>
    internal void Win(Hero hero, int id, Dictionary<string, object> dictionary)
    {
        if (GetNextFloor(hero) is not { } floor || floor.ID != id) return;
        GetData(hero).HighestFloor = floor.ID;
        SendProgress(hero);
        if (floor.UnLockHole > 0) Runes.SendRunes(hero);
        World.ReportActivity(hero, HeroActivity.ClearedRuneTower, floor.ID);
        (Money Kind, int Amount)[] money = floor.RuneMagicEssence > 0
            ? [(Money.RuneEssence, floor.RuneEssence), (Money.MagicEssence, floor.RuneMagicEssence)] : [(Money.RuneEssence, floor.RuneEssence)];
        foreach (var (kind, amount) in money) World.Get<Wallet>().Add(hero, kind, (uint)amount);
        dictionary["money"] = Array.ConvertAll(money,
            static one => new Dictionary<string, long> { ["moneyType"] = (int)one.Kind, ["moneyValue"] = one.Amount });
    }

    /// <summary>Sweeps the towers. The first sweep of a day is free.</summary>
    internal void Sweep(Hero hero)
    {
        int done = DailyQuests.GetDoneCount(hero, SweepActionId);
        if (GetData(hero).HighestFloorYesterday < 1 || !Functions.IsOpen(hero, FuncIds.RuneTower)) return;
        if (done > 0 && (RuneTowerFloorConfig.GetPurchasesLeft(done, ServerTables.Number("RuneTowerSweepBuy")) < 1
            || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)ServerTables.Number("RuneTowerSweepBuy", 2)))) return;
        var dictionary = new Dictionary<string, object> { ["isSweep"] = 1, ["isPass"] = 1 };
        var sweptTowers = floors.Value.TakeWhile(row => row.ID <= GetData(hero).HighestFloorYesterday).GroupBy(static row => row.TowerId).ToArray();
        var items = sweptTowers.ToDictionary(static tower => tower.Key, tower => RollSweepItems(hero, tower.Key, tower.Key == 1 && done == 0));
        var essence = sweptTowers.ToDictionary(static tower => $"{tower.Key}", static tower => tower.Sum(static row => row.SweepEssence));
        var magic = sweptTowers.ToDictionary(static tower => $"{tower.Key}", static tower => tower.Sum(static row => row.SweepMagicEssence));
        (dictionary["SDTowerPoint"], dictionary["SDTowerYsog"]) = (essence, magic);
        dictionary["SDTowerItem"] =
            items.ToDictionary(static one => $"{one.Key}",
                static one => one.Value.Select(static gift => new { ItemID = gift.Item, gift.Count, IsAuctionItem = 0, UserData = "" }));
        World.Get<Wallet>().Add(hero, Money.RuneEssence, (uint)essence.Values.Sum());
        World.Get<Wallet>().Add(hero, Money.MagicEssence, (uint)magic.Values.Sum());
        World.Get<Mail>().GiveOrMail(hero, items.Values.SelectMany(static gifts => gifts));
        World.ReportActivity(hero, HeroActivity.SweptRuneTower);
        Dungeons.SendResult(hero, PracticeWorld.Dungeons.DungeonPlan.Find(MapIds.RuneTower, 0)!, dictionary);
    }

    /// <summary>A sweep gives one low-quality rune for each tower, and once a day rune splinters.</summary>
    static Gift[] RollSweepItems(Hero hero, int tower, bool withSplinters)
    {
        int quality = Chance.Int(0, 3) == 0 ? 2 : 1;
        int[] candidates = [.. ServerTables<RuneConfig>.All.Where(row => row.TowerID <= GetHighestFloor(hero)
            && ServerTables<ItemConfig>.Get(row.ID)?.ItemColor == quality).Select(static row => row.ID)];
        Gift[] runes = candidates.Length == 0 ? [] : [new(candidates[Chance.Int(0, candidates.Length)])];
        return withSplinters ? [.. runes, new(SplinterItemId, SplintersPerSweep)] : runes;
    }
}
