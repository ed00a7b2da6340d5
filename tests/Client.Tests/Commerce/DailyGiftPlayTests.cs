using Vexal.UI;

namespace Client.Tests.Commerce;

public class DailyGiftPlayTests
{
    const int TeaId = 3006, FirstDayGiftId = 3012;

    static WindowCenter Windows => WindowCenter.Instance;
    static int CountInBag(int item) => PackModel.Instance.GetItemCountByID(PackType.Item, item);

    // A player takes the store's free tea, the gift of the day, a prayer and the first sign-in reward, all through the windows.
    [Fact]
    public void Daily_gifts_of_the_store_and_the_events_come_once() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(40);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Campaigns>().Set(Operation.MultipleExp, 1));
        int before = CountInBag(TeaId);
        Windows.Open<StoreWin>();
        Assert.True(player.Sees(static () => Windows.IsOpen<StoreWin>()));
        player.Play.Wait(0.5).Click("Iron Ore").Wait(0.3).Click("Ginger Tea").Wait(0.3).Click("m_Buy");
        Assert.True(player.Sees(() => CountInBag(TeaId) == before + 3, 5));
        Assert.True(StoreModel.Instance.TryGetIsSellOut(StoreConfig.Get(8001), out _));

        Windows.Close<StoreWin>();
        Assert.True(player.Sees(static () => Windows.IsOpen<MainInterfaceWin>() && !Windows.IsOpen<StoreWin>()));
        Windows.Open<OpenServerActivityWin>();
        Assert.True(player.Sees(static () => Windows.IsOpen<LoginRewardWin>()));
        before = CountInBag(TeaId);
        player.Play.Wait(0.5).Click("Claim");
        Assert.True(player.Sees(() => CountInBag(TeaId) == before + 2, 5));
        Assert.True(player.Sees(static () => LoginRewardModel.Instance.priorityOpen == false, 5));
        player.Play.Click("Double experience");
        Assert.True(player.Sees(static () => Windows.IsOpen<MultipleExpWin>() && !Windows.IsOpen<LoginRewardWin>()));
        player.Play.Wait(0.3).Key(Key.Escape);
        Assert.True(player.Sees(static () => Windows.IsOpen<MainInterfaceWin>() && !Windows.IsOpen<MultipleExpWin>()));

        player.Play.Wait(0.5).Click("WelfareBtn");
        Assert.True(player.Sees(static () => Windows.IsOpen<SignInWin>()));
        before = CountInBag(FirstDayGiftId);
        player.Play.Wait(0.5).Click("m_Sign");
        Assert.True(player.Sees(() => CountInBag(FirstDayGiftId) == before + 2, 5));
        player.Play.Wait(0.3).Click("Daily prayer");
        Assert.True(player.Sees(static () => Windows.IsOpen<PrayerWin>()));
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 100));
        Assert.True(player.Sees(static () => UIHelper.GetMoneyCnt(1) >= 100, 5));
        ulong copper = UIHelper.GetMoneyCnt(3);
        player.Play.Wait(0.5).Click("coinPrayerBtn");
        Assert.True(player.Sees(() => UIHelper.GetMoneyCnt(3) == copper + 12000, 5));
        var wishes = PrayerModel.Instance;
        Assert.True(player.Sees(() => wishes.SecondsToFree > 7 * 3600, 5));
        // The second press of a double click must not buy the next prayer, which the button already offers.
        player.Play.Click("coinPrayerBtn");
        Assert.False(player.Sees(() => wishes.coinPrayerCnt > 0, 1));
        // Two presses before the server answers pay only once.
        for (int press = 0; press < 2; press++) wishes.SendCoinPrayer();
        Assert.True(player.Sees(() => wishes.coinPrayerCnt == 1, 5));
        Assert.False(player.Sees(() => wishes.coinPrayerCnt > 1, 0.5));
        // The next free prayer becomes available while the window is open.
        wishes.OnUpdatePrayerData(new() { Infos = [new() { Type = 13, LastFreeTime = (uint)(TimeUtility.AllSeconds - 8 * 3600 + 2) }] });
        Assert.True(player.Sees(static () => UITestDriver.Find("freeCoinPrayerTip") is not null, 8));
        before = CountInBag(FirstDayGiftId);
        player.Play.Wait(0.3).Click("Starter gifts");
        Assert.True(player.Sees(static () => Windows.IsOpen<InSevenDayWin>()));
        player.Play.Wait(0.5).Click("m_ReceiveAwardBtn");
        Assert.True(player.Sees(() => CountInBag(FirstDayGiftId) == before + 2, 5));
    });
}
