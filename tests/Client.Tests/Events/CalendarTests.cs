using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.Events;

/// <summary>When campaigns run on the server, and which goods are sold because of them.</summary>
public class CalendarTests
{
    const int Day = 24 * 3600;
    static readonly Operation[] alwaysOn = [Operation.LoginReward, Operation.CZBMGift];

    /// <summary>The first day is a Monday, and the server opened at noon.</summary>
    [Theory]
    [InlineData(1, "OpenServiceAchievement")]
    [InlineData(7, "OpenServiceAchievement")]
    [InlineData(8, "FestivalRedpack SpringFestival boots")]
    [InlineData(14, "")]
    [InlineData(18, "MultipRealmPoint")]
    [InlineData(30, "FestivalRedpack SpringFestival supper")]
    [InlineData(31, "")]
    [InlineData(36, "FestivalRedpack SpringFestival boots")]
    [InlineData(36 + 14, "FestivalRedpack SpringFestival lights")]
    [InlineData(36 + 42, "FestivalRedpack SpringFestival supper")]
    [InlineData(36 + 56, "FestivalRedpack SpringFestival boots")]
    [InlineData(36 + 56 * 40 + 30, "FestivalRedpack SpringFestival cup")]
    public void Campaigns_follow_the_calendar(int day, string expected) => Fresh.Run(() =>
    {
        using var world = new TestWorld();
        world.Clock.Move((day - 1) * Day);
        var calendar = world.Get<Campaigns>();
        var on = Enum.GetValues<Operation>().Except([.. alwaysOn, Operation.NewYearFairyCeremony]).Where(kind => calendar.GetRun(kind).IsOn)
            .Select(static kind => $"{kind}").Order().ToList();
        if (calendar.GetRun(Operation.SpringFestival) is { IsOn: true } feast) on.Add(feast.GetOption("party")!);
        Assert.Equal(expected, string.Join(' ', on));
        Assert.All(alwaysOn, kind => Assert.True(calendar.GetRun(kind).IsOn));
    });

    /// <summary>Goods of a shop that no feature sells must be refused, whatever the client requests.</summary>
    [Fact]
    public void Goods_of_a_closed_shop_cannot_be_bought() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(100);
        foreach (var kind in (Money[])[Money.Diamonds, Money.BoundDiamonds]) world.Do(() => world.Get<Wallet>().Add(world.Hero, kind, 90000));
        bool CanBuy(int good)
        {
            world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)good, BuyCount = 1 });
            return world.Last<HA811_tagMCShoppingResult>() is not null;
        }
        const int draught = 8701, parcel = 8132, cloth = 9551;
        world.Clock.Move(60 * 24 * 3600);
        Assert.Equal([true, false, false], [CanBuy(draught), CanBuy(parcel), CanBuy(cloth)]);
    });
}
