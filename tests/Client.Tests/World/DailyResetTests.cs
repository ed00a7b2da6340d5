using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.World;

public class DailyResetTests
{
    /// <summary>
    /// Records that change without a daily reset: countdowns, health, mails that arrive one by one, and achievements that are noticed later.
    /// </summary>
    static readonly HashSet<Type> ignoredRecords =
    [
        typeof(HAA08_tagMCFirstGoldTime), typeof(HA806_tagMCMysticalShopTimeInfo), typeof(HA9A1_tagGCQueryCompensationResult),
        typeof(HA340_tagMCSuccessInfoList), typeof(HA709_tagObjInfoListRefresh), typeof(HA318_tagMCFreeGoodsInfo),
    ];

    static string ToText(GameNetPackBasic record)
    {
        record.WriteToBytes();
        return $"{record.GetType().Name} {Convert.ToHexString(record.ToPlainBytes())}";
    }

    /// <summary>
    /// At midnight a player who is online receives every record that a login a moment later would send. Otherwise his client would keep
    /// yesterday's values.
    /// </summary>
    [Fact]
    public void The_daily_reset_sends_what_a_login_would_send()
    {
        using var world = new TestWorld(150);
        var evening = SpendDay(world);
        world.Wait(24 * 3600);
        var midnight = GetSentRecords(world, feature => feature.OnNewDay(world.Hero));
        Assert.Empty(GetSentRecords(world, feature => feature.OnLogin(world.Hero)).Except(evening).Except(midnight));
    }

    /// <summary>Records that name the date or an hour of it.</summary>
    static readonly HashSet<Type> timeDependentRecords =
    [
        typeof(HA005_tagOpenServerDay), typeof(HA902_tagGCGameWorldBossInfo), typeof(HA904_tagGCDogzNPCRefreshTime),
        typeof(HAA0D_tagMCActLoginAwardPlayerInfo), typeof(HA816_tagMCMysticalShopInfo),
    ];

    /// <summary>
    /// The device's clock is set back over midnight, for example in another time zone. Daily limits aren't reset again, so nothing can be claimed
    /// twice.
    /// </summary>
    [Fact]
    public void A_clock_set_back_over_midnight_resets_nothing_again()
    {
        using var world = new TestWorld(150);
        world.Clock.Start = new(2026, 1, 6, 0, 10, 0);
        world.Wait(2);
        var before = SpendDay(world);
        world.Clock.Start = world.Clock.Start.AddHours(-2);
        world.Wait(2);
        var after = GetSentRecords(world, feature => feature.OnLogin(world.Hero)).Except(before);
        Assert.Empty(after.Where(static told => !timeDependentRecords.Any(type => told.StartsWith(type.Name))));
    }

    static HashSet<string> GetSentRecords(TestWorld world, Action<Feature> tell)
    {
        world.Do(() => { world.Sent.Clear(); world.World.ForEachFeature(tell); });
        return [.. world.Sent.Where(static record => !ignoredRecords.Contains(record.GetType())).Select(ToText)];
    }

    /// <summary>Uses up the hero's daily limits. Returns the records that a login sends afterwards.</summary>
    static HashSet<string> SpendDay(TestWorld world)
    {
        const int breakfast = 1128, stool = 14001, hatCollector = 14152;
        world.Do(() =>
        {
            foreach (var deed in Enum.GetValues<HeroActivity>()) world.World.ReportActivity(world.Hero, deed, 30);
            world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, breakfast);
            foreach (int beast in (int[])[stool, hatCollector]) world.Get<WorldBosses>().OnBossKilled(world.Hero, beast, Place.Of(world.Hero), 10);
        });
        world.Ask(new CA323_tagCMUseItems
        {
            ItemIndex = (byte)PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Item)
                .First(static one => one.Value.Item == breakfast).Key, UseCnt = 1,
        });
        foreach (var wish in (GameNetPackBasic[])[new CA530_tagCMBuySomething { Type = 14 }, new CA232_tagCMRefreshMysticalShop(),
            new CAB0C_tagCMDiceEx()])
            world.Ask(wish);
        // The first login changes some data, and titles are noticed some time later.
        GetSentRecords(world, feature => feature.OnLogin(world.Hero));
        for (int i = 0; i < 3; i++) world.Wait(60);
        return GetSentRecords(world, feature => feature.OnLogin(world.Hero));
    }
}
