using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Bag = PracticeWorld.Features.Packs;

namespace Client.Tests.Events;

public class SevenDayGiftTests
{
    const int FirstDayGiftId = 3012, SecondDayGiftId = 6321, WhetstoneId = 3231;

    /// <summary>Gifts of earlier days can still be claimed. None can be claimed before its day, or twice.</summary>
    [Fact]
    public void Gifts_for_days_and_levels_are_claimed_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(25);
        int Held(int item) => Bag.Count(world.Hero, item);
        void Day(byte day) => world.Ask(new CAA01_tagCMGetTotalLoginDayAward { Index = day });
        void Level(uint gift) => world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 5, DataEx = gift });
        void LogIn() => world.Do(() => world.Get<SevenDayGifts>().OnLogin(world.Hero));

        LogIn();
        LogIn();
        int before = Held(FirstDayGiftId);
        Day(0);
        Day(2);
        Day(1);
        Day(1);
        Assert.Equal((before + 2, 0, 1), (Held(FirstDayGiftId), Held(SecondDayGiftId), world.Last<HAA01_tagMCTotalLoginDayCntInfo>()!.AwardInfo));
        world.Clock.Move(3 * 24 * 3600);
        LogIn();
        Day(2);
        Assert.Equal((1, 3), (Held(SecondDayGiftId), world.Last<HAA01_tagMCTotalLoginDayCntInfo>()!.AwardInfo));

        int stones = Held(WhetstoneId);
        Level(4);
        world.Hero.Level = 19;
        Level(2);
        Assert.Equal(stones, Held(WhetstoneId));
        world.Hero.Level = 20;
        for (int i = 0; i < 2; i++) Level(2);
        Assert.Equal((stones + 10, 2u, 0u), (Held(WhetstoneId), world.Last<HA30B_tagMCPlayerLVAwardGetRecord>()!.LVAwardGetRecord,
            world.Last<HA30B_tagMCPlayerLVAwardGetRecord>()!.VIPAwardRecord));
    });

    /// <summary>When a gift is claimed, the window goes on to the next day, but not if the player has selected another day meanwhile.</summary>
    [Fact]
    public void A_late_answer_leaves_the_selected_day() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        static void Receive(int claimedDays) => InSevenDayModel.Instance.GetAwardMessage(3, claimedDays);
        static FeaturesType[] Days() => [.. WindowCenter.Instance.Get<InSevenDayWin>()!.Owner.FindAllBelow<FeaturesType>()];
        static int SelectedDay() => Array.FindIndex(Days(), static day => day.ImageSelected!.Active) + 1;
        Receive(0b001);
        WindowCenter.Instance.Open<InSevenDayWin>();
        TestClient.Play.Wait(1);
        Assert.Equal(2, SelectedDay());
        Receive(0b011);
        Assert.Equal(3, SelectedDay());
        Days()[0].Button!.OnClick(new());
        Receive(0b111);
        Assert.Equal(1, SelectedDay());
    });

    /// <summary>A prayer uses the free one first, then incense, then diamonds, for which there is a daily limit.</summary>
    [Fact]
    public void Prayers_are_free_first_then_cost_incense_then_diamonds() => Fresh.Run(static () =>
    {
        const byte copper = 13, exp = 14;
        using var world = new TestWorld(40);
        var purse = world.Get<Wallet>();
        world.Do(() => { purse.Add(world.Hero, Money.Diamonds, 40); world.Get<Bag>().TryAdd(world.Hero, 9502); });
        string Wish(byte kind)
        {
            uint coins = Wallet.GetAmount(world.Hero, Money.Copper), gems = Wallet.GetAmount(world.Hero, Money.Diamonds);
            world.Ask(new CA530_tagCMBuySomething { Type = kind });
            return $"{Wallet.GetAmount(world.Hero, Money.Copper) - coins} for {gems - Wallet.GetAmount(world.Hero, Money.Diamonds)}";
        }
        Assert.Equal(["12000 for 0", "12000 for 0", "12000 for 5", "12000 for 10"], [Wish(copper), Wish(copper), Wish(copper), Wish(copper)]);
        Assert.Equal(["0 for 10", "0 for 20", "0 for 30"], [Wish(exp), Wish(exp), Wish(exp)]);
        Assert.NotEqual(0u, world.Last<HB405_tagMCAddExp>()?.Exp ?? 0);
        Assert.Equal("0 for 0", Wish(exp));
        world.Clock.Move(8 * 3600 - 60);
        Assert.Equal("12000 for 15", Wish(copper));
        world.Clock.Move(60);
        Assert.Equal(["8000 for 0", "0 for 0"], [Wish(copper), Wish(copper)]);
    });

    [Fact]
    public void Each_day_shows_the_state_of_its_gift() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var model = InSevenDayModel.Instance;
        string DescribeDays(int days, int taken)
        {
            model.GetAwardMessage(days, taken);
            return string.Concat(model.RewardForDic.Values.Select(static state => state < 0 ? "-" : $"{state}"));
        }
        Assert.Equal(["100----", "0------", "101----", "1111111"],
            [DescribeDays(3, 1), DescribeDays(0, 0), DescribeDays(2, 5), DescribeDays(7, 127)]);
    });
}
