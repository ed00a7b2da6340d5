using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Bag = PracticeWorld.Features.Packs;

namespace Client.Tests.Events;

public class WelcomeTests
{
    const int Tea = 3006, Pup = 1801, Whetstone = 3231;

    /// <summary>What a day has brought waits; nothing is given before its time, and nothing twice.</summary>
    [Fact]
    public void DaysAndLevelsGiveOnce() => Fresh.Run(static () =>
    {
        using var world = new Counter(25);
        int Held(int item) => Bag.Count(world.Hero, item);
        void Day(byte day) => world.Ask(new CAA01_tagCMGetTotalLoginDayAward { Index = day });
        void Level(uint gift) => world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 5, DataEx = gift });
        void Come() => world.Do(() => world.Get<Welcome>().AtLogin(world.Hero));

        Come();
        Come();
        int tea = Held(Tea);
        Day(0);
        Day(2);
        Day(1);
        Day(1);
        Assert.Equal((tea + 5, 0, 1), (Held(Tea), Held(Pup), world.Last<HAA01_tagMCTotalLoginDayCntInfo>()!.AwardInfo));
        world.Clock.Move(3 * 24 * 3600);
        Come();
        Day(2);
        Assert.Equal((1, 3), (Held(Pup), world.Last<HAA01_tagMCTotalLoginDayCntInfo>()!.AwardInfo));

        int stones = Held(Whetstone);
        Level(3);
        Level(2);
        Level(2);
        Assert.Equal((stones + 5, 2u, 0u), (Held(Whetstone), world.Last<HA30B_tagMCPlayerLVAwardGetRecord>()!.LVAwardGetRecord,
            world.Last<HA30B_tagMCPlayerLVAwardGetRecord>()!.VIPAwardRecord));
    });

    [Fact]
    public void EachDayKnowsItsGift() => Fresh.Run(static () =>
    {
        Meadow.Begin();
        var model = ModelCenter.Instance.GetModel<InSevenDayModel>();
        string Told(int days, int taken)
        {
            model.GetAwardMessage(days, taken);
            return string.Concat(model.RewardForDic.Values.Select(static state => state < 0 ? "-" : $"{state}"));
        }
        Assert.Equal(["100----", "0------", "101----", "1111111"], [Told(3, 1), Told(0, 0), Told(2, 5), Told(7, 127)]);
    });
}
