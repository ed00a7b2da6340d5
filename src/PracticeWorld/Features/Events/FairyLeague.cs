using System.Text.Json.Serialization;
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
        public int Group;
        /// <summary>0 for the first round of the evening, 1 for the second and last one.</summary>
        [JsonPropertyName("Turn")] public int Round;
        public uint Winner;
        [JsonPropertyName("One")] public uint FirstGuild;
        [JsonPropertyName("Other")] public uint SecondGuild;
        [JsonPropertyName("OneName")] public string FirstName = "";
        [JsonPropertyName("OtherName")] public string SecondName = "";

        internal bool Has(uint guild) => FirstGuild == guild || SecondGuild == guild;
        internal uint Loser => Winner == FirstGuild ? SecondGuild : FirstGuild;
    }

    internal sealed class LeagueData
    {
        /// <summary>Guild ids by place.</summary>
        [JsonPropertyName("Order")] public List<uint> Ranking = [];
        /// <summary>The evening to which the matches belong.</summary>
        public DateTime Day;
        /// <summary>Whether the prizes of that evening were given.</summary>
        public bool Settled = true;
        public int WorldLevel;
        [JsonPropertyName("Pairs")] public List<GuildMatch> Matches = [];
        /// <summary>The guild for which each hero fights that evening.</summary>
        [JsonPropertyName("Joined")] public Dictionary<uint, uint> GuildByHero = [];
        /// <summary>Heroes who get a smaller gift the next day, with the place of their guild.</summary>
        [JsonPropertyName("Owed")] public Dictionary<uint, int> AbsentHeroes = [];

        public uint Champion, Leader;
        public string ChampionName = "";
        /// <summary>How often the champion has won in a row.</summary>
        [JsonPropertyName("Run")] public int WinStreak;
        /// <summary>The winning-streak gifts that the leader has not given away yet.</summary>
        public List<int> Gifts = [];
    }

    readonly Lazy<FairyLeagueCalendar> calendar =
        new(static () => new(ServerTables<DungeonStateTimeConfig>.All, ServerTables<DungeonSpecialStateTimeConfig>.All));
    readonly Lazy<FairyLeagueRules> rules = new(static () => new(ServerTables<FuncConfigConfig>.Get, ServerTables<FairyLeagueRankAwardConfig>.All));
    double nextUpdate;

    internal FairyLeagueRules Rules => rules.Value;
    internal LeagueData Data => World.Saved<LeagueData>();
    static DateTime Now => Clocks.Now;
    Guilds GuildFeature => World.Get<Guilds>();

    /// <summary>Today's two rounds, or null if there is no league evening today.</summary>
    FairyLeagueWeekTime.Ring? Today => calendar.Value.Current(new ServerAge(Now, (Now.Date - World.Accounts.Opened.Date).Days))
        ?.rings.Find(static ring => ring.dayOfWeek == FairyLeagueWeekTime.ToWeekday(Now.DayOfWeek));

    /// <summary>The current stage, its round, and when it ends.</summary>
    internal (FairyLeagueStage Stage, int Round, DateTime Ends) CurrentStage
    {
        get
        {
            if (Today is not { } today || !today.TryGetSession(Now, out var round) || !round.TryGetStage(Now, out var stage)) return default;
            return (stage.stage, round.session, Now.Date.AddHours(stage.endHour).AddMinutes(stage.endMinute));
        }
    }

    /// <summary>
    /// Updates the evening: draws the rounds that have begun and decides matches that no player joined. The end depends on the calendar alone, so
    /// prizes come on time even if nobody was online.
    /// </summary>
    internal LeagueData UpdateEvening()
    {
        var (league, current) = (Data, CurrentStage);
        if (!league.Settled && (league.Day != Now.Date || Today?.IsOver(Now) != false)) FinishEvening(league);
        if (current.Stage == FairyLeagueStage.Prepare) return league;
        if (league.Day != Now.Date) DrawFirstRound(league);
        if (current.Round == 1 && !league.Matches.Exists(static one => one.Round == 1)) DrawSecondRound(league);
        if (current.Stage == FairyLeagueStage.Over) DecideMatches(league, current.Round, waitForFights: true);
        if (current is { Round: 1, Stage: FairyLeagueStage.Over } && !league.Settled) EndEvening(league);
        return league;
    }

    void FinishEvening(LeagueData league)
    {
        DecideMatches(league, 0);
        if (!league.Matches.Exists(static one => one.Round == 1)) DrawSecondRound(league);
        DecideMatches(league, 1);
        EndEvening(league);
    }

    internal string GetName(uint guild) =>
        Array.Find(npcGuilds, one => one.Id == guild)?.Name ?? GuildFeature.All.FirstOrDefault(playerGuild => playerGuild.Id == guild)?.Name ?? "";
    /// <summary>True if the guild was dissolved after the draw.</summary>
    internal bool IsDissolved(uint guild) => GetName(guild) == "";
    internal int GetRank(uint guild) => Data.Ranking.IndexOf(guild) + 1;

    /// <summary>Adds players' guilds that are large enough. For each of them a simulated guild drops out.</summary>
    void UpdateParticipants(LeagueData league)
    {
        uint[] playerGuilds = [.. GuildFeature.All.Where(static playerGuild => playerGuild.Level >= ServerTables.Number("FamilyMatchSet"))
            .Select(static playerGuild => playerGuild.Id)];
        uint[] before = [.. league.Ranking];
        league.Ranking.RemoveAll(guild => Array.Find(npcGuilds, one => one.Id == guild) is null && !playerGuilds.Contains(guild));
        foreach (var one in npcGuilds) if (league.Ranking.Count < GuildCount && !league.Ranking.Contains(one.Id)) league.Ranking.Add(one.Id);
        foreach (uint guild in playerGuilds.Except(league.Ranking).ToArray())
        {
            if (league.Ranking.Count >= GuildCount)
                league.Ranking.Remove(league.Ranking.FindLast(one => Array.Exists(npcGuilds, other => other.Id == one)));
            league.Ranking.Add(guild);
        }
        if (!before.SequenceEqual(league.Ranking)) GuildFeature.OnRanksChanged();
    }

    /// <summary>Draws the first round. Guilds with players online meet each other if possible.</summary>
    void DrawFirstRound(LeagueData league)
    {
        UpdateParticipants(league);
        (league.Day, league.Settled, league.WorldLevel) = (Now.Date, false, World.Get<WorldLevel>().Level);
        league.Matches.Clear();
        league.GuildByHero.Clear();
        for (int i = 0; i < GuildCount / GuildsPerGroup; i++)
        {
            uint[] guilds = [.. league.Ranking.Skip(i * GuildsPerGroup).Take(GuildsPerGroup).OrderByDescending(HasHeroes)
                .ThenBy(static _ => Chance.Int(0, 1000))];
            league.Matches.Add(CreateMatch(0, BestGroup - i, guilds[0], guilds[1]));
            league.Matches.Add(CreateMatch(0, BestGroup - i, guilds[2], guilds[3]));
        }
        foreach (var hero in World.OnlineHeroes) SendState(hero);
    }

    bool HasHeroes(uint guild) =>
        GuildFeature.All.FirstOrDefault(playerGuild => playerGuild.Id == guild) is { } playerGuild
        && GuildFeature.GetOnlineMembers(playerGuild).Any();

    GuildMatch CreateMatch(int round, int group, uint firstGuild, uint secondGuild) =>
        new() { Round = round, Group = group, FirstGuild = firstGuild, SecondGuild = secondGuild, FirstName = GetName(firstGuild),
        SecondName = GetName(secondGuild) };

    void DrawSecondRound(LeagueData league)
    {
        DecideMatches(league, 0);
        foreach (var group in league.Matches.Where(static one => one.Round == 0).GroupBy(static one => one.Group).ToArray())
            if (group.ToArray() is [var first, var second])
                league.Matches.AddRange([CreateMatch(1, group.Key, first.Winner, second.Winner),
                    CreateMatch(1, group.Key, first.Loser, second.Loser)]);
    }

    /// <summary>Decides matches that no player joined. The better guild usually wins.</summary>
    /// <param name="waitForFights">
    /// True while a match that is being fought may still end by itself. Later it is decided anyway, because the device may have been asleep.
    /// </param>
    void DecideMatches(LeagueData league, int round, bool waitForFights = false)
    {
        const int betterGuildChance = 65;
        foreach (var match in league.Matches.Where(one => one.Round == round && one.Winner == 0
            && !(waitForFights && World.Get<FairyLeagueField>().IsRunning(one))))
        {
            bool isFirstWinner = league.Ranking.IndexOf(match.FirstGuild) < league.Ranking.IndexOf(match.SecondGuild) == Chance.Int(0,
                100) < betterGuildChance;
            match.Winner = IsDissolved(match.SecondGuild) || isFirstWinner && !IsDissolved(match.FirstGuild) ? match.FirstGuild : match.SecondGuild;
        }
    }

    internal void SetWinner(GuildMatch match, uint guild)
    {
        if (match.Winner == 0) match.Winner = guild;
        SendMatches();
    }

    internal GuildMatch? FindMatch(uint guild, int round) => guild == 0 ? null : Data.Matches.Find(one => one.Round == round && one.Has(guild));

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
        hero.Send(new HAC01_tagGCFamilyWarInfo { WorldLV = (ushort)Data.WorldLevel });
        hero.Send(new HA40B_tagGCPlayerJoinFamilyWarInfo { JoinFamilyID = Data.Day == Now.Date
            ? Data.GuildByHero.GetValueOrDefault(hero.ID) : 0 });
    }

    void Answer(Hero hero, CA001_tagViewUniversalGameRec request)
    {
        if (request.ViewType == FairyLeagueModel.FAIRY_LEAGUE_BATTLE) hero.Send(CreateMatchList(UpdateEvening()));
        else if (request.ViewType == KingFairyModel.KING_FAIRY_INFO) SendChampion(hero);
    }

    internal void SendMatches() { foreach (var hero in World.OnlineHeroes) hero.Send(CreateMatchList(Data)); }

    HA003_tagUniversalGameRecInfo CreateMatchList(LeagueData league) => new()
    {
        Type = FairyLeagueModel.FAIRY_LEAGUE_BATTLE,
        UniversalGameRec = [.. league.Matches.Select(one => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec
        {
            StrValue1 = one.FirstName, StrValue2 = one.SecondName,
            StrValue3 = $"[{string.Join(',', ((uint[])[one.FirstGuild, one.SecondGuild]).Where(IsDissolved))}]", Value1 = (uint)one.Group,
            Value2 = (uint)one.Round + 1,
            Value3 = one.FirstGuild, Value4 = one.SecondGuild, Value5 = one.Winner,
        })],
    };

    /// <summary>Sends the guilds that would take part if the draw were now.</summary>
    void Answer(Hero hero, CA412_tagCGPySearchFamily request)
    {
        if (request.IsSearching != LeagueListQuery) return;
        if (CurrentStage.Stage == FairyLeagueStage.Prepare) UpdateParticipants(Data);
        hero.Send(new HA408_tagGCPyAllFamilyView
        {
            IsSearching = LeagueListQuery, TotalCount = (uint)Data.Ranking.Count,
            Family = [.. Data.Ranking.Take(request.MaxCount).Select(guild => (Id: guild, Captain: GetCaptain(guild) ?? new() { Name = "" }))
                .Select((guild, i) => new HA408_tagGCPyAllFamilyView.tagGCPyFamilyView
            {
                FamilyIndex = (ushort)i, FamilyID = guild.Id, FamilyName = GetName(guild.Id), LeaderID = guild.Captain.ID,
                LeaderName = guild.Captain.Name, LeaderOfficialRank = (byte)guild.Captain.Realm, WarRank = (byte)(i + 1),
            })],
        });
    }
}
