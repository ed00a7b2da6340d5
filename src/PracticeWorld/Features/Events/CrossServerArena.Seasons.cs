namespace PracticeWorld.Features;

// Seasons and the season ranking. Everybody starts a season with 0 points.
sealed partial class CrossServerArena
{
    const string ZoneName = "All servers";
    const byte ZoneId = 1, SeasonRuns = 1, SeasonEnded = 2;

    /// <summary>A season lasts four months. During its last days there are no duels, and players can claim their season rewards.</summary>
    internal readonly record struct Season(int Number, DateTime First)
    {
        internal const int Count = 3;
        const int Months = 4, RewardDays = 3, FirstMonth = 3;
        static readonly string[] names = ["High Water", "Leaves on the Water", "Ice"];

        internal static Season Now => GetSeasonOf(Clocks.Now.Date);

        internal static Season GetSeasonOf(DateTime day)
        {
            int months = (day.Month - FirstMonth + 12) % 12;
            return new(months / Months + 1, new DateTime(day.Year, day.Month, 1).AddMonths(-(months % Months)));
        }

        internal DateTime Last => First.AddMonths(Months).AddDays(-1 - RewardDays);
        internal bool IsOver => Clocks.Now.Date > Last;
        internal string Name => names[Number - 1];
        /// <summary>The season with that number nearest to this one.</summary>
        internal Season GetNearest(int number) => new(number, First.AddMonths((number - Number) * Months));
        /// <summary>The running or last season with that number.</summary>
        internal Season LastRun(int number) => GetNearest(number) is var season && season.First > Clocks.Now
            ? season with { First = season.First.AddYears(-1) } : season;
        internal float PassedShare => (float)Math.Clamp((Clocks.Now.Date - First).TotalDays / (Last - First).TotalDays, 0, 1);
    }

    internal sealed class SeasonResult { public int Number, Place, Rank, Points; }
    internal sealed class SeasonResults { public List<SeasonResult> Seasons = []; }

    static void SendSeasons(Hero hero)
    {
        var now = Season.Now;
        hero.Send(new HC004_tagGCCrossRealmPKSeasonInfo
        {
            ZoneList =
            [
                new()
                {
                    ZoneID = ZoneId, ZoneName = ZoneName,
                    SeasonList = [.. Enumerable.Range(1, Season.Count).Select(now.GetNearest).Select(static one =>
                        new HC004_tagGCCrossRealmPKSeasonInfo.tagSeason
                        {
                            SeasonID = (ushort)one.Number, StartDate = $"{one.First:yyyy-MM-dd}", EndDate = $"{one.Last:yyyy-MM-dd}",
                            EndTime = "23:59",
                        })],
                },
            ],
        });
        hero.Send(new HC006_tagGCCrossRealmPKSeasonState
        {
            ZoneID = ZoneId, SeasonID = (ushort)now.Number, SeasonState = now.IsOver ? SeasonEnded : SeasonRuns,
            MatchState = (byte)(now.IsOver ? 0 : 1), CrossZoneName = ZoneName,
        });
    }

    internal static void SendPastSeasons(Hero hero) => hero.Send(new HC103_tagMCCrossRealmPKPlayerHisSeasonInfo
    {
        SeasonList = [.. hero.Saved<SeasonResults>().Seasons.Select(one => new HC103_tagMCCrossRealmPKPlayerHisSeasonInfo.tagSeason
        {
            SeasonID = (ushort)one.Number, Order = (ushort)one.Place, DanLV = (byte)one.Rank, Score = (uint)one.Points,
            AwardLV = (byte)KingTreasures.GetGrade(hero, one.Number),
        })],
    });

    /// <summary>Starts a new season for the hero if the last one is over: saves his result and sends an unclaimed reward by mail.</summary>
    void UpdateSeason(Hero hero)
    {
        var (record, now) = (hero.Saved<SeasonRecord>(), Season.Now);
        if (record.Season == now.First && !now.IsOver) return;
        if (record.Season != default && record is { Closed: false, Fought: > 0 }) CloseSeason(hero, record);
        if (record.Season == now.First) return;
        if (record is { Closed: true, HasPrize: false })
            World.Get<Mail>().Send(hero, "Duel_Season", Gift.FromItems(GetSeasonReward(hero)), hero.Name, Season.GetSeasonOf(record.Season).Name);
        if (record.Fought > 0) World.Get<Mail>().MailLeftItems(hero, GetUnclaimedRankRewards(hero, record));
        (record.Season, record.Points, record.Fought, record.Won, record.WinStreak) = (now.First, 0, 0, 0, 0);
        (record.HasPrize, record.Closed) = (false, false);
        record.Ranks.Clear();
    }

    static Gift[] GetUnclaimedRankRewards(Hero hero, SeasonRecord record) =>
        [.. Enumerable.Range(1, GetRank(hero)).Where(rank => !record.Ranks.Contains(rank))
            .SelectMany(rank => Gift.FromItems(GetRankRow(Season.GetSeasonOf(record.Season).Number, rank)?.RankRewards))];

    void CloseSeason(Hero hero, SeasonRecord record)
    {
        int number = Season.GetSeasonOf(record.Season).Number;
        var seasons = hero.Saved<SeasonResults>().Seasons;
        seasons.RemoveAll(one => one.Number == number);
        seasons.Add(new() { Number = number, Place = GetRankingPosition(hero), Rank = GetRank(hero), Points = record.Points });
        record.Closed = true;
    }

    /// <summary>Season reward. The best players get one for their place, all others one for their rank.</summary>
    List<Item> GetSeasonReward(Hero hero)
    {
        int number = Season.GetSeasonOf(hero.Saved<SeasonRecord>().Season).Number;
        return ServerTables<CrossRealmPKOrderAwardConfig>.All
            .LastOrDefault(row => row.CrossZoneName == ZoneName && row.SeasonID == number)?.GetRewards(GetRankingPosition(hero))
            ?? GetRankRow(number, GetRank(hero))?.SeasonRewards ?? [];
    }

    const int MaxRows = 100, BestNpcPoints = 11000, NpcPointStep = 360;

    /// <summary>The season ranking with heroes and simulated players, whose points grow during the season.</summary>
    IEnumerable<RankingEntry> GetRankedPlayers(Season season)
    {
        if (season.First > Clocks.Now) return [];
        int minPoints = ServerTables<CrossServerArenaConfig>.Get((Rules.MinRankOnBoard ?? 1) - 1)?.LVUpScore ?? 0;
        float passedShare = season.PassedShare;
        var simulated = ServerTables<DuellistConfig>.All.Where(static one => one.Job > 0).OrderByDescending(static one => one.FromClass)
            .ThenByDescending(static one => one.Npc)
            .Select((one, i) => new RankingEntry(GetSimulatedPlayer((uint)one.Npc)!.Value, (int)((BestNpcPoints - i * NpcPointStep) * passedShare)));
        var heroes = World.Accounts.Heroes.Select(one => new RankingEntry(PlayerDirectory.ToPersonInfo(one), GetPoints(one, season)));
        return heroes.Concat(simulated).Where(one => one.Value >= minPoints && one.Value > 0).OrderByDescending(static one => one.Value)
            .ThenBy(static one => one.Person.ID).Take(MaxRows);
    }

    /// <summary>A simulated opponent by his id, or null.</summary>
    internal static PersonInfo? GetSimulatedPlayer(uint id) =>
        ServerTables<DuellistConfig>.Get((int)id) is { Job: > 0 } one && ServerTables<NPCConfig>.Get(one.Npc) is { } row
        ? PlayerDirectory.Describe(id, row.charName, (byte)one.Job, row.NPCLV, isOnline: false) : null;

    static int GetPoints(Hero hero, Season season) => hero.Saved<SeasonRecord>() is var record && record.Season == season.First ? record.Points
        : season == Season.Now ? 0 : hero.Saved<SeasonResults>().Seasons.Find(one => one.Number == season.Number)?.Points ?? 0;

    /// <summary>The hero's place in his last season, from 1; 0 if he isn't in the ranking.</summary>
    int GetRankingPosition(Hero hero) =>
        GetRankedPlayers(Season.GetSeasonOf(hero.Saved<SeasonRecord>().Season)).ToList().FindIndex(one => one.Person.ID == hero.ID) + 1;

    void Answer(Hero hero, CC001_tagCGViewCrossPKBillboard request)
    {
        bool isKnown = request.ZoneID == ZoneId && request.SeasonID is >= 1 and <= Season.Count;
        hero.Send(new HC005_tagGCCrossRealmPKBillboardInfo
        {
            ZoneID = request.ZoneID, SeasonID = request.SeasonID,
            PKBillboardList = [.. (isKnown ? GetRankedPlayers(Season.Now.LastRun(request.SeasonID)) : []).Select(one =>
                new HC005_tagGCCrossRealmPKBillboardInfo.tagGCCrossRealmPKBillboardData
                {
                    PlayerID = one.Person.ID, PlayerName = one.Person.Name, Job = one.Person.Job, RealmLV = (ushort)one.Person.Realm,
                    FightPower = World.Get<PlayerDirectory>().GetPower(one.Person), PKScore = (uint)one.Value,
                    DanLV = (byte)CrossServerArenaConfig.GetRank(ServerTables<CrossServerArenaConfig>.All, (int)one.Value),
                })],
        });
    }
}
