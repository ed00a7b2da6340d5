using System.Text.Json.Serialization;
using PracticeWorld.Story;
using Region = HazyRegionConfig;

namespace PracticeWorld.Features;

/// <summary>
/// The hazy region. Once a day the hero can open it and finds five incidents, none of them from the day before. Each gives its rewards
/// once per opening. If he opens it again on the same day, he finds the same ones.
/// </summary>
sealed class HazyRegion : Feature
{
    internal const int DailyActivityId = 25;
    const int GiantHenIncident = 16, StoryParts = 4, GiftPart = 3, GuestGiftItemBase = 9610;
    const byte Available = 1, InProgress = 2, Done = 3, Visited = 1;

    /// <summary>
    /// A row of Story/mist.txt: the hero's minimum level, experience in minutes of hunting, what a guest requires for each part of his story, and
    /// the rewards.
    /// </summary>
    sealed record Incident(int Id, int MinLevel, int ExpMinutes, int[] Requirements, string[] Rewards);

    static readonly Lazy<Dictionary<int, Incident>> incidents = new(static () =>
        QuestCatalog.ReadRows("mist").Select(static cells => new Incident(ParseInt(cells[0]),
        ParseInt(cells[1]), ParseInt(cells[2]), [.. SplitCell(cells[3]).Select(ParseInt)], SplitCell(cells[4]))).ToDictionary(static one => one.Id));

    static int ParseInt(string text) => Numbers.ReadOr<int>(text);
    static string[] SplitCell(string cell) => cell.Trim().Split('|', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The hero's current opening. It lasts until he closes it or logs in on another day.</summary>
    sealed class DailyVisit
    {
        public DateTime Day;
        public bool Open;
        public int Energy;
        /// <summary>Ids of today's incidents in their order.</summary>
        [JsonPropertyName("Dealt")] public List<int> IncidentIds = [];
        /// <summary>State of each of today's incidents, by id.</summary>
        public Dictionary<int, byte> States = [];
        /// <summary>The meadow in which the hero has gathered plants but which isn't completed; 0 if there is none.</summary>
        public int BegunMeadow;
    }

    /// <summary>How many parts of his story each guest has told the hero.</summary>
    sealed class StoryProgress { public Dictionary<int, int> Parts = []; }

    static DailyVisit GetVisit(Hero hero) => hero.Saved<DailyVisit>();
    static FuncConfigConfig? GetSetting(string key) => ServerTables<FuncConfigConfig>.Get(key);
    static int Price => ParseInt(GetSetting("ImmortalDomainActivePoint")?.Numerical3 ?? "");
    static int StartEnergy => ParseInt(GetSetting("ImmortalDomainStrength")?.Numerical1 ?? "");

    public override void OnLogin(Hero hero)
    {
        bool isNewDay = ClockChanges.IsNewDay(GetVisit(hero).Day, Clocks.Now.Date);
        // The game was closed while the hero was gathering. If he could continue, he would find all plants again. On a new day the region closes
        // even if he is still in the meadow.
        if (GetVisit(hero).BegunMeadow is > 0 and var meadow && (isNewDay || !World.Get<CustomScenes>().IsInside(hero))) FinishByMail(hero, meadow);
        if (isNewDay) GetVisit(hero).Open = false;
        SendAll(hero);
    }

    /// <summary>A hero who is inside at midnight can finish. During a conversation with a guest he is not in an instance of his own.</summary>
    public override void OnNewDay(Hero hero) { if (hero.InstanceId == 0 && !World.Get<CustomScenes>().IsInside(hero)) OnLogin(hero); }

    static void SendAll(Hero hero)
    {
        SendGuests(hero);
        SendIncidents(hero, GetVisit(hero).Open ? GetVisit(hero).IncidentIds : [], isFullList: true);
    }

    static void SendIncidents(Hero hero, IEnumerable<int> incidentIds, bool isFullList = false) => hero.Send(new HA306_tagMCFairyDomainInfo
    {
        IsAll = (byte)(isFullList ? 1 : 0), State = GetVisit(hero).Open
            ? Visited : (byte)0, VisitCnt = (uint)DailyQuests.GetDoneCount(hero, DailyActivityId),
        Energy = (ushort)GetVisit(hero).Energy,
        InfoList = [.. incidentIds.Select(id =>
        new HA306_tagMCFairyDomainInfo.tagInfo { EventID = (ushort)id, EventState = GetVisit(hero).States[id] })],
    });

    static void SendGuests(Hero hero) => hero.Send(new HA307_tagMCFairyAdventuresInfo
    {
        InfoList = [.. GetVisit(hero).IncidentIds.Where(static id => GetIncidentType(id) == Region.Adventure)
            .Select(id => new HA307_tagMCFairyAdventuresInfo.tagInfo
        {
            EventID = (byte)id, Gear = (byte)GetNextPart(hero, id), Condition = (uint)GetRequirement(hero, id),
        })],
    });

    static int GetIncidentType(int id) => ServerTables<Region>.Get(id)?.incidentType ?? 0;
    static int GetNextPart(Hero hero, int guest) => Math.Min(StoryParts, hero.Saved<StoryProgress>().Parts.GetValueOrDefault(guest) + 1);

    /// <summary>The value that the hero needs for a guest's next part. Fighting power is given in percent of the usual power at his level.</summary>
    static long GetRequirement(Hero hero, int guest)
    {
        int part = incidents.Value[guest].Requirements.ElementAtOrDefault(GetNextPart(hero, guest) - 1);
        return ServerTables<Region>.Get(guest)!.ConditionType == Region.Strength ? HeroHealth.PowerAtLevel(hero.Level) * (long)part / 100 : part;
    }

    long GetConditionValue(Hero hero, int kind) => kind switch
    {
        Region.Level => hero.Level,
        Region.Realm => Realms.GetRealm(hero),
        Region.Strength => World.Get<HeroHealth>().GetAttributes(hero).Power,
        _ => ReikiRoots.GetTotalPoints(hero),
    };

    void Answer(Hero hero, CA526_tagCMVisitFairyDomain request)
    {
        if (request.Type != 0) Close(hero);
        else if (GetVisit(hero).Open) SendAll(hero);
        else if (GetClosedReason(hero) is not 0 and var reason) Notices.Send(hero, $"OpenHazyRegionError_{reason}");
        else Open(hero);
    }

    static int GetClosedReason(Hero hero) =>
        Region.GetOpenError(Functions.IsOpen(hero, FuncIds.HazyRegion), DailyQuests.GetDoneCount(hero, DailyActivityId),
        DailyQuests.GetMaxCount(hero, DailyActivityId),
        DailyQuests.GetPointsLeft(hero), Price, hero.InstanceId != 0);

    void Open(Hero hero)
    {
        if (!World.Get<DailyQuests>().TrySpend(hero, Price)) return;
        bool isSameDay = !ClockChanges.IsNewDay(GetVisit(hero).Day, Clocks.Now.Date);
        StartIncidents(hero, isSameDay ? [.. GetVisit(hero).IncidentIds] : [.. ChooseIncidents(hero.Level, hero.ID, Clocks.Now.Date)]);
        World.ReportActivity(hero, HeroActivity.OpenedHazyRegion);
        SendAll(hero);
        Notices.Send(hero, "Mist_Opens");
    }

    /// <summary>Makes these incidents available to the hero.</summary>
    internal static void StartIncidents(Hero hero, params List<int> incidents)
    {
        var opening = GetVisit(hero);
        (opening.Day, opening.Open, opening.Energy) = (Clocks.Now.Date, true, StartEnergy);
        (opening.IncidentIds, opening.States) = (incidents, incidents.ToDictionary(static id => id, static _ => Available));
    }

    static void Close(Hero hero)
    {
        GetVisit(hero).Open = false;
        SendAll(hero);
    }

    /// <summary>
    /// Today's incidents, chosen by hero id and date. The giant hen comes every second day for all players, so that they can form teams.
    /// </summary>
    internal static IEnumerable<int> ChooseIncidents(int level, uint hero, DateTime date)
    {
        int day = (int)(date - DateTime.UnixEpoch).TotalDays, n = day + (int)(hero % 10000), guest = n + n / 8 * 2;
        int ChooseIncident(int kind, int turn) => incidents.Value.Values.Where(one => GetIncidentType(one.Id) == kind && level >= one.MinLevel)
            .Select(static one => one.Id).Order().ToArray() is { Length: > 0 } choices
            ? choices[turn % choices.Length] : 0;
        int[] today = [ChooseIncident(Region.Adventure, guest), ChooseIncident(Region.Precious, n + n / 7),
            ChooseIncident(Region.Grass, n + n / 6 * 2), ChooseIncident(Region.DemonKing, n + n / 5),
            day % 2 == 0 ? GiantHenIncident : ChooseIncident(Region.Adventure, guest + 2)];
        return today.Where(static id => id > 0).Distinct();
    }

    internal static bool IsAvailable(Hero hero, int id) =>
        GetVisit(hero) is { Open: true } opening && opening.States.GetValueOrDefault(id, Done) != Done;

    /// <summary>Id of the hero's incident in this dungeon; 0 if there is none.</summary>
    internal static int GetIncidentIn(Hero hero, int map, int line) =>
        GetVisit(hero).IncidentIds.Find(id => ServerTables<Region>.Get(id) is { dungeonId: > 0 } row && row.dungeonId == map && row.lineId == line
            && IsAvailable(hero, id));

    /// <summary>True for dungeons that are open only during their event.</summary>
    internal static bool HasEventsIn(int map) => ServerTables<Region>.All.Any(row => row.dungeonId == map);

    /// <summary>The hero has started a conversation with a guest.</summary>
    internal static void StartConversation(Hero hero, int id)
    {
        if (!IsAvailable(hero, id)) return;
        GetVisit(hero).States[id] = InProgress;
        SendIncidents(hero, [id]);
    }

    /// <summary>Experience for an incident that is not completed yet; otherwise 0.</summary>
    internal static uint GetExp(Hero hero, int id)
    {
        const int monstersPerMinute = 6;
        return IsAvailable(hero, id)
            ? (uint)(incidents.Value[id].ExpMinutes * monstersPerMinute * (ServerTables<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0)) : 0;
    }

    internal static void BeginMeadow(Hero hero, int id) => GetVisit(hero).BegunMeadow = id;

    /// <summary>Completes an incident in which the hero can't continue. He gets its experience at once and its rewards by mail.</summary>
    internal void FinishByMail(Hero hero, int id)
    {
        World.Get<Experience>().AddExp(hero, GetExp(hero, id));
        World.Get<Mail>().MailLeftItems(hero, [.. Finish(hero, id)]);
    }

    /// <summary>Completes an incident and returns its rewards; none if it was already completed.</summary>
    internal IEnumerable<Gift> Finish(Hero hero, int id)
    {
        var opening = GetVisit(hero);
        opening.BegunMeadow = 0;
        if (!IsAvailable(hero, id)) return [];
        opening.States[id] = Done;
        opening.Energy = Math.Max(0, opening.Energy - ServerTables<Region>.Get(id)!.energy);
        Gift[] rewards = [.. RollRewards(hero, id), .. GetIncidentType(id) == Region.Adventure ? ContinueStory(hero, id) : []];
        SendIncidents(hero, [id]);
        return rewards;
    }

    static IEnumerable<Gift> RollRewards(Hero hero, int id)
    {
        foreach (var reward in incidents.Value[id].Rewards)
            if (reward.Split('_') is [var item, var count]) yield return new(ParseInt(item), ParseInt(count));
            else foreach (var (lootItem, lootCount) in Loot.Roll(hero, 2, 0, hero.MapID)) yield return new(lootItem, lootCount);
    }

    /// <summary>Continues the guest's story if the hero meets his requirement. With the third part the guest gives him an item of his own.</summary>
    Gift[] ContinueStory(Hero hero, int guest)
    {
        int next = GetNextPart(hero, guest);
        if (Region.ChooseStoryPart(next, GetConditionValue(hero, ServerTables<Region>.Get(guest)!.ConditionType), GetRequirement(hero, guest)) == 0)
            return [];
        bool isNewPart = hero.Saved<StoryProgress>().Parts.GetValueOrDefault(guest) < next;
        hero.Saved<StoryProgress>().Parts[guest] = next;
        SendGuests(hero);
        return isNewPart && next == GiftPart ? [new(GuestGiftItemBase + guest)] : [];
    }
}
