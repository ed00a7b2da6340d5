using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Mounts. All share one level, which rises by feeding. Each unlocked mount gives permanent attributes and can be ridden where the map allows it.
/// </summary>
sealed class Mounts : Feature
{
    internal const int Function = FuncIds.Mounts;
    const int FirstMount = 1, ChosenByLevel = 1, ChosenByMount = 2;

    internal sealed class HeroData
    {
        [JsonPropertyName("Step")] public int Level = 1;
        /// <summary>Items that were fed since the last level.</summary>
        public int Eaten;
        /// <summary>One bit for each unlocked mount.</summary>
        public uint Has;
    }

    readonly HashSet<uint> riders = [];
    internal bool IsRiding(Hero hero) => riders.Contains(hero.ID) && CanRideOn(hero.MapID);
    static bool CanRideOn(int map) => ServerTables<MapConfig>.Get(map) is { CanRide: not 0 };

    static int MountSlot { get; } = ServerTables<EquipPlaceMapConfig>.All.First(static row => row is { LV: 0, EquipPlace: 19 }).PackIndex;
    static (int Item, int[][] AttributesPerItem) FeedItem { get; } = ServerTables<FuncConfigConfig>.Get("HorseUpItem") is { } row
        ? (int.Parse(row.Numerical1), [.. RecordReading.Parse(row.Numerical3).Select(static pair => (int[])[(int)pair[0]!, (int)pair[1]!])])
            : default;

    internal static IEnumerable<int> GetUnlocked(Hero hero) =>
        ServerTables<HorseSkinPlusConfig>.All.Where(skin => IsUnlocked(hero, skin.ID)).Select(static skin => skin.HorseID);
    static HeroData GetData(Hero hero) => hero.Saved<HeroData>();
    static bool IsUnlocked(Hero hero, int skin) => (GetData(hero).Has & 1u << skin) != 0;
    internal static int GetLevel(Hero hero) => GetData(hero).Level;
    static HorseLVUpConfig GetLevelRow(Hero hero) => ServerTables<HorseLVUpConfig>.Get(GetData(hero).Level)!;
    internal static HorseConfig? GetCurrentMount(Hero hero) =>
        Packs.GetPack(hero, PackType.Equip).TryGetValue(MountSlot, out var item)
            ? ServerTables<HorseConfig>.All.FirstOrDefault(row => row.ItemID == item.Item) : null;

    /// <summary>A hero who starts at a higher level has the mounts that others have unlocked by then, and has fed them.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel <= 1 || !Functions.IsOpen(hero, Function)) return;
        foreach (var skin in ServerTables<HorseSkinPlusConfig>.All)
            if (ServerTables<HorseConfig>.Get(skin.HorseID) is { } mount && ServerTables<ItemConfig>.Get(mount.UnlockItemID)?.UseLV <= hero.Level)
                GetData(hero).Has |= 1u << skin.ID;
        AddFood(GetData(hero), (int)(StartingProgress.GetDaysToReach(hero.Level) * StartingProgress.FeedPerDay));
        SetCurrentMount(hero, GetLevelRow(hero).HorseID);
    }

    /// <summary>The quest in which the hero gets his first mount, and its step in which the player chooses to ride it.</summary>
    static readonly (int Quest, int Step) firstRide = (1013, 2);
    const string QuestTask = "ride";

    public override bool TryStartTask(Hero hero, IReadOnlyDictionary<string, string> task)
    {
        if (task.GetValueOrDefault("use") != QuestTask) return false;
        OnLevelUp(hero);
        return IsUnlocked(hero, FirstMount) && GetCurrentMount(hero) is null;
    }

    /// <summary>Unlocks the first mount when the main quest has reached it.</summary>
    public override void OnLevelUp(Hero hero)
    {
        int questOrder = hero.StartLevel > 1 ? 1 : Quests.GetMainQuest(hero).CompareTo(firstRide);
        if (!Functions.IsOpen(hero, Function) || IsUnlocked(hero, FirstMount) || questOrder < 0) return;
        GetData(hero).Has |= 1u << FirstMount;
        if (questOrder > 0) SetCurrentMount(hero, FirstMount);
        if (hero.IsInWorld) SendState(hero);
    }

    public override void OnLogin(Hero hero)
    {
        OnLevelUp(hero);
        SendState(hero);
    }

    static void SendState(Hero hero) =>
        hero.Send(new HA301_tagTrainHorseData { LV = (byte)GetData(hero).Level, EatItemCount = (uint)GetData(hero).Eaten,
            SkinPlusState = GetData(hero).Has });

    void SetCurrentMount(Hero hero, int mount)
    {
        if (ServerTables<HorseConfig>.Get(mount) is not { } row) return;
        Packs.GetPack(hero, PackType.Equip)[MountSlot] = new() { Item = row.ItemID };
        Packs.SendSlot(hero, PackType.Equip, MountSlot);
        if (hero.IsInWorld) World.Get<Packs>().OnEquipmentChanged(hero);
    }

    public override int GetLifetimeUsesLeft(Hero hero, ItemConfig item) => item.Type != ItemTypes.MountUnlock ? int.MaxValue
        : ServerTables<HorseConfig>.All.Where(mount => mount.UnlockItemID == item.ID && !GetUnlocked(hero).Contains(mount.HorseID))
            .Sum(static mount => mount.UnlockItemCnt);

    void Answer(Hero hero, CA501_tagPlayerActivateHorse request)
    {
        if (ServerTables<HorseSkinPlusConfig>.Get((int)request.HorseID) is not { } skin || IsUnlocked(hero, skin.ID)
            || !Functions.IsOpen(hero, Function))
            return;
        if (ServerTables<HorseConfig>.Get(skin.HorseID) is not { } mount
            || !World.Get<Packs>().TryTake(hero, mount.UnlockItemID, mount.UnlockItemCnt)) return;
        GetData(hero).Has |= 1u << skin.ID;
        SetCurrentMount(hero, mount.HorseID);
        OnChanged(hero);
    }

    void OnChanged(Hero hero)
    {
        SendState(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, CA502_tagPlayerChooseHorse request)
    {
        if (GetData(hero).Has == 0) return;
        if (request.ChooseType == ChosenByLevel && request.LVID >= 1 && request.LVID <= GetData(hero).Level
            && ServerTables<HorseLVUpConfig>.Get(request.LVID) is { } step) SetCurrentMount(hero, step.HorseID);
        if (request.ChooseType == ChosenByMount && IsUnlocked(hero, request.LVID) && ServerTables<HorseSkinPlusConfig>.Get(request.LVID) is { } skin)
            SetCurrentMount(hero, skin.HorseID);
        if (GetCurrentMount(hero) is not null) World.Get<Quests>().OnTaskDone(hero, "use", QuestTask);
    }

    /// <summary>One request never feeds beyond the next level. Missing items are bought if the player allows it.</summary>
    void Answer(Hero hero, CA527_tagCMHorseUp request)
    {
        var (heroData, step, packs) = (GetData(hero), GetLevelRow(hero), World.Get<Packs>());
        int count = Math.Min(request.UseItemCnt, step.NeedEatCount - heroData.Eaten), owned = Packs.Count(hero, FeedItem.Item);
        if (count <= 0 || !Functions.IsOpen(hero, Function)) return;
        int missing = Math.Max(0, count - owned);
        if (missing > 0 && (request.IsAutoBuy == 0 || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)(missing * FeedItemPrice)))) return;
        var (before, from) = (step.HorseID, heroData.Level);
        AddFood(heroData, count);
        World.ReportActivity(hero, HeroActivity.RaisedMount, heroData.Level - from);
        World.ReportActivity(hero, HeroActivity.Fed, count);
        SendState(hero);
        packs.TryTake(hero, FeedItem.Item, count - missing);
        // A new level can bring a new mount. The hero switches to it only if he rides the one of his old level.
        if (GetLevelRow(hero).HorseID != before && GetCurrentMount(hero)?.HorseID == before) SetCurrentMount(hero, GetLevelRow(hero).HorseID);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    static int FeedItemPrice => ServerTables<StoreConfig>.All.FirstOrDefault(static good => good.ItemID == FeedItem.Item
        && good is { MoneyType: 1, ShopType: 1 })?.MoneyNumber ?? 10;

    static void AddFood(HeroData heroData, int count)
    {
        heroData.Eaten += count;
        while (ServerTables<HorseLVUpConfig>.Get(heroData.Level) is { NeedEatCount: > 0 and var neededFood } && heroData.Eaten >= neededFood)
            (heroData.Level, heroData.Eaten) = (heroData.Level + 1, heroData.Eaten - neededFood);
        if (ServerTables<HorseLVUpConfig>.Get(heroData.Level)?.NeedEatCount == 0) heroData.Eaten = 0;
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        if (GetData(hero) is not { Has: > 0 } heroData) return;
        int feedCount = heroData.Eaten;
        foreach (var step in ServerTables<HorseLVUpConfig>.All.Where(step => step.HorseLV <= heroData.Level))
        {
            if (step.HorseLV < heroData.Level) feedCount += step.NeedEatCount;
            foreach (var (property, value) in step.LVAttrType.Zip(step.LVAttrValue)) sum.Add(property, value);
        }
        foreach (var pair in FeedItem.AttributesPerItem) sum.Add(pair[0], pair[1] * feedCount);
        foreach (var skin in ServerTables<HorseSkinPlusConfig>.All.Where(skin => IsUnlocked(hero, skin.ID)))
        {
            foreach (var (property, value) in skin.AttrType.Zip(skin.AttrValue)) sum.Add(property, value);
            sum.AdditionalPower += skin.InitFightPower;
        }
    }

    /// <summary>A hero who changes the map stays on his mount if he can ride there.</summary>
    public override void OnMapEntered(Hero hero) { if (!CanRideOn(hero.MapID)) riders.Remove(hero.ID); }
    public override void OnDisconnected(Hero hero) => riders.Remove(hero.ID);

    void Answer(Hero hero, C0309_tagCRideHorse request)
    {
        bool isMounting = request.Ride == 1;
        if (isMounting && (GetCurrentMount(hero) is null || !CanRideOn(hero.MapID))) return;
        if (!isMounting) riders.Remove(hero.ID); else if (riders.Add(hero.ID)) World.ReportActivity(hero, HeroActivity.Rode);
        var record = new H0428_tagPlayerRideHorse { PlayerID = hero.ID, Ride = request.Ride };
        foreach (var one in World.HeroesOn(PracticeWorld.Place.Of(hero))) one.Send(record);
    }
}

/// <summary>
/// How much a hero who starts at a higher level has already collected, estimated from the days that players usually need for that level.
/// </summary>
static class StartingProgress
{
    internal const double FeedPerDay = 50;
    /// <summary>Fitted to the days that playing heroes need: one for level 37, 3.5 for 70, 10 for 120.</summary>
    internal static double GetDaysToReach(int level) => Math.Pow(level / 37.0, 1.95);
}
