namespace PracticeWorld.Features;

// Help inside a dungeon: healing with a cooldown, and an item that monsters in the kylin halls drop.
sealed partial class Dungeons
{
    const float RatioUnit = 10000;

    /// <summary>When the hero was last healed, by map and price. After the clock was set back, this can lie in the future.</summary>
    sealed class LastHeals { public Dictionary<string, DateTime> Last = []; }

    internal static int GetKylinHallItem(Hero hero) => hero.MapID == MapIds.KylinHalls && hero.InstanceId != NoInstance
        && ServerTables<FuncConfigConfig>.Get("KirinNpc")?.Numerical2.Split('|') is { } all && hero.Saved<ReturnPosition>().Line < all.Length
            ? int.Parse(all[hero.Saved<ReturnPosition>().Line]) : 0;

    /// <summary>True if the hero is in this dungeon, also if it is a room of the cross-server, where he has no run of his own.</summary>
    bool IsInside(Hero hero, int map) =>
        runs.TryGetValue(hero.ID, out var run) ? run.Plan.Map == map : hero.InstanceId != NoInstance && hero.MapID == map;

    internal static void SendHealTimes(Hero hero) => hero.Send(new HB215_tagMCFBBuyBuffInfo
    {
        InfoList = [.. hero.Saved<LastHeals>().Last.Select(static one => new HB215_tagMCFBBuyBuffInfo.tagMCFBBuyBuffTime
        {
            MapID = uint.Parse(one.Key.Split('_')[0]), MoneyCnt = ushort.Parse(one.Key.Split('_')[1]),
            BuyTime = Features.ServerTime.ToTimestamp(one.Value),
        })],
    });

    void Answer(Hero hero, CB10A_tagCMFBBuyBuff request)
    {
        if (!IsInside(hero, (int)request.MapID) || World.Get<HeroHealth>().IsDead(hero)) return;
        if (ServerTables<DungeonUseBuffConfig>.All.FirstOrDefault(row => row.DataMapId == request.MapID
            && row.MoneyCnt == request.MoneyCnt) is not { } offer)
            return;
        var (last, key) = (hero.Saved<LastHeals>().Last, $"{offer.DataMapId}_{offer.MoneyCnt}");
        if ((Clocks.Now - last.GetValueOrDefault(key)).Duration().TotalSeconds < offer.CD) return;
        if (!World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)offer.MoneyCnt)) return;
        last[key] = Clocks.Now;
        float share = (ServerTables<SkillConfig>.Get(offer.BuffID)?.EffectValue11 ?? 0) / RatioUnit;
        World.Get<HeroHealth>().Heal(hero, (uint)(World.Get<HeroHealth>().GetAttributes(hero)[HeroAttributes.Health] * share),
            showsNumber: true);
        SendHealTimes(hero);
    }
}
