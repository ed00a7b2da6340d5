using System.Text.Json.Serialization;
using Rivers = CrossServerBossModel;

namespace PracticeWorld.Features;

// Chests and elite monsters that reappear every full hour. A chest can be opened by one player only.
sealed partial class CrossServerBosses
{
    const int ElitesPerKind = 3;
    /// <summary>Maximum distance to a chest that the hero opens, in server cells.</summary>
    const float Reach = 12;
    /// <summary>A small chest gives one of its rare items with a chance of 1 in 4, an elite monster 1 in 6.</summary>
    const int SmallChestOdds = 4, EliteOdds = 6;

    static readonly (int X, int Y)[] bigChestPositions = [(56, 52), (190, 62), (160, 52), (96, 182)];
    static readonly (int X, int Y)[] smallChestPositions = [(54, 74), (92, 86), (154, 92), (192, 92), (144, 184), (132, 200)];
    static readonly (int X, int Y)[] elitePositions = [(106, 158), (134, 158), (120, 162), (100, 168), (140, 168), (120, 144)];

    /// <summary>State of the current hour: the chests that were opened, and how many elite monsters of each kind were killed.</summary>
    sealed class HourlyMonsters
    {
        public DateTime Hour;
        [JsonPropertyName("Empty")] public HashSet<int> OpenedChests = [];
        [JsonPropertyName("Gone")] public Dictionary<int, int> KilledElites = [];
    }

    static DateTime Hour => Clocks.Now.Date.AddHours(Clocks.Now.Hour);
    static int SecondsToNextHour => (int)Math.Ceiling((Hour.AddHours(1) - Clocks.Now).TotalSeconds);

    HourlyMonsters CurrentHour
    {
        get
        {
            var hourly = World.Saved<HourlyMonsters>();
            if (hourly.Hour == Hour) return hourly;
            hourly.Hour = Hour;
            hourly.OpenedChests.Clear();
            hourly.KilledElites.Clear();
            return hourly;
        }
    }

    static int GetChestKind(int index) => GetNpcIds(index < bigChestPositions.Length ? Rivers.BigBox : Rivers.SmallBox).First();
    IEnumerable<(int Kind, Place At, int Index)> ClosedChests =>
        bigChestPositions.Concat(smallChestPositions).Select(static (at, i) => (GetChestKind(i), PlaceAt(at), i))
            .Where(one => !CurrentHour.OpenedChests.Contains(one.i));

    /// <summary>The chests that are still closed, for heroes on this map.</summary>
    public override IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero) =>
        IsIn(hero) ? ClosedChests.Select(static one => (one.Kind, one.At)) : [];

    /// <summary>Big chests have a daily limit for each hero.</summary>
    internal bool CanOpen(Hero hero, int kind)
    {
        bool canOpen = kind != GetNpcIds(Rivers.BigBox).First()
            || hero.SavedToday<DailyKills>().Opened.GetValueOrDefault(kind) < Numbers.ReadOr<int>(
                GetSetting("DogzBoxLimit", static row => row.Numerical1));
        if (!canOpen) Notices.Send(hero, "TwoRivers_Enough");
        return canOpen;
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity != HeroActivity.Gathered || !IsIn(hero) || ServerTables<CrossServerBossConfig>.Get(targetId) is null) return;
        var chest = ClosedChests.Where(one => one.Kind == targetId && one.At.DistanceTo(Place.Of(hero)) <= Reach)
            .OrderBy(one => one.At.DistanceTo(Place.Of(hero))).Take(1).ToArray();
        if (chest.Length == 0) { Notices.Send(hero, "TwoRivers_Late"); return; }
        CurrentHour.OpenedChests.Add(chest[0].Index);
        var opened = hero.SavedToday<DailyKills>().Opened;
        opened[targetId] = opened.GetValueOrDefault(targetId) + 1;
        SendOpenedChests(hero);
        int item = RollChestItem(hero, targetId);
        World.Get<Mail>().GiveOrMail(hero, item);
        hero.Send(new HA718_tagMCCollectAwardItemInfo { CollectNPCID = (uint)targetId, AwardItemList = [new() { ItemID = (uint)item, Count = 1 }] });
        foreach (var one in World.HeroesOn(PlaceAt(default)).ToArray()) World.Get<Gatherings>().UpdateFor(one);
        SendCountsLeft();
    }

    static int RollChestItem(Hero hero, int kind)
    {
        var items = GetRareItems(hero, kind);
        return kind == GetNpcIds(Rivers.BigBox).First() || Chance.Int(0, SmallChestOdds) == 0 ? items[Chance.Int(0, items.Length)]
            : Loot.GetPotion(hero);
    }

    /// <summary>Adds the elite monsters that are missing. Killed ones come back with the next hour.</summary>
    void SpawnElites()
    {
        var living = World.Get<Monsters>().GetLivingIn(SharedInstanceId).ToLookup(static one => one.Kind);
        foreach (var (kind, kindIndex) in GetNpcIds(Rivers.Elite).Select(static (kind, i) => (kind, i)))
            for (int i = living[kind].Count(); i < ElitesPerKind - CurrentHour.KilledElites.GetValueOrDefault(kind); i++)
                World.Get<Monsters>().Spawn(kind, PlaceAt(elitePositions[(kindIndex * ElitesPerKind + i) % elitePositions.Length]));
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (!IsIn(hero) || !GetNpcIds(Rivers.Elite).Contains(npc)) return;
        CurrentHour.KilledElites[npc] = CurrentHour.KilledElites.GetValueOrDefault(npc) + 1;
        if (Chance.Int(0, EliteOdds) == 0 && GetRareItems(hero, npc) is { Length: > 0 } items)
            World.Get<Mail>().GiveOrMail(hero, items[Chance.Int(0, items.Length)]);
        SendCountsLeft();
    }

    DateTime lastSentHour = Hour;

    public override void OnUpdate(double seconds)
    {
        Npcs.Move(seconds);
        if (lastSentHour == Hour) return;
        lastSentHour = Hour;
        if (isOpen) SpawnElites();
        foreach (var hero in World.Heroes.ToArray())
        {
            SendRefreshTimes(hero);
            if (IsIn(hero)) World.Get<Gatherings>().UpdateFor(hero);
        }
    }

    static void SendRefreshTimes(Hero hero) => hero.Send(new HA904_tagGCDogzNPCRefreshTime
    {
        InfoList = [.. GetNpcIds(Rivers.BigBox).Concat(GetNpcIds(Rivers.Elite))
            .Select(static kind => new HA904_tagGCDogzNPCRefreshTime.tagDogzTimeInfoObj { NPCID = (uint)kind,
            RefreshSecond = (uint)SecondsToNextHour })],
    });

    static void SendOpenedChests(Hero hero) => hero.Send(new HA326_tagMCNPCIDCollectionCntInfo
    {
        NPCCollCntList = [.. GetNpcIds(Rivers.BigBox).Concat(GetNpcIds(Rivers.SmallBox))
            .Select(kind => new HA326_tagMCNPCIDCollectionCntInfo.tagNPCCollCnt
        {
            NPCID = (uint)kind, CollectionCnt = (byte)Math.Min(byte.MaxValue, hero.SavedToday<DailyKills>().Opened.GetValueOrDefault(kind)),
        })],
    });

    void Answer(Hero hero, CA227_tagCMQueryNPCCntInfo request)
    {
        if (request.MapID == MapIds.CrossServerBoss) SendCountsLeft(hero, RecordReading.TryParse(request.NPCIDList)?.ToObject<int[]>() ?? []);
    }

    /// <summary>
    /// Informs all players after one was taken. If the client hasn't asked, it takes every kind that is missing in the record for gone.
    /// </summary>
    void SendCountsLeft()
    {
        int[] kinds = [.. GetNpcIds(Rivers.BigBox), .. GetNpcIds(Rivers.SmallBox), .. GetNpcIds(Rivers.Elite)];
        foreach (var hero in World.OnlineHeroes) SendCountsLeft(hero, kinds);
    }

    void SendCountsLeft(Hero hero, IEnumerable<int> kinds) => hero.Send(new HA714_tagMCNPCCntList
    {
        MapID = MapIds.CrossServerBoss,
        NPCInfoList = [.. kinds.Select(kind => new HA714_tagMCNPCCntList.tagMCNPCCntInfo { NPCID = (uint)kind, Cnt = (uint)CountRemaining(kind) })],
    });

    int CountRemaining(int kind) => GetNpcIds(Rivers.Elite).Contains(kind)
        ? Math.Max(0, ElitesPerKind - CurrentHour.KilledElites.GetValueOrDefault(kind))
        : ClosedChests.Count(one => one.Kind == kind);
}
