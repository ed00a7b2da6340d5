using System.Text.Json.Serialization;
using Newtonsoft.Json.Linq;
using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// How often a hero can enter each dungeon on one day. More visits cost tickets or diamonds.
sealed partial class Dungeons
{
    const int GradesPerNumber = 9;
    static int SweepItemPrice => ServerTables.List("BuyItemPrice", 2).FirstOrDefault();

    sealed class DailyVisits
    {
        public DateTime Day;
        public Dictionary<int, int> Entered = [], Bought = [];
        /// <summary><c>Entered</c> of the last day before <c>Day</c> on which the hero was in the world.</summary>
        public Dictionary<int, int> EnteredBefore = [];
        /// <summary>Dungeons whose visit was refunded today after a lost connection.</summary>
        [JsonPropertyName("Spared")] public HashSet<int> RefundedMaps = [];
        public Dictionary<int, VisitRegain> Regained = [];
        /// <summary>Best grade by map and line. It is kept over midnight.</summary>
        public Dictionary<int, int> Grades = [];
    }

    static DailyVisits GetVisits(Hero hero)
    {
        var visits = hero.Saved<DailyVisits>();
        if (!ClockChanges.IsNewDay(visits.Day, Clocks.Now.Date)) return visits;
        visits.Day = Clocks.Now.Date;
        (visits.EnteredBefore, visits.Entered) = (visits.Entered, []);
        visits.Bought.Clear();
        visits.RefundedMaps.Clear();
        visits.Regained.Clear();
        return visits;
    }

    /// <summary>A hero who starts at a higher level has won the easier difficulties, so that the one for his level is open.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        foreach (var row in ServerTables<DungeonConfig>.All.Where(row => row.DataMapID == MapIds.KylinHalls && row.LVLimitMin <= hero.StartLevel)
            .OrderBy(static row => row.LVLimitMin).SkipLast(1))
            GetVisits(hero).Grades[row.DataMapID * 10 + row.LineID] = 1;
    }

    internal static int GetEnteredToday(Hero hero, int map) => GetVisits(hero).Entered.GetValueOrDefault(map);

    static int GetVisitsLeft(Hero hero, int map) => GetVisits(hero) is var visits && ServerTables<DungeonOpenTimeConfig>.Get(map) is { } row
        ? row.DayTimes + GetVipVisits(hero, row) + GetBoughtVisits(hero, visits, map) + (visits.Regained.GetValueOrDefault(map)?.Count ?? 0)
            - visits.Entered.GetValueOrDefault(map) : 0;

    /// <summary>Additional visits: bought ones, or in the elder god area those of the VIP rank, because none are sold there.</summary>
    static int GetBoughtVisits(Hero hero, DailyVisits visits, int map) =>
        map == MapIds.ElderGods ? Vip.GetPrivilege(hero, (int)VipPrivilegeType.ForbiddenArea) : visits.Bought.GetValueOrDefault(map);

    static int GetVipVisits(Hero hero, DungeonOpenTimeConfig row) =>
        row.ExtraTimesID > 0 ? row.GetVipExtra(Vip.GetPrivilege(hero, row.ExtraTimesID)) : 0;

    /// <summary>How many of the daily visits that the hero has only by his VIP rank he missed on his last day and the days after it.</summary>
    /// <param name="days">Number of days, including the last one.</param>
    /// <param name="withLastDay">False if his last day is too long ago, so that its visits don't count.</param>
    internal static int GetMissedVipVisits(Hero hero, int map, int days, bool withLastDay)
    {
        if (ServerTables<DungeonOpenTimeConfig>.Get(map) is not { } row) return 0;
        int daily = GetVipVisits(hero, row);
        // If he entered more often than that, he had bought visits.
        int used = withLastDay ? Math.Min(daily, GetVisits(hero).EnteredBefore.GetValueOrDefault(map) - row.DayTimes) : 0;
        return Math.Max(0, daily * days - Math.Max(0, used));
    }

    /// <summary>Uses up one visit and its tickets. Returns false, and takes nothing, if the hero has too few.</summary>
    internal bool Pay(Hero hero, DungeonConfig row)
    {
        if (GetVisitsLeft(hero, row.DataMapID) < 1 || row.DataMapID == MapIds.IceVein && !TryPayGallery(hero, row.LineID)) return false;
        if (GetTicketCost(hero, row) is > 0 and var tickets && !TakeOrPay(hero, row.TicketID, tickets, row.TicketPrice)) return false;
        CountVisit(hero, row.DataMapID);
        return true;
    }

    /// <summary>Counts one more visit today.</summary>
    internal void CountVisit(Hero hero, int map)
    {
        GetVisits(hero).Entered[map] = GetVisits(hero).Entered.GetValueOrDefault(map) + 1;
        SendVisits(hero);
        World.Get<DailyQuests>().UpdatePoints(hero);
    }

    /// <summary>Returns the visit and what it has cost: tickets, or diamonds for a gallery of the ice vein that was cleared before.</summary>
    internal void ReturnVisits(Hero hero, DungeonConfig row)
    {
        ReturnVisits(hero, row.DataMapID, 1);
        if (row.DataMapID == MapIds.IceVein && !IsGalleryFree(hero, row.LineID)) World.Get<Wallet>().Add(hero, Money.Diamonds, ExtraRunPrice);
        if (GetTicketCost(hero, row) is > 0 and var tickets) World.Get<Mail>().GiveOrMail(hero, row.TicketID, tickets);
    }

    internal void ReturnVisits(Hero hero, int map, int visits)
    {
        GetVisits(hero).Entered[map] = Math.Max(0, GetEnteredToday(hero, map) - visits);
        SendVisits(hero);
        World.Get<DailyQuests>().UpdatePoints(hero);
    }

    /// <summary>
    /// Returns the visits of a hero whose connection broke inside: once a day for each dungeon, so that nobody disconnects to get a second try.
    /// </summary>
    /// <returns>False if there was nothing to return, or if the hero has used up this chance today, so that his visits count.</returns>
    internal bool RefundLostVisit(Hero hero, int map, int line = 0, int visits = 1)
    {
        // Visits of yesterday can't be given back. Trying it would use up today's only chance.
        if (FindConfig(map, line) is not { } row || GetEnteredToday(hero, row.DataMapID) == 0 || !GetVisits(hero).RefundedMaps.Add(map)) return false;
        for (int i = 0; i < visits; i++) ReturnVisits(hero, row);
        return true;
    }

    /// <summary>
    /// Called when a hero leaves without a victory. If a quest asks for the dungeon, he may try until he wins, unless he has already taken the
    /// last boss's loot.
    /// </summary>
    /// <returns>True if the hero got his visit back.</returns>
    bool RefundVisit(Hero hero, Run run, bool isDisconnected)
    {
        var plan = run.Plan;
        return !run.IsLastBossDead && TryRefundForQuest(hero, plan)
            || isDisconnected && plan.RefundsVisit && !KeepsGathered(run) && RefundLostVisit(hero, plan.Map, plan.Line);
    }

    /// <summary>Returns the visit if a quest asks for this dungeon.</summary>
    bool TryRefundForQuest(Hero hero, DungeonPlan plan)
    {
        if (!Quests.IsDungeonWanted(hero, plan.Name) || FindConfig(plan.Map, plan.Line) is not { } row) return false;
        ReturnVisits(hero, row);
        return true;
    }

    /// <summary>A hero who has used up his visits before a quest asks for the dungeon gets another one.</summary>
    internal void EnsureVisit(Hero hero, string dungeon)
    {
        if (Array.Find(DungeonPlan.All, plan => plan.Name == dungeon) is { } plan && FindConfig(plan.Map, plan.Line) is { } row
            && GetVisitsLeft(hero, row.DataMapID) < 1) ReturnVisits(hero, row);
    }

    static int GetTicketCost(Hero hero, DungeonConfig row) => row.GetTicketCost(GetEnteredToday(hero, row.DataMapID)).count;

    /// <summary>The notice key of the reason why the hero can't pay for a visit: no visits left today, or too few tickets. Null if he can.</summary>
    /// <param name="withDiamonds">True if the player was asked whether he pays missing tickets with diamonds.</param>
    internal static string? GetPaymentError(Hero hero, DungeonConfig row, bool withDiamonds = true)
    {
        if (GetVisitsLeft(hero, row.DataMapID) < 1) return NoVisitsLeft;
        int missing = Math.Max(0, GetTicketCost(hero, row) - Packs.Count(hero, row.TicketID));
        return missing == 0 || withDiamonds && row.TicketPrice > 0 && Wallet.GetAmount(hero, Money.Diamonds) >= row.TicketPrice * missing
            ? null : NoTicket;
    }

    /// <summary>
    /// Takes the items; missing ones are paid with diamonds, which the client has confirmed. Returns false, and takes nothing, if the hero can't
    /// pay.
    /// </summary>
    bool TakeOrPay(Hero hero, int item, int count, int price)
    {
        int owned = Math.Min(count, Packs.Count(hero, item));
        if (owned < count && (price <= 0 || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)(price * (count - owned))))) return false;
        if (owned > 0) World.Get<Packs>().TryTake(hero, item, owned);
        return true;
    }

    internal static void SendVisits(Hero hero)
    {
        var visits = GetVisits(hero);
        var rows = ServerTables<DungeonOpenTimeConfig>.All;
        int[] maps = [.. rows.Select(static row => row.DataMapID)];
        hero.Send(new HA320_tagMCPlayerFBInfoData
        {
            FBDataList = [.. rows.Select(row => new HA320_tagMCPlayerFBInfoData.tagMCFBInfo
            {
                FBID = (uint)row.DataMapID, EnterCnt = (ushort)visits.Entered.GetValueOrDefault(row.DataMapID),
                ItemAddCnt = (byte)GetVipVisits(hero, row), PassGrade = [PackGrades(visits, row.DataMapID)],
            })],
        });
        // Until this says that the hero has taken part, his client doesn't check whether he has a visit left.
        hero.Send(new HA409_tagGCFamilySWRHInfo { HasJoin = (byte)(GetVisitsLeft(hero, MapIds.GuardSky) < 1 ? 1 : 0) });
        hero.Send(new HA3BD_tagMCBuyEnterInfo
        {
            FBInfo = Array.ConvertAll(maps, map =>
                new HA3BD_tagMCBuyEnterInfo.tagMCBuyInfo { FBID = (uint)map, BuyCount = (byte)visits.Bought.GetValueOrDefault(map) }),
        });
    }

    /// <summary>The grades of a dungeon's first nine lines as decimal digits, line 0 as the last digit.</summary>
    static uint PackGrades(DailyVisits visits, int map) =>
        Enumerable.Range(0, GradesPerNumber).Reverse()
            .Aggregate(0u, (sum, line) => sum * 10 + (uint)visits.Grades.GetValueOrDefault(map * 10 + line));

    /// <summary>The hero's best grade; 0 if he has never won.</summary>
    internal static int GetGrade(Hero hero, int map, int line) => GetVisits(hero).Grades.GetValueOrDefault(map * 10 + line);

    void SaveGrade(Hero hero, DungeonPlan plan, int grade)
    {
        var grades = GetVisits(hero).Grades;
        grades[plan.Map * 10 + plan.Line] = Math.Max(grade, grades.GetValueOrDefault(plan.Map * 10 + plan.Line));
        SendVisits(hero);
    }

    internal void SaveVictory(Hero hero, int map, int line) => SaveGrade(hero, DungeonPlan.Find(map, line)!, 1);

    /// <summary>Pays the visit to a personal boss. It is free until the hero has defeated that boss once.</summary>
    internal bool TryEnterPersonalBoss(Hero hero, int line)
    {
        if (FindConfig(MapIds.PersonalBoss, line) is not { } row || hero.Level < row.LVLimitMin) return false;
        return GetVisits(hero).Grades.GetValueOrDefault(MapIds.PersonalBoss * 10 + line) == 0 || Pay(hero, row);
    }

    /// <summary>Uses up several visits at once. Returns false if the hero's level is too low or he has too few.</summary>
    internal bool TryPayVisits(Hero hero, int map, int line, int visits)
    {
        if (FindConfig(map, line) is not { } row || hero.Level < row.LVLimitMin || GetVisitsLeft(hero, map) < visits) return false;
        for (int i = 0; i < visits; i++) Pay(hero, row);
        return true;
    }

    internal bool TrySweepPersonalBoss(Hero hero, int line) =>
        FindConfig(MapIds.PersonalBoss, line) is { SweepLVLimit: > 0 } row && hero.Level > row.SweepLVLimit
        && GetVisits(hero).Grades.GetValueOrDefault(MapIds.PersonalBoss * 10 + line) > 0 && Pay(hero, row);

    internal void SaveSoloVictory(Hero hero, int map, int line)
    {
        const int best = 5;
        GetVisits(hero).Grades[map * 10 + line] = best;
        SendVisits(hero);
    }

    void Answer(Hero hero, CA575_tagCMBuyEnterCount request) =>
        TryBuyVisit(hero, (int)request.FBID, bought => GetVisitPrice((int)request.FBID, bought) is { } price
            && World.Get<Wallet>().Pay(hero, Money.Diamonds, price));

    /// <param name="pay">Takes the price, which depends on how many visits were bought today. Returns false if the hero can't pay.</param>
    static bool TryBuyVisit(Hero hero, int map, Predicate<int> pay)
    {
        var visits = GetVisits(hero);
        int bought = visits.Bought.GetValueOrDefault(map);
        if (ServerTables<DungeonOpenTimeConfig>.Get(map) is not { BuyTimesID: > 0 and var privilege }
            || bought >= Vip.GetPrivilege(hero, privilege) || !pay(bought)) return false;
        visits.Bought[map] = bought + 1;
        SendVisits(hero);
        return true;
    }

    /// <summary>Some tickets pay for one more visit to their dungeon. It counts as one of those that can be bought today.</summary>
    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        const int visitEffect = 3108;
        if (stack.Row is not { Effect1: visitEffect, EffectValueA1: var map }) return false;
        count = 1;
        bool isAdded = TryBuyVisit(hero, map, static _ => true);
        if (!isAdded) Notices.Send(hero, "Dungeon_NoMoreAdded");
        return isAdded;
    }

    /// <summary>Price of the next additional visit, or null if none is sold.</summary>
    static int? GetVisitPrice(int map, int bought) =>
        (string?)RecordReading.TryParse(ServerTables.Text("BuyFBCntCost"))?[$"{map}"] is { } formula
            ? DungeonOpenTimeConfig.GetEntryPrice(formula, bought) : null;

    /// <summary>Sweeps a dungeon that the hero has won before: he gets the rewards of a visit without a fight.</summary>
    void Answer(Hero hero, CA505_tagCMBeginFBWipeOut request)
    {
        int map = (int)request.MapID;
        if (map == MapIds.PersonalBoss) { World.Get<CustomScenes>().SweepPersonalBoss(hero, request.LineID); return; }
        if (runs.ContainsKey(hero.ID)) { Notices.Send(hero, InDungeon); return; }
        if (map == MapIds.RuneTower) { World.Get<RuneTower>().Sweep(hero); return; }
        if (DungeonPlan.Find(map, request.LineID) is not { } plan || FindConfig(map, plan.Line) is not { } row)
            return;
        if (map == MapIds.IceVein && hero.Level >= row.SweepLVLimit)
        {
            SweepVein(hero, plan);
            return;
        }
        if (row.SweepLVLimit == 0 || hero.Level < row.SweepLVLimit
            || GetVisits(hero).Grades.GetValueOrDefault(map * 10 + plan.Line) == 0) return;
        if (GetVisitsLeft(hero, map) < 1) { Notices.Send(hero, NoVisitsLeft); return; }
        // Sweep item and ticket are taken together or not at all.
        if (!World.Get<Shop>().TryTakeOrBuy(hero, (row.SweepItemID, row.SweepCostCnt, SweepItemPrice),
            (row.TicketID, GetTicketCost(hero, row), row.TicketPrice))) return;
        CountVisit(hero, map);
        Reward(hero, plan, GetVisits(hero).Grades[map * 10 + plan.Line], new() { ["isPass"] = 1, ["isSweep"] = 1 });
    }
}
