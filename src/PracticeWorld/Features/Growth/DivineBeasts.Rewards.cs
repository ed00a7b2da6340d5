using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

// Where equipment for divine beasts comes from: the first pieces by mail, later ones from dungeons and bosses.
sealed partial class DivineBeasts
{
    const int Function = FuncIds.DivineBeasts, SmallUpgradeItem = 9261, MediumUpgradeItem = 9262, LargeUpgradeItem = 9263, FirstEquipmentId = 9210,
        SlotCount = 5;
    const int Blue = 2, Purple = 3, Orange = 4, Red = 5, OrangeMinLevel = 100, RedMinLevel = 130;
    /// <summary>How many dungeons and bosses a day drop items for divine beasts.</summary>
    const int MaxDungeonsPerDay = 3, MaxBossesPerDay = 1;

    sealed class DailyCounts { public int Dungeons;
                               [JsonPropertyName("GreatOnes")] public int Bosses; }

    /// <summary>Item id of the equipment for a slot, from 0, in the given quality.</summary>
    static int GetEquipment(int index, int quality) => FirstEquipmentId + index * 10 + quality;
    static int GetRandomEquipment(int quality) => GetEquipment(Chance.Int(0, SlotCount), quality);

    /// <summary>
    /// Sends the first equipment when divine beasts are unlocked, and an item for one more active beast when three have a full set.
    /// </summary>
    void SendStartingItems(Hero hero)
    {
        if (!Functions.IsOpen(hero, Function)) return;
        var data = hero.Saved<HeroData>();
        if (!data.GotFirstEquipment) World.Get<Mail>()
            .Send(hero, "Relics_Beast", Enumerable.Range(0, SlotCount).Select(static index => new Gift(GetEquipment(index, Blue))));
        data.GotFirstEquipment = true;
        if (data.GotExtraPlace || ServerTables<DogzConfig>.All.Count(row => HasFullSet(hero, row.ID)) < 3) return;
        data.GotExtraPlace = true;
        World.Get<Mail>().Send(hero, "Relics_Cushion", [new(PlaceItemId)]);
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity is not (HeroActivity.WonDungeon or HeroActivity.KilledBoss or HeroActivity.ReachedFullPoints)
            || !Functions.IsOpen(hero, Function))
            return;
        var counts = hero.SavedToday<DailyCounts>();
        Gift[] found = activity switch
        {
            HeroActivity.WonDungeon when counts.Dungeons++ < MaxDungeonsPerDay => [new(GetRandomEquipment(Blue)), new(SmallUpgradeItem, 3)],
            HeroActivity.KilledBoss when counts.Bosses++ < MaxBossesPerDay =>
                [new(GetRandomEquipment(Purple)), new(MediumUpgradeItem, 2), .. RollRareEquipment(hero)],
            HeroActivity.ReachedFullPoints => [new(SmallUpgradeItem), .. Chance.Int(0, 3) == 0 ? (Gift[])[new(LargeUpgradeItem)] : []],
            _ => [],
        };
        if (found.Length > 0) World.Get<Mail>().GiveOrMail(hero, found);
    }

    /// <summary>About every other day an orange piece, and a red one once a week.</summary>
    static IEnumerable<Gift> RollRareEquipment(Hero hero)
    {
        if (hero.Level >= OrangeMinLevel && Chance.Int(0, 2) == 0) yield return new(GetRandomEquipment(Orange));
        if (hero.Level >= RedMinLevel && Chance.Int(0, 7) == 0) yield return new(GetRandomEquipment(Red));
    }

    /// <summary>
    /// A hero who starts at a higher level has the equipment that others have found by then. His best beasts are active and upgraded.
    /// </summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel <= 1 || !Functions.IsOpen(hero, Function)) return;
        int CountDaysSince(int level) => (int)Math.Max(0, StartingProgress.GetDaysToReach(hero.Level) - StartingProgress.GetDaysToReach(level));
        int days = CountDaysSince(ServerTables<FuncOpenLVConfig>.Get(Function)!.LimitLV);
        // The feature unlocks at exactly this level, so he starts it like other players.
        if (days == 0) return;
        var found = new Dictionary<int, int> { [Red] = CountDaysSince(RedMinLevel) / 7, [Orange] = CountDaysSince(OrangeMinLevel) / 2,
            [Purple] = days, [Blue] = SlotCount + MaxDungeonsPerDay * days };
        var data = hero.Saved<HeroData>();
        data.GotFirstEquipment = true;
        foreach (var beast in ServerTables<DogzConfig>.All.Reverse())
        {
            if (data.DeployedBeasts.Count == GetMaxDeployed(hero)) break;
            if (ChooseEquipment(beast, found) is not { } qualities) continue;
            for (int i = 0; i < SlotCount; i++)
                SetExp(GetAllEquipment(hero)[(beast.ID - 1) * SlotCount + i] = new() { Item = GetEquipment(i, qualities[i]) },
                    days * ExpPerDay / (SlotCount * GetMaxDeployed(hero)));
            data.DeployedBeasts.Add(beast.ID);
        }
    }

    /// <summary>Upgrade experience that a player usually collects in a day.</summary>
    const int ExpPerDay = 1500;

    /// <summary>
    /// Chooses for each slot the lowest quality that the beast accepts, and removes it from <c>found</c>. Returns null if there isn't enough.
    /// </summary>
    static int[]? ChooseEquipment(DogzConfig beast, Dictionary<int, int> found)
    {
        var remaining = new Dictionary<int, int>(found);
        var qualities = new int[SlotCount];
        for (int i = 0; i < SlotCount; i++)
        {
            qualities[i] = Enumerable.Range(Blue, Red - Blue + 1)
                .FirstOrDefault(quality => quality >= beast.GetMinQuality(i) && remaining[quality] > 0);
            if (qualities[i] == 0) return null;
            remaining[qualities[i]]--;
        }
        foreach (var (quality, left) in remaining) found[quality] = left;
        return qualities;
    }
}
