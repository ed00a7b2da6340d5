using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The fairy league. Sixteen guilds play in four groups, each against two others on a league evening. The winner of a group moves up, the last
/// guild moves down, and the winner of the best group is the champion. Guilds of players start in the lowest places.
/// </summary>
sealed partial class FairyLeague : Feature
{
    internal const int GuildCount = 16, GuildsPerGroup = 4, BestGroup = 5;
    const byte LeagueListQuery = 100;

    /// <summary>A match of two guilds. An id is 0 if there is no opponent.</summary>
    internal sealed class GuildMatch
    {
        public int Turn, Group;
        public uint One, Other, Winner;
        public string OneName = "", OtherName = "";

        internal bool Has(uint guild) => One == guild || Other == guild;
        internal uint Loser => Winner == One ? Other : One;
    }

    internal sealed class LeagueData
    {
        /// <summary>Guild ids by place.</summary>
        public List<uint> Order = [];
        /// <summary>The evening to which the matches belong, and whether its prizes were given.</summary>
        public DateTime Day;
        public bool Settled = true;
        public int WorldLevel;
        public List<GuildMatch> Pairs = [];
        /// <summary>The guild for which each hero fights that evening.</summary>
        public Dictionary<uint, uint> Joined = [];
        /// <summary>Heroes who get a smaller gift the next day, with the place of their guild.</summary>
        public Dictionary<uint, int> Owed = [];

        public uint Champion, Leader;
        public string ChampionName = "";
        /// <summary>How often the champion has won in a row, and the winning-streak gifts that the leader has not given away yet.</summary>
        public int Run;
        public List<int> Gifts = [];
    }

    readonly Lazy<FairyLeagueCalendar> calendar =
        new(static () => new(ServerTables<DungeonStateTimeConfig>.All, ServerTables<DungeonSpecialStateTimeConfig>.All));
    readonly Lazy<FairyLeagueRules> rules = new(static () => new(ServerTables<FuncConfigConfig>.Get, ServerTables<FairyLeagueRankAwardConfig>.All));
    double nextUpdate;

    internal FairyLeagueRules Rules => rules.Value;
    internal LeagueData League => World.Saved<LeagueData>();
    static DateTime Now => Clocks.Device;
    Guilds GuildFeature => World.Get<Guilds>();

    /// <summary>Today's two rounds, or null if there is no league evening today.</summary>
    FairyLeagueWeekTime.Ring? Today => calendar.Value.Current(new ServerAge(Now, (Now.Date - World.Accounts.Opened.Date).Days))
        ?.rings.Find(static ring => ring.dayOfWeek == FairyLeagueWeekTime.ToWeekday(Now.DayOfWeek));

    /// <summary>The current stage, its round, and when it ends.</summary>
    internal (FairyLeagueStage Stage, int Turn, DateTime Ends) CurrentStage
    {
        get
        {
            if (Today is not { } today || !today.TryGetSession(Now, out var turn) || !turn.TryGetStage(Now, out var stage)) return default;
            return (stage.stage, turn.session, Now.Date.AddHours(stage.endHour).AddMinutes(stage.endMinute));
        }
    }

    /// <summary>
    /// Updates the evening: draws the rounds that have begun and decides matches that no player joined. The end depends on the calendar alone, so
    /// prizes come on time even if nobody was online.
    /// </summary>
    internal LeagueData UpdateEvening()
    {
        var (book, present) = (League, CurrentStage);
        if (!book.Settled && (book.Day != Now.Date || Today?.IsOver(Now) != false)) Finish(book);
        if (present.Stage == FairyLeagueStage.Prepare) return book;
        if (book.Day != Now.Date) DrawFirstRound(book);
        if (present.Turn == 1 && !book.Pairs.Exists(static one => one.Turn == 1)) DrawSecondRound(book);
        if (present.Stage == FairyLeagueStage.Over) DecideMatches(book, present.Turn, waits: true);
        if (present is { Turn: 1, Stage: FairyLeagueStage.Over } && !book.Settled) EndEvening(book);
        return book;
    }

    void Finish(LeagueData book)
    {
        DecideMatches(book, 0);
        if (!book.Pairs.Exists(static one => one.Turn == 1)) DrawSecondRound(book);
        DecideMatches(book, 1);
        EndEvening(book);
    }

    internal string GetName(uint guild) =>
        Array.Find(npcGuilds, one => one.Id == guild)?.Name ?? GuildFeature.All.FirstOrDefault(house => house.Id == guild)?.Name ?? "";
    /// <summary>True if the guild was dissolved after the draw.</summary>
    internal bool IsDissolved(uint guild) => GetName(guild) == "";
    internal int GetRank(uint guild) => League.Order.IndexOf(guild) + 1;

    /// <summary>Adds players' guilds that are large enough. For each of them a simulated guild drops out.</summary>
    void Gather(LeagueData book)
    {
        uint[] grown = [.. GuildFeature.All.Where(static house => house.Level >= ServerTables.Number("FamilyMatchSet"))
            .Select(static house => house.Id)];
        book.Order.RemoveAll(guild => Array.Find(npcGuilds, one => one.Id == guild) is null && !grown.Contains(guild));
        foreach (var one in npcGuilds) if (book.Order.Count < GuildCount && !book.Order.Contains(one.Id)) book.Order.Add(one.Id);
        foreach (uint guild in grown.Except(book.Order).ToArray())
        {
            if (book.Order.Count >= GuildCount) book.Order.Remove(book.Order.FindLast(one => Array.Exists(npcGuilds, other => other.Id == one)));
            book.Order.Add(guild);
        }
    }

    /// <summary>Draws the first round. Guilds with players online meet each other if possible.</summary>
    void DrawFirstRound(LeagueData book)
    {
        Gather(book);
        (book.Day, book.Settled, book.WorldLevel) = (Now.Date, false, World.Get<WorldLevel>().Level);
        book.Pairs.Clear();
        book.Joined.Clear();
        for (int i = 0; i < GuildCount / GuildsPerGroup; i++)
        {
            uint[] four = [.. book.Order.Skip(i * GuildsPerGroup).Take(GuildsPerGroup).OrderByDescending(HasHeroes)
                .ThenBy(static _ => Chance.Int(0, 1000))];
            book.Pairs.Add(CreateMatch(0, BestGroup - i, four[0], four[1]));
            book.Pairs.Add(CreateMatch(0, BestGroup - i, four[2], four[3]));
        }
        foreach (var hero in World.OnlineHeroes) SendState(hero);
    }

    bool HasHeroes(uint guild) =>
        GuildFeature.All.FirstOrDefault(house => house.Id == guild) is { } house && GuildFeature.GetOnlineMembers(house).Any();

    GuildMatch CreateMatch(int turn, int group, uint one, uint other) =>
        new() { Turn = turn, Group = group, One = one, Other = other, OneName = GetName(one), OtherName = GetName(other) };

    void DrawSecondRound(LeagueData book)
    {
        DecideMatches(book, 0);
        foreach (var group in book.Pairs.Where(static one => one.Turn == 0).GroupBy(static one => one.Group).ToArray())
            if (group.ToArray() is [var first, var second])
                book.Pairs.AddRange([CreateMatch(1, group.Key, first.Winner, second.Winner), CreateMatch(1, group.Key, first.Loser, second.Loser)]);
    }

    /// <summary>Decides matches that no player joined. The better guild usually wins.</summary>
    /// <param name="waits">
    /// True while a match that is being fought may still end by itself. Later it is decided anyway, because the device may have been asleep.
    /// </param>
    void DecideMatches(LeagueData book, int turn, bool waits = false)
    {
        const int favourite = 65;
        foreach (var pair in book.Pairs.Where(one => one.Turn == turn && one.Winner == 0 && !(waits && World.Get<FairyLeagueField>().IsFought(one))))
        {
            bool first = book.Order.IndexOf(pair.One) < book.Order.IndexOf(pair.Other) == Chance.Int(0, 100) < favourite;
            pair.Winner = IsDissolved(pair.Other) || first && !IsDissolved(pair.One) ? pair.One : pair.Other;
        }
    }

    internal void SetWinner(GuildMatch pair, uint guild)
    {
        if (pair.Winner == 0) pair.Winner = guild;
        SendMatches();
    }

    internal GuildMatch? FindMatch(uint guild, int turn) => guild == 0 ? null : League.Pairs.Find(one => one.Turn == turn && one.Has(guild));

    public override void OnUpdate(double seconds)
    {
        if (Clocks.ExactReal < nextUpdate) return;
        nextUpdate = Clocks.ExactReal + 1;
        if (World.Accounts.Heroes.Any()) UpdateEvening();
    }

    public override void OnLogin(Hero hero)
    {
        SendState(hero);
        SendDailyReward(hero);
        GiveAbsentGift(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    internal void SendState(Hero hero)
    {
        hero.Send(new HAC01_tagGCFamilyWarInfo { WorldLV = (ushort)League.WorldLevel });
        hero.Send(new HA40B_tagGCPlayerJoinFamilyWarInfo { JoinFamilyID = League.Day == Now.Date ? League.Joined.GetValueOrDefault(hero.ID) : 0 });
    }

    void Answer(Hero hero, CA001_tagViewUniversalGameRec request)
    {
        if (request.ViewType == FairyLeagueModel.FAIRY_LEAGUE_BATTLE) hero.Send(CreateMatchList(UpdateEvening()));
        else if (request.ViewType == KingFairyModel.KING_FAIRY_INFO) SendChampion(hero);
    }

    internal void SendMatches() { foreach (var hero in World.OnlineHeroes) hero.Send(CreateMatchList(League)); }

    HA003_tagUniversalGameRecInfo CreateMatchList(LeagueData book) => new()
    {
        Type = FairyLeagueModel.FAIRY_LEAGUE_BATTLE,
        UniversalGameRec = [.. book.Pairs.Select(one => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec
        {
            StrValue1 = one.OneName, StrValue2 = one.OtherName,
            StrValue3 = $"[{string.Join(',', ((uint[])[one.One, one.Other]).Where(IsDissolved))}]", Value1 = (uint)one.Group,
            Value2 = (uint)one.Turn + 1,
            Value3 = one.One, Value4 = one.Other, Value5 = one.Winner,
        })],
    };

    /// <summary>Sends the guilds that would take part if the draw were now.</summary>
    void Answer(Hero hero, CA412_tagCGPySearchFamily request)
    {
        if (request.IsSearching != LeagueListQuery) return;
        if (CurrentStage.Stage == FairyLeagueStage.Prepare) Gather(League);
        hero.Send(new HA408_tagGCPyAllFamilyView
        {
            IsSearching = LeagueListQuery, TotalCount = (uint)League.Order.Count,
            Family = [.. League.Order.Take(request.MaxCount).Select((guild, i) => new HA408_tagGCPyAllFamilyView.tagGCPyFamilyView
            {
                FamilyIndex = (ushort)i, FamilyID = guild, FamilyName = GetName(guild), LeaderName = GetCaptain(guild)?.Name
                ?? "", WarRank = (byte)(i + 1),
            })],
        });
    }
}
