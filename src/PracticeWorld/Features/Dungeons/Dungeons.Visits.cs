using Newtonsoft.Json.Linq;
using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// How often a hero may go in on one day. Tickets and diamonds open the door once more.
sealed partial class Dungeons
{
    const int GradesInANumber = 9, SweepItemPrice = 10;

    sealed class DailyVisits
    {
        public DateTime Day;
        public Dictionary<int, int> Entered = [], Bought = [];
        /// <summary>Where a broken line has cost him nothing today. Once each: nobody leaves that way in order to begin anew.</summary>
        public HashSet<int> Spared = [];
        public Dictionary<int, VisitRegain> Regained = [];
        /// <summary>The best grade by map and line; it stays.</summary>
        public Dictionary<int, int> Grades = [];
    }

    static DailyVisits Of(Hero hero)
    {
        var visits = hero.Saved<DailyVisits>();
        if (!ClockChanges.IsNewDay(visits.Day, Clocks.Device.Date)) return visits;
        visits.Day = Clocks.Device.Date;
        visits.Entered.Clear();
        visits.Bought.Clear();
        visits.Spared.Clear();
        visits.Regained.Clear();
        return visits;
    }

    internal static int EnteredToday(Hero hero, int map) => Of(hero).Entered.GetValueOrDefault(map);

    static int Left(Hero hero, int map) => Of(hero) is var visits && ServerTables<DungeonOpenTimeConfig>.Get(map) is { } row
        ? row.DayTimes + Extra(hero, row) + More(hero, visits, map) + (visits.Regained.GetValueOrDefault(map)?.Count ?? 0)
            - visits.Entered.GetValueOrDefault(map) : 0;

    /// <summary>Where very old ones sleep no visit is for sale: guests of honour have more of them.</summary>
    static int More(Hero hero, DailyVisits visits, int map) =>
        map == MapIds.ElderGods ? Vip.Privilege(hero, (int)VipPrivilegeType.ForbiddenArea) : visits.Bought.GetValueOrDefault(map);

    static int Extra(Hero hero, DungeonOpenTimeConfig row) => row.ExtraTimesID > 0 ? row.GetVipExtra(Vip.Privilege(hero, row.ExtraTimesID)) : 0;

    /// <summary>One visit and its tickets. False when he has not got them; then nothing is gone.</summary>
    internal bool Pay(Hero hero, DungeonConfig row)
    {
        if (Left(hero, row.DataMapID) < 1 || row.DataMapID == MapIds.IceVein && !PayGallery(hero, row.LineID)) return false;
        if (TicketsFor(hero, row) is > 0 and var tickets && !TakeOrPay(hero, row.TicketID, tickets, row.TicketPrice)) return false;
        Count(hero, row.DataMapID);
        return true;
    }

    /// <summary>One more visit of today.</summary>
    internal void Count(Hero hero, int map)
    {
        Of(hero).Entered[map] = Of(hero).Entered.GetValueOrDefault(map) + 1;
        TellVisits(hero);
        World.Get<DailyQuests>().Earned(hero);
    }

    /// <summary>His line broke: the visit and its tickets are still his.</summary>
    internal void GiveBack(Hero hero, DungeonConfig row)
    {
        GiveBack(hero, row.DataMapID, 1);
        if (TicketsFor(hero, row) is > 0 and var tickets) World.Get<Mail>().GiveOrMail(hero, row.TicketID, tickets);
    }

    internal void GiveBack(Hero hero, int map, int visits)
    {
        Of(hero).Entered[map] = Math.Max(0, EnteredToday(hero, map) - visits);
        TellVisits(hero);
    }

    static int TicketsFor(Hero hero, DungeonConfig row) => row is { TicketID: > 0, TicketCostCnt: { Length: > 0 } prices }
        ? prices[Math.Min(Of(hero).Entered.GetValueOrDefault(row.DataMapID), prices.Length - 1)] : 0;

    /// <summary>Whether <see cref="Pay"/> would say yes.</summary>
    static bool CanPay(Hero hero, DungeonConfig row)
    {
        int lacks = Math.Max(0, TicketsFor(hero, row) - Packs.Count(hero, row.TicketID));
        return Left(hero, row.DataMapID) > 0 && (lacks == 0 || row.TicketPrice > 0 && Wallet.Of(hero, Money.Diamonds) >= row.TicketPrice * lacks);
    }

    /// <summary>What he lacks of it costs diamonds; his client has asked him. False when he cannot pay: then nothing is gone.</summary>
    bool TakeOrPay(Hero hero, int item, int count, int price)
    {
        int has = Math.Min(count, Packs.Count(hero, item));
        if (has < count && (price <= 0 || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)(price * (count - has))))) return false;
        if (has > 0) World.Get<Packs>().Take(hero, item, has);
        return true;
    }

    internal static void TellVisits(Hero hero)
    {
        var visits = Of(hero);
        var rows = ServerTables<DungeonOpenTimeConfig>.All;
        int[] maps = [.. rows.Select(static row => row.DataMapID)];
        hero.Send(new HA320_tagMCPlayerFBInfoData
        {
            FBDataList = [.. rows.Select(row => new HA320_tagMCPlayerFBInfoData.tagMCFBInfo
            {
                FBID = (uint)row.DataMapID, EnterCnt = (ushort)visits.Entered.GetValueOrDefault(row.DataMapID),
                ItemAddCnt = (byte)Extra(hero, row), PassGrade = [Packed(visits, row.DataMapID)],
            })],
        });
        hero.Send(new HA3BD_tagMCBuyEnterInfo
        {
            FBInfo = Array.ConvertAll(maps, map =>
                new HA3BD_tagMCBuyEnterInfo.tagMCBuyInfo { FBID = (uint)map, BuyCount = (byte)visits.Bought.GetValueOrDefault(map) }),
        });
    }

    /// <summary>One digit for each of the first lines, the first one last.</summary>
    static uint Packed(DailyVisits visits, int map) =>
        Enumerable.Range(0, GradesInANumber).Reverse()
            .Aggregate(0u, (sum, line) => sum * 10 + (uint)visits.Grades.GetValueOrDefault(map * 10 + line));

    /// <summary>The best one that he has had there; 0 before he has won.</summary>
    internal static int GradeOf(Hero hero, int map, int line) => Of(hero).Grades.GetValueOrDefault(map * 10 + line);

    void NoteGrade(Hero hero, DungeonPlan plan, int grade)
    {
        var grades = Of(hero).Grades;
        grades[plan.Map * 10 + plan.Line] = Math.Max(grade, grades.GetValueOrDefault(plan.Map * 10 + plan.Line));
        TellVisits(hero);
    }

    internal void NoteWon(Hero hero, int map, int line) => NoteGrade(hero, DungeonPlan.Find(map, line)!, 1);

    /// <summary>Each den may be entered for nothing until its beast has fallen once.</summary>
    internal bool EntersDen(Hero hero, int line)
    {
        if (FindConfig(MapIds.PersonalBoss, line) is not { } row || hero.Level < row.LVLimitMin) return false;
        return Of(hero).Grades.GetValueOrDefault(MapIds.PersonalBoss * 10 + line) == 0 || Pay(hero, row);
    }

    /// <summary>As many visits as that; false when he is too young or has not got them.</summary>
    internal bool Enters(Hero hero, int map, int line, int visits)
    {
        if (FindConfig(map, line) is not { } row || hero.Level < row.LVLimitMin || Left(hero, map) < visits) return false;
        for (int i = 0; i < visits; i++) Pay(hero, row);
        return true;
    }

    internal bool SweepsDen(Hero hero, int line) => FindConfig(MapIds.PersonalBoss, line) is { SweepLVLimit: > 0 } row && hero.Level > row.SweepLVLimit
        && Of(hero).Grades.GetValueOrDefault(MapIds.PersonalBoss * 10 + line) > 0 && Pay(hero, row);

    internal void WonOwn(Hero hero, int map, int line)
    {
        const int best = 5;
        Of(hero).Grades[map * 10 + line] = best;
        TellVisits(hero);
    }

    void Answer(Hero hero, CA575_tagCMBuyEnterCount wish)
    {
        int map = (int)wish.FBID;
        var visits = Of(hero);
        if (ServerTables<DungeonOpenTimeConfig>.Get(map) is not { BuyTimesID: > 0 and var privilege }) return;
        int bought = visits.Bought.GetValueOrDefault(map);
        if (bought >= Vip.Privilege(hero, privilege) || PriceOfEntry(map, bought) is not { } price
            || !World.Get<Wallet>().Pay(hero, Money.Diamonds, price)) return;
        visits.Bought[map] = bought + 1;
        TellVisits(hero);
    }

    /// <summary>Null where none is for sale.</summary>
    static uint? PriceOfEntry(int map, int bought)
    {
        if (JObject.Parse(ServerTables<FuncConfigConfig>.Get("BuyFBCntCost")?.Numerical1 ?? "{}")[$"{map}"] is not { } formula) return null;
        var price = new Equation();
        price.AddKeyValue("hasBuyCnt", bought);
        return price.Eval<uint>($"{formula}");
    }

    /// <summary>Whoever has won with the best grade may send his shadow: the spoils of a visit without the visit.</summary>
    void Answer(Hero hero, CA505_tagCMBeginFBWipeOut wish)
    {
        int map = (int)wish.MapID;
        if (map == MapIds.PersonalBoss) { World.Get<CustomScenes>().SweepDen(hero, wish.LineID); return; }
        if (map == MapIds.RuneTower) { if (!runs.ContainsKey(hero.ID)) World.Get<RuneTower>().ReadAgain(hero); return; }
        if (DungeonPlan.Find(map, wish.LineID) is not { } plan || FindConfig(map, plan.Line) is not { } row)
            return;
        if (map == MapIds.IceVein && hero.Level >= row.SweepLVLimit && !runs.ContainsKey(hero.ID))
        {
            SweepVein(hero, plan);
            return;
        }
        if (row.SweepLVLimit == 0 || hero.Level < row.SweepLVLimit
            || Of(hero).Grades.GetValueOrDefault(map * 10 + plan.Line) == 0 || runs.ContainsKey(hero.ID)) return;
        // Shadow and ticket together or neither.
        if (Left(hero, map) < 1 || !World.Get<Shop>().Procure(hero, (row.SweepItemID, row.SweepCostCnt, SweepItemPrice),
            (row.TicketID, TicketsFor(hero, row), row.TicketPrice))) return;
        Count(hero, map);
        Reward(hero, plan, Of(hero).Grades[map * 10 + plan.Line], new() { ["isPass"] = 1, ["isSweep"] = 1 });
    }
}
