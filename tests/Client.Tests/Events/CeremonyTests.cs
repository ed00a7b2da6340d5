using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Events;

public class CeremonyTests
{
    const int Day = 24 * 3600, Small = 9551, SmallFireworkGood = 9541, NewYearGood = 9543;
    const byte GiftReward = 13, PartyReward = 14;

    /// <summary>Claimed rewards are known in whatever order the records arrive, and there is no hint when the campaign is over.</summary>
    [Fact]
    public void Claimed_rewards_are_known_in_any_order_of_records() => Fresh.Run(static () =>
    {
        _ = new UITestDriver();
        PackageRegedit.Init();
        ConfigInitiator.SyncInit();
        foreach (var table in (string[])["FuncConfig", "AllPeopleParty", "AllPeoplePartyAward", "UniquenessArrive"])
            TableClass.Find(table)!.Init(true);
        TimeUtility.ServerNow = new(2024, 3, 7, 12, 0, 0);
        var fair = FairylandCeremonyModel.Instance;
        void SendCampaign(string to) =>
            TestClient.Receive(new HAC09_tagGCFairyCeremonyInfo { StartDate = to == "" ? "" : "2024-03-07", EndtDate = to, WorldLV = 80 });
        TestClient.Receive(new HAA15_tagMCAllPeoplePartyInfo { CurPoint = 60, AwardRecord = 0b01, BuyCountList = [] });
        SendCampaign("2024-03-09");
        Assert.Equal("Already Reach Not", string.Join(' ', fair.GetPeoplePartAwardlist().Take(3)
            .Select(award => fair.GetPeopleAwardRecordByIndex(award.Index) ? "Already" : fair.IsReady(award) ? "Reach" : "Not")));
        Assert.Equal(RedPointState.Simple, fair.peopleRedp.state);
        SendCampaign("");
        Assert.Equal(RedPointState.None, fair.peopleRedp.state);
    });

    [Theory]
    [InlineData(79, 0)]
    [InlineData(80, 1)]
    [InlineData(139, 1)]
    [InlineData(1000, -1)]
    public void Gifts_depend_on_the_level_of_the_world(int level, int band) => Fresh.Run(() =>
        Assert.Equal(band, new CeremonyRules("X", static _ => new() { Numerical1 = """{"3":[[1,79],[80,139],[140,999]],"03":1,"x":2}""" }, [], [], [])
            .GetWorldLvIndex(CeremonyType.WholePeople, level)));

    [Fact]
    public void A_ceremony_gives_gifts_sells_goods_and_mails_the_rest() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        int CountInBag(int item) => Store.Count(world.Hero, item);
        bool TryBuy(int good)
        {
            world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)good, BuyCount = 1 });
            return world.Last<HA811_tagMCShoppingResult>() is not null;
        }
        void ClaimReward(byte kind, int place = 0) => world.Ask(new CA504_tagCMPlayerGetReward { RewardType = kind, DataEx = (uint)place });
        world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Copper, 90000));
        Assert.False(TryBuy(SmallFireworkGood));

        // The ceremony runs from day 25 to day 27.
        world.Clock.Move(24 * Day);
        world.Do(() => world.Get<FairylandCeremony>().OnLogin(world.Hero));
        for (int i = 0; i < 2; i++) ClaimReward(GiftReward);
        Assert.Equal(5, CountInBag(Small));
        Assert.Equal((true, false, 6), (TryBuy(SmallFireworkGood), TryBuy(NewYearGood), CountInBag(Small)));

        // Each of the three fireworks gives one of three items.
        int[] before = [CountInBag(3231), CountInBag(4151), CountInBag(150)];
        int place = Store.GetPack(world.Hero, PackType.Item).First(static one => one.Value.Item == Small).Key;
        world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)place, UseCnt = 3 });
        Assert.Equal([1, 2, 2], [CountInBag(3231) - before[0], CountInBag(4151) - before[1], CountInBag(150) - before[2]]);
        Assert.Equal((3u, 3), (world.Last<HAA14_tagMCXJSDRecharge>()!.FirewordsScore, CountInBag(Small)));

        // 15 points for fireworks and 10 for a purchase are enough for the first party reward, which can be claimed once.
        int stones = CountInBag(3231);
        for (int i = 0; i < 2; i++) ClaimReward(PartyReward);
        ClaimReward(PartyReward, 1);
        Assert.Equal(10, CountInBag(3231) - stones);

        // The hero, Ben and Cai lead the ranking for fireworks. Ben and Cai have not claimed their gifts, which are mailed.
        var (ben, cai) = (world.Add("Ben", 60), world.Add("Cai", 60));
        world.Do(() =>
        {
            foreach (var (hero, times) in ((Hero, int)[])[(world.Hero, 90), (ben, 80), (cai, 70)])
                world.World.ReportActivity(hero, HeroActivity.LetOffFirework, times, Small);
            world.Sent.Clear();
        });
        world.Wait(4 * Day);
        world.Wait(6);
        static Mail.Letter[] Letters(Hero hero, string kind) => [.. hero.Saved<Mail.Mailbox>().Mails.Where(letter => letter.Text.Contains(kind))];
        foreach (var (hero, rank) in ((Hero, int)[])[(world.Hero, 1), (ben, 2), (cai, 3)])
            Assert.Contains($"'{rank}'", Assert.Single(Letters(hero, "Ceremony_Place")).Text);
        foreach (var hero in (Hero[])[ben, cai])
            Assert.Contains(Letters(hero, "SecondTry").SelectMany(static letter => letter.Items), static thing => thing.Item == Small);
    });
}
