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
    const int TicketItemType = ItemTypes.ArenaTicket;
    /// <summary>Seconds of waiting for another player: if somebody could still come, and if nobody can.</summary>
    const double WaitSeconds = 15, WaitSecondsAlone = 3;
    const float FullHealthTolerance = 0.98f;

    internal sealed class SeasonRecord
    {
        /// <summary>
        /// First day of the season to which the following values belong. WinStreak counts consecutive wins, Ranks holds the ranks whose reward was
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

    sealed class UnclaimedDailyRewards : UnclaimedRewards;

    /// <summary>
    /// A duel that the hero's client simulates. The server keeps the opponent's health and checks how many rounds the hero can have won.
    /// </summary>
    sealed class ClientMatch(HeroHealth heroHealth) : IBossFight
    {
        int roundsWon;
        double roundBegan;
        bool isOpponentHurt, hasOpponentFallen;

        /// <summary>The opponent's health while the client has removed his object.</summary>
        internal uint OpponentHealth;
        internal uint HighestHealth;
        /// <summary>Points of this duel once it was counted. The client asks again if it lost its connection before the answer.</summary>
        internal int? Points;

        internal bool HasBegun => roundBegan > 0;

        float IBossFight.GetDamageFactor(Hero hero) => heroHealth.GetPvpFactor(hero);
        void IBossFight.OnDamaged(uint attackerId, uint damage) => isOpponentHurt = true;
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
    static int GetMatchesLeft(Hero hero) =>
        hero.SavedToday<DailyRecord>() is var today ? Rules.GetRemainingMatches(today.Fought, today.Bought, today.Added) : 0;

    public override void OnLogin(Hero hero)
    {
        UpdateSeason(hero);
        UpdateUnclaimed(hero);
        SendSeasons(hero);
        SendMission(hero);
        SendClaimed(hero);
        SendPastSeasons(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void SendMission(Hero hero)
    {
        var (record, today) = (hero.Saved<SeasonRecord>(), hero.SavedToday<DailyRecord>());
        hero.Send(new HC101_tagMCCrossRealmPKPlayerInfo
        {
            Score = (uint)record.Points, DanLV = (byte)GetRank(hero), PKCount = (ushort)record.Fought, WinCount = (ushort)record.Won,
            CWinCount = (ushort)record.WinStreak,
            DayPKCount = (byte)today.Fought, DayWinCount = (byte)today.Won, DayBuyCount = (byte)today.Bought, DayItemAddCount = (byte)today.Added,
        });
    }

    static uint ToBits(IEnumerable<int> indexes) => indexes.Aggregate(0u, static (bits, index) => bits | 1u << index);

    static void SendClaimed(Hero hero)
    {
        var (record, today) = (hero.Saved<SeasonRecord>(), hero.SavedToday<DailyRecord>());
        hero.Send(new HC102_tagMCCrossRealmPKAwardState
        {
            DayPKCountAwardState = ToBits(today.ForDuels), DayWinCountAwardState = ToBits(today.ForWins), DanLVAwardState = ToBits(record.Ranks),
            SeasonAwardState = (byte)(record.HasPrize ? 1 : 0),
        });
    }

    bool CanFight(Hero hero) =>
        hero.IsInWorld && hero.InstanceId == 0 && Functions.IsOpen(hero, FuncIds.Arena) && !HeroHealth.IsDead(hero) && !Season.Now.IsOver
            && GetMatchesLeft(hero) > 0;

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
        bool canFindPlayer = World.Heroes.Any(one => one != hero && CanFight(one));
        searchingUntil[hero.ID] = Clocks.ExactReal + (canFindPlayer ? WaitSeconds : WaitSecondsAlone);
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
            clientMatches[id] = new(HeroHealth);
            hero.Send(new HC002_tagGCCrossRealmPKStartMatch { IsRobot = SimulatedOpponent });
        }
        foreach (var match in matches.ToArray()) UpdateMatch(match, now);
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
        float maxHealthFactor = ServerTables<DuellistConfig>.All.Max(one => one.DuelHealthAgainst(hero.Job));
        var attributes = HeroHealth.GetAttributes(hero);
        float fullHealth = attributes[HeroAttributes.Health];
        uint minHealth = duel.OpponentHealth > 0 ? duel.OpponentHealth : (uint)(fullHealth * DuelRules.MinOpponentHealth),
            maxHealth = (uint)(fullHealth * maxHealthFactor);
        // No opponent can heal himself completely, so full health means a new round. Both begin it with full health.
        duel.HighestHealth = Math.Max(duel.HighestHealth, health);
        if (health >= duel.HighestHealth * FullHealthTolerance)
        {
            duel.BeginRound(Clocks.ExactReal);
            HeroHealth.Heal(hero, (uint)fullHealth);
        }
        var opponent = MonsterScaling.ScaleTo(hero.Level, row);
        (opponent.DHP, opponent.Def, opponent.MissRate) = ((int)maxHealth, attributes[HeroAttributes.Defence], attributes[HeroAttributes.Dodge]);
        World.Get<Monsters>().AddClientMonster(hero, opponent, Math.Clamp(health, Math.Min(minHealth, maxHealth), maxHealth), duel);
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
        duel.Points ??= CountMatch(hero, won: end.IsWin == 1 && World.Get<CustomScenes>().IsIn(hero, MapIds.DuelClient)
            && duel.CanBeWon(Clocks.ExactReal));
        hero.Send(CreateResult(hero, duel.Points.Value));
        // The client already shows the hero with full health.
        HeroHealth.Heal(hero, HeroHealth.MaxHealth(hero));
    }

    /// <summary>The hero leaves a simulated duel. If it wasn't over, he has lost it.</summary>
    internal void Leave(Hero hero)
    {
        if (!clientMatches.Remove(hero.ID, out var duel) || !duel.HasBegun || duel.Points is not null) return;
        CountMatch(hero, won: false);
        hero.Saved<SeasonRecord>().LeftEarly = true;
    }

    /// <summary>Counts a finished duel and returns the points that it gave.</summary>
    int CountMatch(Hero hero, bool won)
    {
        var (record, today) = (hero.Saved<SeasonRecord>(), hero.SavedToday<DailyRecord>());
        record.WinStreak = DuelRules.GetNextStreak(record.WinStreak, won);
        int points = Rules.GetPoints(record.WinStreak);
        (record.Points, record.Fought, today.Fought) = (record.Points + points, record.Fought + 1, today.Fought + 1);
        if (won) (record.Won, today.Won) = (record.Won + 1, today.Won + 1);
        UpdateUnclaimed(hero);
        // The season was closed while the duel still ran.
        if (record.Closed)
        {
            CloseSeason(hero, record);
            SendPastSeasons(hero);
        }
        World.ReportActivity(hero, HeroActivity.FoughtDuel);
        SendMission(hero);
        return points;
    }

    static HC003_tagGCCrossRealmPKOverInfo CreateResult(Hero hero, int points) => new()
    {
        TimeStr = Clocks.Now.ToString(RecordReading.TimeFormat), AddScore = (ushort)points, Score = (uint)hero.Saved<SeasonRecord>().Points,
        DanLV = (byte)GetRank(hero), CWinCnt = (ushort)hero.Saved<SeasonRecord>().WinStreak,
    };

    void Answer(Hero hero, CC102_tagCMCrossRealmPKBuy request)
    {
        var today = hero.SavedToday<DailyRecord>();
        if (!Functions.IsOpen(hero, FuncIds.Arena) || Season.Now.IsOver || GetMatchesLeft(hero) >= Rules.FreeMatches
            || Rules.GetRemainingPurchases(today.Bought) < 1
            || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)Rules.GetMatchPrice(today.Bought))) return;
        today.Bought++;
        SendMission(hero);
    }

    /// <summary>A ticket gives one more duel when today's are used up.</summary>
    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (stack.Row.Type != TicketItemType) return false;
        if (GetMatchesLeft(hero) > 0) { Notices.Send(hero, "Duel_CardLater"); return false; }
        count = 1;
        hero.SavedToday<DailyRecord>().Added++;
        SendMission(hero);
        return true;
    }

    void Answer(Hero hero, CC103_tagCMCrossRealmPKGetAward request)
    {
        if (!Functions.IsOpen(hero, FuncIds.Arena)) return;
        UpdateSeason(hero);
        var (record, today) = (hero.Saved<SeasonRecord>(), hero.SavedToday<DailyRecord>());
        IEnumerable<Item>? items = (CrossRealmPKAwardStateEnum)request.AwardType switch
        {
            CrossRealmPKAwardStateEnum.DayPKCountAwardState => ClaimDailyReward(forWins: false, request.AwardData, today.Fought, today.ForDuels),
            CrossRealmPKAwardStateEnum.DayWinCountAwardState => ClaimDailyReward(forWins: true, request.AwardData, today.Won, today.ForWins),
            CrossRealmPKAwardStateEnum.DanLVAwardState => ClaimRankReward(hero, request.AwardData),
            CrossRealmPKAwardStateEnum.SeasonAwardState when Season.Now.IsOver && !record.HasPrize => GetSeasonReward(hero),
            _ => null,
        };
        if (items is null) return;
        if ((CrossRealmPKAwardStateEnum)request.AwardType == CrossRealmPKAwardStateEnum.SeasonAwardState) record.HasPrize = true;
        World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(items));
        UpdateUnclaimed(hero);
        SendClaimed(hero);
    }

    /// <summary>Daily rewards that the hero doesn't claim are sent by mail on the next day.</summary>
    void UpdateUnclaimed(Hero hero) =>
        World.Get<RewardClaims>().UpdateUnclaimed(hero, hero.Saved<UnclaimedDailyRewards>(), () =>
        {
            var today = hero.SavedToday<DailyRecord>();
            return Rules.Awards.Where(award => award.ForWins ? today.Won >= award.Count && !today.ForWins.Contains(award.Index)
                : today.Fought >= award.Count && !today.ForDuels.Contains(award.Index)).SelectMany(static award => Gift.FromItems(award.Items));
        });

    static List<Item>? ClaimDailyReward(bool forWins, int count, int done, HashSet<int> taken) =>
        Rules.Awards.Find(one => one.ForWins == forWins && one.Count == count) is { } award && done >= award.Count && taken.Add(award.Index)
            ? award.Items : null;

    static List<Item>? ClaimRankReward(Hero hero, int rank) =>
        rank <= GetRank(hero) && GetRankRow(Season.Now.Number, rank) is { } row && hero.Saved<SeasonRecord>().Ranks.Add(rank)
            ? row.RankRewards : null;

    static CrossRealmPKDanAwardConfig? GetRankRow(int season, int rank) =>
        ServerTables<CrossRealmPKDanAwardConfig>.All.FirstOrDefault(row => row.CrossZoneName == ZoneName && row.SeasonID == season
            && row.DanLV == rank);
}
