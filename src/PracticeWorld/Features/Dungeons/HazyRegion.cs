using PracticeWorld.Story;
using Region = HazyRegionConfig;

namespace PracticeWorld.Features;

/// <summary>
/// The hazy region. Once a day the hero can open it and finds five events, none of them from the day before. Each event gives its rewards once
/// per opening. If he opens it again on the same day, he finds the same events.
/// </summary>
sealed class HazyRegion : Feature
{
    internal const int Action = 25;
    const int Hen = 16, PartsOfAStory = 4, GivesHisOwn = 3, FirstGift = 9610;
    const byte Waits = 1, Goes = 2, Done = 3, Visited = 1;

    /// <summary>
    /// A row of Story/mist.txt: the hero's minimum level, experience in minutes of hunting, what a guest requires for each part of his story, and
    /// the rewards.
    /// </summary>
    sealed record Incident(int Id, int FromLevel, int Minutes, int[] Parts, string[] Leaves);

    static readonly Lazy<Dictionary<int, Incident>> deals = new(static () =>
        QuestCatalog.Rows("mist").Select(static cells => new Incident(Number(cells[0]),
        Number(cells[1]), Number(cells[2]), [.. Pieces(cells[3]).Select(Number)], Pieces(cells[4]))).ToDictionary(static one => one.Id));

    static int Number(string text) => Numbers.ReadOr<int>(text);
    static string[] Pieces(string cell) => cell.Trim().Split('|', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The hero's current opening. It lasts until he closes it or logs in on another day.</summary>
    sealed class DailyVisit
    {
        public DateTime Day;
        public bool Open;
        public int Energy;
        /// <summary>Ids of today's events in their order, and the state of each.</summary>
        public List<int> Dealt = [];
        public Dictionary<int, byte> States = [];
    }

    /// <summary>How many parts of his story each guest has told the hero.</summary>
    sealed class StoryProgress { public Dictionary<int, int> Parts = []; }

    static DailyVisit Of(Hero hero) => hero.Saved<DailyVisit>();
    static FuncConfigConfig? Tunable(string key) => ServerTables<FuncConfigConfig>.Get(key);
    static int Price => Number(Tunable("ImmortalDomainActivePoint")?.Numerical3 ?? "");
    static int Strength => Number(Tunable("ImmortalDomainStrength")?.Numerical1 ?? "");

    public override void OnLogin(Hero hero)
    {
        if (ClockChanges.IsNewDay(Of(hero).Day, Clocks.Device.Date)) Of(hero).Open = false;
        TellAll(hero);
    }

    /// <summary>A hero who is inside at midnight can finish. During a conversation with a guest he is not in an instance of his own.</summary>
    public override void OnNewDay(Hero hero) { if (hero.InstanceId == 0 && !World.Get<CustomScenes>().IsInside(hero)) OnLogin(hero); }

    static void TellAll(Hero hero)
    {
        TellGuests(hero);
        Tell(hero, Of(hero).Open ? Of(hero).Dealt : [], all: true);
    }

    static void Tell(Hero hero, IEnumerable<int> some, bool all = false) => hero.Send(new HA306_tagMCFairyDomainInfo
    {
        IsAll = (byte)(all ? 1 : 0), State = Of(hero).Open ? Visited : (byte)0, VisitCnt = (uint)DailyQuests.Done(hero, Action),
        Energy = (ushort)Of(hero).Energy,
        InfoList = [.. some.Select(id => new HA306_tagMCFairyDomainInfo.tagInfo { EventID = (ushort)id, EventState = Of(hero).States[id] })],
    });

    static void TellGuests(Hero hero) => hero.Send(new HA307_tagMCFairyAdventuresInfo
    {
        InfoList = [.. Of(hero).Dealt.Where(static id => KindOf(id) == Region.Adventure).Select(id => new HA307_tagMCFairyAdventuresInfo.tagInfo
        {
            EventID = (byte)id, Gear = (byte)NextPart(hero, id), Condition = (uint)Asked(hero, id),
        })],
    });

    static int KindOf(int id) => ServerTables<Region>.Get(id)?.incidentType ?? 0;
    static int NextPart(Hero hero, int guest) => Math.Min(PartsOfAStory, hero.Saved<StoryProgress>().Parts.GetValueOrDefault(guest) + 1);

    /// <summary>What the guest requires for the next part. Fighting power is given in percent of what heroes of that level usually have.</summary>
    static long Asked(Hero hero, int guest)
    {
        int part = deals.Value[guest].Parts.ElementAtOrDefault(NextPart(hero, guest) - 1);
        return ServerTables<Region>.Get(guest)!.ConditionType == Region.Strength ? HeroHealth.PowerAtLevel(hero.Level) * (long)part / 100 : part;
    }

    long Has(Hero hero, int kind) => kind switch
    {
        Region.Level => hero.Level,
        Region.Realm => Realms.Of(hero),
        Region.Strength => World.Get<HeroHealth>().AttributesOf(hero).Power,
        _ => ReikiRoots.Earned(hero),
    };

    void Answer(Hero hero, CA526_tagCMVisitFairyDomain wish)
    {
        if (wish.Type != 0) Close(hero);
        else if (Of(hero).Open) TellAll(hero);
        else if (WhyShut(hero) is not 0 and var reason) Notices.Send(hero, $"OpenHazyRegionError_{reason}");
        else Open(hero);
    }

    static int WhyShut(Hero hero) => Region.GetOpenError(Functions.IsOpen(hero, FuncIds.HazyRegion), DailyQuests.Done(hero, Action), DailyQuests.Allowed(hero, Action),
        DailyQuests.Left(hero), Price, hero.InstanceId != 0);

    void Open(Hero hero)
    {
        if (!World.Get<DailyQuests>().Spend(hero, Price)) return;
        bool again = !ClockChanges.IsNewDay(Of(hero).Day, Clocks.Device.Date);
        Deal(hero, again ? [.. Of(hero).Dealt] : [.. Today(hero.Level, hero.ID, Clocks.Device.Date)]);
        World.ReportActivity(hero, HeroActivity.WentIntoMist);
        TellAll(hero);
        Notices.Send(hero, "Mist_Opens");
    }

    /// <summary>Makes these events available to the hero.</summary>
    internal static void Deal(Hero hero, params List<int> incidents)
    {
        var opening = Of(hero);
        (opening.Day, opening.Open, opening.Energy) = (Clocks.Device.Date, true, Strength);
        (opening.Dealt, opening.States) = (incidents, incidents.ToDictionary(static id => id, static _ => Waits));
    }

    static void Close(Hero hero)
    {
        Of(hero).Open = false;
        TellAll(hero);
    }

    /// <summary>
    /// Today's events, chosen by hero id and date. The giant hen comes every second day for all players, so that they can form teams.
    /// </summary>
    internal static IEnumerable<int> Today(int level, uint hero, DateTime date)
    {
        int day = (int)(date - DateTime.UnixEpoch).TotalDays, n = day + (int)(hero % 10000), guest = n + n / 8 * 2;
        int One(int kind, int turn) => deals.Value.Values.Where(one => KindOf(one.Id) == kind && level >= one.FromLevel)
            .Select(static one => one.Id).Order().ToArray() is { Length: > 0 } some
            ? some[turn % some.Length] : 0;
        int[] today = [One(Region.Adventure, guest), One(Region.Precious, n + n / 7), One(Region.Grass, n + n / 6 * 2),
            One(Region.DemonKing, n + n / 5),
            day % 2 == 0 ? Hen : One(Region.Adventure, guest + 2)];
        return today.Where(static id => id > 0).Distinct();
    }

    internal static bool IsWaiting(Hero hero, int id) => Of(hero) is { Open: true } opening && opening.States.GetValueOrDefault(id, Done) != Done;

    /// <summary>Id of the hero's event in this dungeon; 0 if there is none.</summary>
    internal static int At(Hero hero, int map, int line) =>
        Of(hero).Dealt.Find(id => ServerTables<Region>.Get(id) is { dungeonId: > 0 } row && row.dungeonId == map && row.lineId == line
            && IsWaiting(hero, id));

    /// <summary>The hero has started a conversation with a guest.</summary>
    internal static void Begins(Hero hero, int id)
    {
        if (!IsWaiting(hero, id)) return;
        Of(hero).States[id] = Goes;
        Tell(hero, [id]);
    }

    /// <summary>Experience for an event that is not completed yet; otherwise 0.</summary>
    internal static uint Teaches(Hero hero, int id)
    {
        const int huntedInAMinute = 6;
        return IsWaiting(hero, id) ? (uint)(deals.Value[id].Minutes * huntedInAMinute * (ServerTables<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0)) : 0;
    }

    /// <summary>Completes an event and returns its rewards; none if it was already completed.</summary>
    internal IEnumerable<Gift> Finish(Hero hero, int id)
    {
        if (!IsWaiting(hero, id)) return [];
        var opening = Of(hero);
        opening.States[id] = Done;
        opening.Energy = Math.Max(0, opening.Energy - ServerTables<Region>.Get(id)!.energy);
        Gift[] left = [.. Left(hero, id), .. KindOf(id) == Region.Adventure ? Hears(hero, id) : []];
        Tell(hero, [id]);
        return left;
    }

    static IEnumerable<Gift> Left(Hero hero, int id)
    {
        foreach (var piece in deals.Value[id].Leaves)
            if (piece.Split('_') is [var item, var count]) yield return new(Number(item), Number(count));
            else foreach (var (thing, many) in Loot.Roll(hero, 2, 0, hero.MapID)) yield return new(thing, many);
    }

    /// <summary>Continues the guest's story if the hero meets his requirement. With the third part the guest gives him an item of his own.</summary>
    Gift[] Hears(Hero hero, int guest)
    {
        int next = NextPart(hero, guest);
        if (Region.ChooseStoryPart(next, Has(hero, ServerTables<Region>.Get(guest)!.ConditionType), Asked(hero, guest)) == 0) return [];
        bool first = hero.Saved<StoryProgress>().Parts.GetValueOrDefault(guest) < next;
        hero.Saved<StoryProgress>().Parts[guest] = next;
        TellGuests(hero);
        return first && next == GivesHisOwn ? [new(FirstGift + guest)] : [];
    }
}
