using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The fairy league. Sixteen guilds play in four groups, each against two others on a league evening. The winner of a group moves up, the last
/// guild moves down, and the winner of the best group is the champion. Guilds of players start in the lowest places.
/// </summary>
sealed partial class FairyLeague : Feature
{
    internal const int Guilds = 16, OfGroup = 4, BestGroup = 5;
    const byte AsksForLeague = 100;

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

    readonly Lazy<FairyLeagueCalendar> calendar = new(static () => new(ServerTables<DungeonStateTimeConfig>.All, ServerTables<DungeonSpecialStateTimeConfig>.All));
    readonly Lazy<FairyLeagueRules> rules = new(static () => new(ServerTables<FuncConfigConfig>.Get, ServerTables<FairyLeagueRankAwardConfig>.All));
    double looks;

    internal FairyLeagueRules Gives => rules.Value;
    internal LeagueData Kept => World.Saved<LeagueData>();
    static DateTime Now => Clocks.Device;
    Guilds Houses => World.Get<Guilds>();

    /// <summary>Today's two rounds, or null if there is no league evening today.</summary>
    FairyLeagueWeekTime.Ring? Today => calendar.Value.Current(new ServerAge(Now, (Now.Date - World.Accounts.Opened.Date).Days))
        ?.rings.Find(static ring => ring.dayOfWeek == FairyLeagueWeekTime.ToWeekday(Now.DayOfWeek));

    /// <summary>The current stage, its round, and when it ends.</summary>
    internal (FairyLeagueStage Stage, int Turn, DateTime Ends) Present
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
    internal LeagueData Evening()
    {
        var (book, present) = (Kept, Present);
        if (!book.Settled && (book.Day != Now.Date || Today?.IsOver(Now) != false)) Finish(book);
        if (present.Stage == FairyLeagueStage.Prepare) return book;
        if (book.Day != Now.Date) Draw(book);
        if (present.Turn == 1 && !book.Pairs.Exists(static one => one.Turn == 1)) DrawSecond(book);
        if (present.Stage == FairyLeagueStage.Over) Decide(book, present.Turn, waits: true);
        if (present is { Turn: 1, Stage: FairyLeagueStage.Over } && !book.Settled) Settle(book);
        return book;
    }

    void Finish(LeagueData book)
    {
        Decide(book, 0);
        if (!book.Pairs.Exists(static one => one.Turn == 1)) DrawSecond(book);
        Decide(book, 1);
        Settle(book);
    }

    internal string NameOf(uint guild) => Array.Find(visitors, one => one.Id == guild)?.Name ?? Houses.Houses.FirstOrDefault(house => house.Id == guild)?.Name ?? "";
    /// <summary>True if the guild was dissolved after the draw.</summary>
    internal bool IsGone(uint guild) => NameOf(guild) == "";
    internal int RankOf(uint guild) => Kept.Order.IndexOf(guild) + 1;

    /// <summary>Adds players' guilds that are large enough. For each of them a simulated guild drops out.</summary>
    void Gather(LeagueData book)
    {
        uint[] grown = [.. Houses.Houses.Where(static house => house.Level >= ServerTables.Number("FamilyMatchSet")).Select(static house => house.Id)];
        book.Order.RemoveAll(guild => Array.Find(visitors, one => one.Id == guild) is null && !grown.Contains(guild));
        foreach (var one in visitors) if (book.Order.Count < Guilds && !book.Order.Contains(one.Id)) book.Order.Add(one.Id);
        foreach (uint guild in grown.Except(book.Order).ToArray())
        {
            if (book.Order.Count >= Guilds) book.Order.Remove(book.Order.FindLast(one => Array.Exists(visitors, other => other.Id == one)));
            book.Order.Add(guild);
        }
    }

    /// <summary>Draws the first round. Guilds with players online meet each other if possible.</summary>
    void Draw(LeagueData book)
    {
        Gather(book);
        (book.Day, book.Settled, book.WorldLevel) = (Now.Date, false, World.Get<WorldLevel>().Level);
        book.Pairs.Clear();
        book.Joined.Clear();
        for (int i = 0; i < Guilds / OfGroup; i++)
        {
            uint[] four = [.. book.Order.Skip(i * OfGroup).Take(OfGroup).OrderByDescending(HasHeroes).ThenBy(static _ => Chance.Int(0, 1000))];
            book.Pairs.Add(Meet(0, BestGroup - i, four[0], four[1]));
            book.Pairs.Add(Meet(0, BestGroup - i, four[2], four[3]));
        }
        foreach (var hero in World.OnlineHeroes) Tell(hero);
    }

    bool HasHeroes(uint guild) => Houses.Houses.FirstOrDefault(house => house.Id == guild) is { } house && Houses.Here(house).Any();

    GuildMatch Meet(int turn, int group, uint one, uint other) =>
        new() { Turn = turn, Group = group, One = one, Other = other, OneName = NameOf(one), OtherName = NameOf(other) };

    void DrawSecond(LeagueData book)
    {
        Decide(book, 0);
        foreach (var group in book.Pairs.Where(static one => one.Turn == 0).GroupBy(static one => one.Group).ToArray())
            if (group.ToArray() is [var first, var second])
                book.Pairs.AddRange([Meet(1, group.Key, first.Winner, second.Winner), Meet(1, group.Key, first.Loser, second.Loser)]);
    }

    /// <summary>Decides matches that no player joined. The better guild usually wins.</summary>
    /// <param name="waits">
    /// True while a match that is being fought may still end by itself. Later it is decided anyway, because the device may have been asleep.
    /// </param>
    void Decide(LeagueData book, int turn, bool waits = false)
    {
        const int favourite = 65;
        foreach (var pair in book.Pairs.Where(one => one.Turn == turn && one.Winner == 0 && !(waits && World.Get<FairyLeagueField>().IsFought(one))))
        {
            bool first = book.Order.IndexOf(pair.One) < book.Order.IndexOf(pair.Other) == Chance.Int(0, 100) < favourite;
            pair.Winner = IsGone(pair.Other) || first && !IsGone(pair.One) ? pair.One : pair.Other;
        }
    }

    internal void Won(GuildMatch pair, uint guild)
    {
        if (pair.Winner == 0) pair.Winner = guild;
        TellPairs();
    }

    internal GuildMatch? PairOf(uint guild, int turn) => guild == 0 ? null : Kept.Pairs.Find(one => one.Turn == turn && one.Has(guild));

    public override void OnUpdate(double seconds)
    {
        if (Clocks.ExactReal < looks) return;
        looks = Clocks.ExactReal + 1;
        if (World.Accounts.Heroes.Any()) Evening();
    }

    public override void OnLogin(Hero hero)
    {
        Tell(hero);
        TellSalary(hero);
        GiveOwed(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    internal void Tell(Hero hero)
    {
        hero.Send(new HAC01_tagGCFamilyWarInfo { WorldLV = (ushort)Kept.WorldLevel });
        hero.Send(new HA40B_tagGCPlayerJoinFamilyWarInfo { JoinFamilyID = Kept.Day == Now.Date ? Kept.Joined.GetValueOrDefault(hero.ID) : 0 });
    }

    void Answer(Hero hero, CA001_tagViewUniversalGameRec ask)
    {
        if (ask.ViewType == FairyLeagueModel.FAIRY_LEAGUE_BATTLE) hero.Send(Told(Evening()));
        else if (ask.ViewType == KingFairyModel.KING_FAIRY_INFO) TellChampion(hero);
    }

    internal void TellPairs() { foreach (var hero in World.OnlineHeroes) hero.Send(Told(Kept)); }

    HA003_tagUniversalGameRecInfo Told(LeagueData book) => new()
    {
        Type = FairyLeagueModel.FAIRY_LEAGUE_BATTLE,
        UniversalGameRec = [.. book.Pairs.Select(one => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec
        {
            StrValue1 = one.OneName, StrValue2 = one.OtherName, StrValue3 = $"[{string.Join(',', ((uint[])[one.One, one.Other]).Where(IsGone))}]", Value1 = (uint)one.Group, Value2 = (uint)one.Turn + 1,
            Value3 = one.One, Value4 = one.Other, Value5 = one.Winner,
        })],
    };

    /// <summary>Sends the guilds that would take part if the draw were now.</summary>
    void Answer(Hero hero, CA412_tagCGPySearchFamily ask)
    {
        if (ask.IsSearching != AsksForLeague) return;
        if (Present.Stage == FairyLeagueStage.Prepare) Gather(Kept);
        hero.Send(new HA408_tagGCPyAllFamilyView
        {
            IsSearching = AsksForLeague, TotalCount = (uint)Kept.Order.Count,
            Family = [.. Kept.Order.Take(ask.MaxCount).Select((guild, i) => new HA408_tagGCPyAllFamilyView.tagGCPyFamilyView
            {
                FamilyIndex = (ushort)i, FamilyID = guild, FamilyName = NameOf(guild), LeaderName = CaptainOf(guild)?.Name ?? "", WarRank = (byte)(i + 1),
            })],
        });
    }
}
