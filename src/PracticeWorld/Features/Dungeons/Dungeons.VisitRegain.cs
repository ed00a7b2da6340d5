using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

// Visits that are regained over time, up to a daily limit. The timer runs while visits are missing.
sealed partial class Dungeons
{
    sealed class VisitRegain
    {
        public int Count;
        public DateTime? Next;
    }

    /// <summary>By map: the daily limit, and the seconds until the next visit is regained.</summary>
    static Dictionary<int, int[]> RegainRules =>
        field ??= JObject.Parse(ServerTables<FuncConfigConfig>.Get("FBCntRegainInterval")?.Numerical1 ?? "{}").ToObject<Dictionary<int, int[]>>()!;

    /// <summary>Adds regained visits, also for hours in which the player was offline. Returns true if anything has changed.</summary>
    static bool RegainVisits(Hero hero)
    {
        bool changes = false;
        foreach (var (map, rule) in RegainRules)
        {
            var regained = GetVisits(hero).Regained;
            var regain = regained.TryGetValue(map, out var known) ? known : regained[map] = new();
            var (count, next, wait) = (regain.Count, regain.Next, TimeSpan.FromSeconds(rule[1]));
            bool IsVisitMissing() => regain.Count < rule[0] && ServerTables<DungeonOpenTimeConfig>.Get(map) is { } row
                && GetVisitsLeft(hero, map) < row.DayTimes + GetVipVisits(hero, row);
            while (regain.Next <= Clocks.Now)
            {
                if (IsVisitMissing()) regain.Count++;
                regain.Next = IsVisitMissing() ? regain.Next + wait : null;
            }
            if (regain.Next is null && IsVisitMissing()) regain.Next = Clocks.Now + wait;
            changes |= regain.Count != count || regain.Next != next;
        }
        return changes;
    }

    static void SendRegainTimes(Hero hero) => hero.Send(new HB209_tagMCFBCntRegainRemainTime
    {
        InfoList = [.. GetVisits(hero).Regained.Select(static one => new HB209_tagMCFBCntRegainRemainTime.tagInfo
        {
            DataMapID = (uint)one.Key, RegainCnt = (byte)one.Value.Count,
            RemainTime = (uint)Math.Max(0, ((one.Value.Next ?? Clocks.Now) - Clocks.Now).TotalSeconds),
        })],
    });
}
