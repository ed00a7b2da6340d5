namespace PracticeWorld.Features;

// Items with a limited number of uses a day. Some items share one limit.
public sealed partial class Packs
{
    sealed class DailyUses { public Dictionary<int, int> Times = []; }

    static readonly Lazy<int[]> limitedItems =
        new(static () => [.. ServerTables<ItemConfig>.All.Where(static row => row.MaxSkillCnt > 0).Select(static row => row.ID)]);
    static readonly Lazy<int[][]> sharedLimits = new(static () =>
        RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("ShareUseCntItem")?.Numerical1)?.ToObject<int[][]>() ?? []);

    static int GetUsesLeft(Hero hero, ItemConfig row)
    {
        if (row.MaxSkillCnt < 1) return int.MaxValue;
        var (itemsWithSharedLimit, times) =
            (Array.Find(sharedLimits.Value, group => group.Contains(row.ID)) ?? [row.ID], hero.SavedToday<DailyUses>().Times);
        return Math.Max(0, row.MaxSkillCnt - itemsWithSharedLimit.Sum(item => times.GetValueOrDefault(item)));
    }

    static void CountLimited(Hero hero, ItemConfig row, int count)
    {
        if (row.MaxSkillCnt < 1) return;
        var times = hero.SavedToday<DailyUses>().Times;
        times[row.ID] = times.GetValueOrDefault(row.ID) + count;
        SendDailyUses(hero, row.ID);
    }

    /// <summary>Sends counts of 0 too, because the client keeps the old ones otherwise.</summary>
    static void SendDailyUses(Hero hero, params int[] items) => hero.Send(new HA809_tagMCItemDayUseCntInfo
    {
        ItemUseCntList = Array.ConvertAll(items, item => new HA809_tagMCItemDayUseCntInfo.tagItemUseCnt
        {
            ItemID = (uint)item, UseCnt = (ushort)hero.SavedToday<DailyUses>().Times.GetValueOrDefault(item),
        }),
    });

    public override void OnNewDay(Hero hero) => SendDailyUses(hero, limitedItems.Value);
}
