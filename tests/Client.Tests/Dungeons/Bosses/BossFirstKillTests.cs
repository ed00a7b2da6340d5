using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Dungeons.Bosses;

public class BossFirstKillTests
{
    const int StoolBossId = 14001, Whetstone = 3231;
    const byte ServerReward = 0, PersonalReward = 1;

    /// <summary>
    /// One player is recorded as the first. Both get a mail and their own reward, each can be claimed once, and unclaimed rewards are mailed.
    /// </summary>
    [Fact]
    public void First_kill_rewards_are_claimed_once_or_mailed() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        int GetBoundDiamonds(Hero hero) => (int)Wallet.GetAmount(hero, Money.BoundDiamonds);
        void ClaimReward(Hero hero, byte what) => world.Ask(new CA901_tagCGGetBossFirstKillAward { NPCID = StoolBossId, AwardType = what }, hero);
        var before = (GetBoundDiamonds(ann), GetBoundDiamonds(ben));
        ClaimReward(ben, ServerReward);
        ClaimReward(ben, PersonalReward);
        Assert.Equal(before, (GetBoundDiamonds(ann), GetBoundDiamonds(ben)));
        world.Do(() => { foreach (var hero in (Hero[])[ann, ben]) world.Get<BossFirstKills>().OnNpcKilled(hero, StoolBossId); });
        world.Ask(new CA001_tagViewUniversalGameRec { ViewType = 31 });
        Assert.Equal("Ann", Assert.Single(world.Last<HA003_tagUniversalGameRecInfo>()!.UniversalGameRec).StrValue3);
        for (int i = 0; i < 2; i++) { ClaimReward(ben, ServerReward); ClaimReward(ben, PersonalReward); }
        Assert.Equal((12 + 5, 10), (GetBoundDiamonds(ben) - before.Item2, Store.Count(ben, Whetstone)));
        foreach (uint[] diamonds in (uint[][])[[17], []])
        {
            world.RunAfter(61 * 24 * 3600, () => { foreach (var hero in (Hero[])[ann, ben]) world.Get<BossFirstKills>().OnLogin(hero); });
            var letters = world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().SelectMany(static one => one.PackList);
            Assert.Equal(diamonds, letters.Where(static one => one.Text.Contains("FirstKill_Over")).Select(static one => one.GoldPaper));
        }
    });

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 1, 1)]
    [InlineData(11, 1, 2)]
    [InlineData(101, 2, 1)]
    [InlineData(100, 0, 1)]
    public void The_reward_state_is_read_from_its_digits(uint state, int own, int letter) => Fresh.Run(() =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        var model = BossFirstBloodModel.Instance;
        TestClient.Receive(new HAB01_tagMCBossFirstKillStateInfo { FirstKillStateList = [new() { NPCID = StoolBossId, FKState = state }] });
        Assert.Equal((own, 0), (model.GetPersonalKillAwardState(StoolBossId), model.GetBossKillAwardState(StoolBossId)));
        if (letter == 0) return;
        var first = new HA003_tagUniversalGameRecInfo.tagUniversalGameRec { Value1 = StoolBossId, StrValue1 = "", StrValue2 = "today",
            StrValue3 = "Ben" };
        TestClient.Receive(new HA003_tagUniversalGameRecInfo { Type = 31, UniversalGameRec = [first] });
        Assert.Equal(letter, model.GetBossKillAwardState(StoolBossId));
        Assert.Equal(own == 1 || letter == 1, RedpointCenter.Instance.GetRedpointState(25900) != RedPointState.None);
    });
}
