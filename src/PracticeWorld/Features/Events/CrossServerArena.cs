using System.Text.Json.Serialization;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The cross-server arena: finding an opponent, points, and rewards for days, ranks and seasons. If no other player is waiting, the client
/// simulates the opponent. Duels between two players are in CrossServerArena.Match.cs.
/// </summary>
sealed partial class CrossServerArena : Feature
{
    const byte SearchRequest = 1, SimulatedOpponent = 1;
    const int TicketItemType = 127;
    /// <summary>Seconds of waiting for another player: if somebody could still come, and if nobody can.</summary>
    const double WaitSeconds = 15, WaitSecondsAlone = 3;
    const float FullHealthTolerance = 0.98f;

    internal sealed class SeasonRecord
    {
        /// <summary>
        /// First day of the season to which the following values belong. Row counts consecutive wins, Ranks holds the ranks whose reward was
        /// claimed, and HasPrize is true once the season reward was claimed.
        /// </summary>
        public DateTime Season;
        public int Points, Fought, Won;
        [JsonPropertyName("Row")] public int WinStreak;
        public HashSet<int> Ranks = [];
        public bool HasPrize, Closed;
        /// <summary>The hero left his last duel early, so it counted as lost. He is informed when he is back.</summary>
        public bool LeftEarly;
    }

    internal sealed class DailyRecord
    {
        public int Fought, Won, Bought, Added;
        /// <summary>Indexes of the rewards that the hero has claimed today.</summary>
        public HashSet<int> ForDuels = [], ForWins = [];
    }

    /// <summary>
    /// A duel that the hero's client simulates. The server keeps the opponent's health and checks how many rounds the hero can have won.
    /// </summary>
    sealed class ClientMatch : IBossFight
    {
        int roundsWon;
        double roundBegan;
        bool isOpponentHurt, hasOpponentFallen;

        /// <summary>The opponent's health while the client has removed his object.</summary>
        internal uint OpponentHealth;
        internal uint FullHealth;
        /// <summary>Points of this duel once it was counted. The client asks again if it lost its connection before the answer.</summary>
        internal int? Points;

        internal bool HasBegun => roundBegan > 0;

        float IBossFight.GetDamageFactor(Hero hero) => 1;
        void IBossFight.OnDamaged(uint who, uint damage) => isOpponentHurt = true;
        void IBossFight.OnKilled(Hero hero)
        {
            hasOpponentFallen = true;
            OpponentHealth = 0;
        }

        /// <summary>The hero wins a round by defeating the opponent, or by having hurt him when the time is over.</summary>
        bool IsRoundWon(double now) => hasOpponentFallen || isOpponentHurt && now - roundBegan >= DuelRules.MaxRoundSeconds;

        /// <summary>
        /// Starts a round when the opponent appears with full health. After a lost connection the client may report the same round twice.
        /// </summary>
        internal void BeginRound(double now)
        {
            if (HasBegun && !IsRoundWon(now)) return;
            if (HasBegun) roundsWon++;
            roundBegan = now;
            (isOpponentHurt, hasOpponentFallen) = (false, false);
        }

        internal bool CanBeWon(double now) => roundsWon + (IsRoundWon(now) ? 1 : 0) >= DuelRules.RoundsToWin;
    }

    static DuelRules? rules;
    internal static DuelRules Rules => rules ??= new(ServerTables<FuncConfigConfig>.Get);

    readonly Dictionary<uint, double> searchingUntil = [];
    readonly Dictionary<uint, ClientMatch> clientMatches = [];

    HeroHealth HeroHealth => World.Get<HeroHealth>();

    static int GetRank(Hero hero) => CrossServerArenaConfig.GetRank(ServerTables<CrossServerArenaConfig>.All, hero.Saved<SeasonRecord>().Points);
    static int Left(Hero hero) => hero.SavedToday<DailyRecord>() is var day ? Rules.GetRemainingMatches(day.Fought, day.Bought, day.Added) : 0;

    public override void OnLogin(Hero hero)
    {
        UpdateSeason(hero);
        SendSeasons(hero);
        SendMission(hero);
        SendClaimed(hero);
        SendPastSeasons(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void SendMission(Hero hero)
    {
        var (own, day) = (hero.Saved<SeasonRecord>(), hero.SavedToday<DailyRecord>());
        hero.Send(new HC101_tagMCCrossRealmPKPlayerInfo
        {
            Score = (uint)own.Points, DanLV = (byte)GetRank(hero), PKCount = (ushort)own.Fought, WinCount = (ushort)own.Won,
            CWinCount = (ushort)own.WinStreak,
            DayPKCount = (byte)day.Fought, DayWinCount = (byte)day.Won, DayBuyCount = (byte)day.Bought, DayItemAddCount = (byte)day.Added,
        });
    }

    static uint ToBits(IEnumerable<int> places) => places.Aggregate(0u, static (bits, place) => bits | 1u << place);

    static void SendClaimed(Hero hero)
    {
        var (own, day) = (hero.Saved<SeasonRecord>(), hero.SavedToday<DailyRecord>());
        hero.Send(new HC102_tagMCCrossRealmPKAwardState
        {
            DayPKCountAwardState = ToBits(day.ForDuels), DayWinCountAwardState = ToBits(day.ForWins), DanLVAwardState = ToBits(own.Ranks),
            SeasonAwardState = (byte)(own.HasPrize ? 1 : 0),
        });
    }

    bool CanFight(Hero hero) =>
        hero.IsInWorld && hero.InstanceId == 0 && Functions.IsOpen(hero, FuncIds.Arena) && !HeroHealth.IsDead(hero) && !Season.Now.IsOver
            && Left(hero) > 0;

    void Answer(Hero hero, CC101_tagCMCrossRealmPKMatch request)
    {
        searchingUntil.Remove(hero.ID);
        Leave(hero);
        if (request.Type != SearchRequest || !CanFight(hero)) return;
        hero.Send(new HC002_tagGCCrossRealmPKStartMatch());
        if (World.Heroes.FirstOrDefault(one => one != hero && searchingUntil.ContainsKey(one.ID) && CanFight(one)) is { } other)
        {
            searchingUntil.Remove(other.ID);
            StartMatch(other, hero);
            return;
        }
        bool mayCome = World.Heroes.Any(one => one != hero && CanFight(one));
        searchingUntil[hero.ID] = Clocks.ExactReal + (mayCome ? WaitSeconds : WaitSecondsAlone);
    }

    public override void OnDisconnected(Hero hero) => searchingUntil.Remove(hero.ID);

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var (id, until) in searchingUntil.ToArray())
        {
            // A hero who is dead or changes the map keeps waiting, because his client still searches.
            if (now < until || World.Heroes.FirstOrDefault(one => one.ID == id) is not { } hero || !CanFight(hero)) continue;
            searchingUntil.Remove(id);
            clientMatches[id] = new();
            hero.Send(new HC002_tagGCCrossRealmPKStartMatch { IsRobot = SimulatedOpponent });
        }
        foreach (var court in matches.ToArray()) UpdateMatch(court, now);
    }

    /// <summary>True if the hero's client can start a simulated duel.</summary>
    internal bool HasClientMatch(Hero hero) => clientMatches.ContainsKey(hero.ID);

    /// <summary>
    /// The client adds the opponent's object at the start of a round, or after the opponent has healed himself. The server limits the health that
    /// the client asks for by the table of duellists.
    /// </summary>
    internal void AddOpponent(Hero hero, uint health)
    {
        if (!clientMatches.TryGetValue(hero.ID, out var duel) || ServerTables<NPCConfig>.Get(ClientCrossServerOneVsOne.OpponentNpc) is not { } row)
            return;
        float strongest = ServerTables<DuellistConfig>.All.Max(one => one.DuelHealthAgainst(hero.Job));
        var strength = HeroHealth.GetAttributes(hero);
        float whole = strength[HeroAttributes.Health];
        uint least = duel.OpponentHealth > 0 ? duel.OpponentHealth : (uint)(whole * DuelRules.MinOpponentHealth), most = (uint)(whole * strongest);
        // No opponent can heal himself completely, so full health means a new round. Both begin it with full health.
        duel.FullHealth = Math.Max(duel.FullHealth, health);
        if (health >= duel.FullHealth * FullHealthTolerance)
        {
            duel.BeginRound(Clocks.ExactReal);
            HeroHealth.Heal(hero, (uint)whole);
        }
        var like = MonsterScaling.ScaleTo(hero.Level, row);
        (like.DHP, like.Def, like.MissRate) = ((int)most, strength[HeroAttributes.Defence], strength[HeroAttributes.Dodge]);
        World.Get<Monsters>().AddClientMonster(hero, like, Math.Clamp(health, Math.Min(least, most), most), duel);
    }

    /// <summary>The client removes the opponent's object. It may add him again at once, so his health is kept.</summary>
    internal void RemoveOpponent(Hero hero)
    {
        if (clientMatches.TryGetValue(hero.ID, out var duel))
            duel.OpponentHealth = World.Get<Monsters>().GetLivingIn(hero.InstanceId).Select(static one => one.Health).FirstOrDefault();
    }

    void Answer(Hero hero, CC108_tagCMCrossRealmPKRobotOver end)
    {
        if (!clientMatches.TryGetValue(hero.ID, out var duel) || !duel.HasBegun) return;
        duel.Points ??= Count(hero, won: end.IsWin == 1 && World.Get<CustomScenes>().IsIn(hero, MapIds.DuelRoom) && duel.CanBeWon(Clocks.ExactReal));
        hero.Send(Result(hero, duel.Points.Value));
    }

    /// <summary>The hero leaves a simulated duel. If it wasn't over, he has lost it.</summary>
    internal void Leave(Hero hero)
    {
        if (!clientMatches.Remove(hero.ID, out var duel) || !duel.HasBegun || duel.Points is not null) return;
        Count(hero, won: false);
        hero.Saved<SeasonRecord>().LeftEarly = true;
    }

    /// <summary>Counts a finished duel and returns the points that it gave.</summary>
    int Count(Hero hero, bool won)
    {
        var (own, day) = (hero.Saved<SeasonRecord>(), hero.SavedToday<DailyRecord>());
        own.WinStreak = DuelRules.GetNextStreak(own.WinStreak, won);
        int points = Rules.GetPoints(own.WinStreak);
        (own.Points, own.Fought, day.Fought) = (own.Points + points, own.Fought + 1, day.Fought + 1);
        if (won) (own.Won, day.Won) = (own.Won + 1, day.Won + 1);
        // The season was closed while the duel still ran.
        if (own.Closed)
        {
            Close(hero, own);
            SendPastSeasons(hero);
        }
        World.ReportActivity(hero, HeroActivity.FoughtDuel);
        SendMission(hero);
        return points;
    }

    static HC003_tagGCCrossRealmPKOverInfo Result(Hero hero, int points) => new()
    {
        TimeStr = Clocks.Device.ToString(RecordReading.TimeFormat), AddScore = (ushort)points, Score = (uint)hero.Saved<SeasonRecord>().Points,
        DanLV = (byte)GetRank(hero), CWinCnt = (ushort)hero.Saved<SeasonRecord>().WinStreak,
    };

    void Answer(Hero hero, CC102_tagCMCrossRealmPKBuy request)
    {
        var day = hero.SavedToday<DailyRecord>();
        if (!Functions.IsOpen(hero, FuncIds.Arena) || Season.Now.IsOver || Left(hero) >= Rules.Free || Rules.GetRemainingPurchases(day.Bought) < 1
            || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)Rules.GetMatchPrice(day.Bought))) return;
        day.Bought++;
        SendMission(hero);
    }

    /// <summary>A ticket gives one more duel when today's are used up.</summary>
    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (stack.Row.Type != TicketItemType || Left(hero) > 0) return false;
        count = 1;
        hero.SavedToday<DailyRecord>().Added++;
        SendMission(hero);
        return true;
    }

    void Answer(Hero hero, CC103_tagCMCrossRealmPKGetAward request)
    {
        if (!Functions.IsOpen(hero, FuncIds.Arena)) return;
        UpdateSeason(hero);
        var (own, day) = (hero.Saved<SeasonRecord>(), hero.SavedToday<DailyRecord>());
        IEnumerable<Item>? things = (CrossRealmPKAwardStateEnum)request.AwardType switch
        {
            CrossRealmPKAwardStateEnum.DayPKCountAwardState => ClaimDailyReward(wins: false, request.AwardData, day.Fought, day.ForDuels),
            CrossRealmPKAwardStateEnum.DayWinCountAwardState => ClaimDailyReward(wins: true, request.AwardData, day.Won, day.ForWins),
            CrossRealmPKAwardStateEnum.DanLVAwardState => ClaimRankReward(hero, request.AwardData),
            CrossRealmPKAwardStateEnum.SeasonAwardState when Season.Now.IsOver && !own.HasPrize => GetSeasonReward(hero),
            _ => null,
        };
        if (things is null) return;
        if ((CrossRealmPKAwardStateEnum)request.AwardType == CrossRealmPKAwardStateEnum.SeasonAwardState) own.HasPrize = true;
        World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(things));
        SendClaimed(hero);
    }

    static List<Item>? ClaimDailyReward(bool wins, int count, int done, HashSet<int> taken) =>
        Rules.Awards.Find(one => one.ForWins == wins && one.Count == count) is { } award && done >= award.Count && taken.Add(award.Index)
            ? award.Things : null;

    static List<Item>? ClaimRankReward(Hero hero, int rank) =>
        rank <= GetRank(hero) && GetRankRow(Season.Now.Number, rank) is { } row && hero.Saved<SeasonRecord>().Ranks.Add(rank)
            ? row.RankRewards : null;

    static CrossRealmPKDanAwardConfig? GetRankRow(int season, int rank) =>
        ServerTables<CrossRealmPKDanAwardConfig>.All.FirstOrDefault(row => row.CrossZoneName == ZoneName && row.SeasonID == season
            && row.DanLV == rank);
}
