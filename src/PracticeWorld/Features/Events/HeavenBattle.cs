using System.Text.Json.Serialization;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The heaven battle. On three evenings a week two sides compete by duels for the higher score. Simulated players fight for both sides, and those
/// of a side that has lost before win more often.
/// </summary>
sealed partial class HeavenBattle : Feature
{
    internal const byte Left = 1, Right = 2;
    const GotServerRewardType WinsRewardType = GotServerRewardType.Def_RewardType_XMZZWinCnt;
    const int MaxReports = 30, WinChancePerLoss = 6;
    const double SecondsPerNpcDuel = 14;

    internal sealed class BattleDay
    {
        public DateTime Day;
        public bool Settled = true;
        public int[] Scores = [0, 0];
        public Dictionary<uint, byte> Sides = [];
        [JsonPropertyName("Top")] public string TopName = "";
        public int TopScore;
        public List<BattleReport> Reports = [];
        /// <summary>How many battles in a row each side has lost.</summary>
        public int[] Lost = [0, 0];
        [JsonPropertyName("Owed")] public HashSet<uint> AbsentHeroes = [];
        public byte Winner;
    }

    internal sealed class BattleReport
    {
        public DateTime At;
        public string Key = "";
        public string[] Words = [];
    }

    /// <summary>The hero's score and wins today, and how often he has fought for each side.</summary>
    sealed class DailyScore { public int Score, Wins; }
    sealed class UnclaimedWinRewards : UnclaimedRewards;
    sealed class SideCounts { public int Left, Right; }
    /// <summary>
    /// True from the payment of a visit until the hero has won or lost a duel. It is saved, because the game may be killed meanwhile.
    /// </summary>
    sealed class PaidVisit { public bool IsUndecided; }

    readonly Lazy<HeavenBattleRules> rules = new(static () => new(ServerTables<FuncConfigConfig>.Get));
    double nextDuel;

    HeavenBattleRules Rules => rules.Value;
    static DateTime Now => Clocks.Now;
    internal static string GetSideName(byte side) => side == Left ? "Left Bank" : "Right Bank";

    /// <summary>When today's battle ends, or null if none is running.</summary>
    static DateTime? BattleEnd =>
        ServerTables<DungeonStateTimeConfig>.All.Where(static row => row.DataMapID == MapIds.HeavenBattle && row.CanEnter == 1
            && FairyLeagueWeekTime.ToWeekday(Now.DayOfWeek) == row.StartWeekday)
            .Select(static row => (From: GetTimeToday(row.StartHour, row.StartMinute), To: GetTimeToday(row.EndHour, row.EndMinute)))
        .Where(static hours => Now >= hours.From && Now < hours.To).Select(static hours => (DateTime?)hours.To).FirstOrDefault();

    static DateTime GetTimeToday(int hour, int minute) => Now.Date.AddHours(hour).AddMinutes(minute);

    /// <summary>
    /// The battle of today, or the last one. If a battle is over, this ends it first, which sends its prizes. If today's has begun, it starts
    /// a new one.
    /// </summary>
    internal BattleDay UpdateBattle()
    {
        var battle = World.Saved<BattleDay>();
        if (!battle.Settled && (BattleEnd is null || battle.Day != Now.Date)) EndBattle(battle);
        if (BattleEnd is null || battle.Day == Now.Date) return battle;
        // Winner is kept, because mails to heroes who missed the last battle name its winner.
        (battle.Day, battle.Settled, battle.Scores, battle.TopName, battle.TopScore) = (Now.Date, false, [0, 0], "", 0);
        battle.Sides.Clear();
        battle.Reports.Clear();
        return battle;
    }

    public override void OnLogin(Hero hero)
    {
        RefundVisitOfKilledGame(hero);
        UpdateUnclaimed(hero);
        SendState(hero);
        var battle = UpdateBattle();
        // The prize comes on the next day at the earliest. While a battle runs, AbsentHeroes still has those who missed the one before.
        if (battle.Settled && battle.Day == Now.Date || !battle.AbsentHeroes.Remove(hero.ID)) return;
        World.Get<Mail>().Send(hero, "Banks_Prize", Rules.campFailRewardDict.Select(static one => new Gift(one.Key, Math.Max(1, one.Value / 2))),
            hero.Name, GetSideKey(battle.Winner));
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static string GetSideKey(byte side) => side == Left ? "left" : "right";

    void SendState(Hero hero)
    {
        var (battle, today) = (UpdateBattle(), hero.SavedToday<DailyScore>());
        hero.Send(new HAC02_tagGCXMZZInfo { StageRecord = "{}", Score1 = (uint)battle.Scores[0], Score2 = (uint)battle.Scores[1],
            TopScore = (uint)battle.TopScore, TopName = battle.TopName });
        hero.Send(new HAC03_tagGCXMZZSelfInfo { Faction = GetSide(hero), Score = (uint)today.Score,
            WinCnt = (byte)Math.Min(byte.MaxValue, today.Wins),
            WinCntAwardRecord = RewardClaims.GetBits(hero, WinsRewardType, daily: true), BetRecord = "{}" });
    }

    byte GetSide(Hero hero) => UpdateBattle().Day == Now.Date ? UpdateBattle().Sides.GetValueOrDefault(hero.ID) : (byte)0;

    void SendReports(Hero hero) => hero.Send(new HA003_tagUniversalGameRecInfo
    {
        Type = HeavenBattleModel.BattleReportType,
        UniversalGameRec = [.. UpdateBattle().Reports.Select(static one => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec
        {
            Time = ServerTime.ToTimestamp(one.At), StrValue1 = one.Key, StrValue2 = "", StrValue3 = string.Join('|', one.Words),
        })],
    });

    void Answer(Hero hero, CAC03_tagCGXMZZInfoQuery request) => SendState(hero);
    void Answer(Hero hero, CA001_tagViewUniversalGameRec request) { if (request.ViewType == HeavenBattleModel.BattleReportType) SendReports(hero); }

    void Answer(Hero hero, CAC01_tagCGJoinXMZZ request)
    {
        if (BattleEnd is null || !Functions.IsOpen(hero, FuncIds.HeavenBattle)) return;
        GetOrAssignSide(hero);
        SendState(hero);
    }

    /// <summary>Gives the hero a side for this battle, unless he has one already.</summary>
    byte GetOrAssignSide(Hero hero)
    {
        var sides = UpdateBattle().Sides;
        if (sides.TryGetValue(hero.ID, out byte known)) return known;
        return sides[hero.ID] = ChooseSide(sides.Values, hero.Saved<SideCounts>());
    }

    /// <summary>The side with fewer heroes. If both have the same number, the one for which the hero has fought less often.</summary>
    static byte ChooseSide(ICollection<byte> taken, SideCounts sideCounts)
    {
        int left = taken.Count(static side => side == Left);
        int right = taken.Count - left;
        if (left != right) return left < right ? Left : Right;
        if (sideCounts.Left != sideCounts.Right) return sideCounts.Left < sideCounts.Right ? Left : Right;
        return (byte)Chance.Int(Left, Right + 1);
    }

    /// <summary>Each number of wins gives its reward once per battle.</summary>
    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (uint)WinsRewardType || Rules.heavenAwardDict.Keys.ToList().IndexOf((int)request.DataEx) is not (>= 0 and var index)
            || hero.SavedToday<DailyScore>().Wins < request.DataEx) return;
        World.Get<RewardClaims>().TryClaim(hero, WinsRewardType, index, GetWinReward((int)request.DataEx), daily: true);
        UpdateUnclaimed(hero);
        SendState(hero);
    }

    IEnumerable<Gift> GetWinReward(int wins) => Rules.heavenAwardDict[wins].Select(static one => new Gift(one.itemId, one.itemCnt));

    /// <summary>Rewards for wins that the hero doesn't claim are sent by mail on the next day.</summary>
    void UpdateUnclaimed(Hero hero) =>
        World.Get<RewardClaims>().UpdateUnclaimed(hero, hero.Saved<UnclaimedWinRewards>(), () => Rules.heavenAwardDict.Keys.Index()
            .Where(one => hero.SavedToday<DailyScore>().Wins >= one.Item && !RewardClaims.IsTaken(hero, WinsRewardType, one.Index, daily: true))
            .SelectMany(one => GetWinReward(one.Item)));

    void AddReport(string key, params string[] arguments)
    {
        var reports = UpdateBattle().Reports;
        reports.Add(new() { At = Now, Key = key, Words = arguments });
        if (reports.Count > MaxReports) reports.RemoveAt(0);
        foreach (var hero in Participants) SendReports(hero);
    }

    /// <summary>Heroes who have joined a side today.</summary>
    IEnumerable<Hero> Participants => World.OnlineHeroes.Where(hero => World.Saved<BattleDay>().Sides.ContainsKey(hero.ID));

    /// <summary>Counts a won duel for a side and reports it.</summary>
    void CountDuel(byte side, string winner, string loser, int winStreak, int endedWinStreak)
    {
        UpdateBattle().Scores[side - 1] += HeavenBattleRules.GetPoints(winStreak);
        if (endedWinStreak > 2) AddReport("Banks_Ended", winner, loser);
        else if (winStreak >= 2) AddReport("Banks_Row", winner, $"{winStreak + 1}");
        else AddReport("Banks_Won", winner, loser, GetSideName(side));
    }

    /// <summary>Counts a duel that a hero has won.</summary>
    void CountWin(Hero hero, string loser, int winStreak, int endedWinStreak)
    {
        var (battle, today) = (UpdateBattle(), hero.SavedToday<DailyScore>());
        today.Score += HeavenBattleRules.GetPoints(winStreak);
        today.Wins++;
        UpdateUnclaimed(hero);
        if (today.Score > battle.TopScore) (battle.TopName, battle.TopScore) = (hero.Name, today.Score);
        World.ReportActivity(hero, HeroActivity.WonBattleDuel);
        World.ReportActivity(hero, HeroActivity.WonBattleDuelsInRow, winStreak + 1);
        CountDuel(GetSide(hero), hero.Name, loser, winStreak, endedWinStreak);
        foreach (var one in Participants) SendState(one);
    }

    public override void OnUpdate(double seconds)
    {
        UpdateMatches();
        if (Clocks.ExactReal < nextDuel) return;
        nextDuel = Clocks.ExactReal + SecondsPerNpcDuel;
        if (!World.OnlineHeroes.Any() || UpdateBattle().Settled) return;
        var battle = UpdateBattle();
        byte side = Chance.Int(0, 100) < 50 + WinChancePerLoss * (Math.Min(3, battle.Lost[0]) - Math.Min(3, battle.Lost[1])) ? Left : Right;
        CountDuel(side, GetNpcName(side), GetNpcName(side == Left ? Right : Left), Chance.Int(0, 3), 0);
        foreach (var hero in Participants) SendState(hero);
    }

    /// <summary>Names of simulated players, alternating between both sides.</summary>
    static readonly string[] npcNames =
        ["Auntie Plum", "Lantern Qiu", "Reed", "Miss Nine", "Salt Sparrow", "Quiet Ming", "Uncle Doorpost", "Two Umbrellas", "Ferryman Lu", "Old Tan", "Pepper", "Iron Plum"];

    static string GetNpcName(byte side) => npcNames[Chance.Int(0, npcNames.Length / 2) * 2 + side - 1];

    /// <summary>
    /// Ends the battle and mails a reward to all who took part. The winning side gets more. Heroes who didn't take part get a smaller one at
    /// their next login.
    /// </summary>
    void EndBattle(BattleDay battle)
    {
        battle.Settled = true;
        byte winner = battle.Winner = battle.Scores[0] >= battle.Scores[1] ? Left : Right;
        (battle.Lost[winner - 1], battle.Lost[2 - winner]) = (0, battle.Lost[2 - winner] + 1);
        battle.AbsentHeroes.Clear();
        foreach (var hero in World.Accounts.Heroes.ToArray())
        {
            if (!battle.Sides.TryGetValue(hero.ID,
                out byte side)) { if (Functions.IsOpen(hero, FuncIds.HeavenBattle)) battle.AbsentHeroes.Add(hero.ID); continue; }
            var gifts = side == winner ? Rules.campVicRewardDict : Rules.campFailRewardDict;
            World.Get<Mail>().Send(hero, "Banks_Prize", gifts.Select(static one => new Gift(one.Key, one.Value)), hero.Name, GetSideKey(winner));
            if (side == winner) World.ReportActivity(hero, HeroActivity.WonHeavenBattle);
            if (hero.IsOnline) Notices.Send(hero, "Banks_Over", GetSideName(winner));
        }
        EndAllMatches();
    }
}
