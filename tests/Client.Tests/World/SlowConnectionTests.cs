using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.World;

public class SlowConnectionTests
{
    // Until the server answers, the client doesn't know the skill's cooldown, and the bag still has the potion, or still has none.
    [Fact]
    public void The_hero_does_nothing_twice_while_the_server_has_not_answered() => Fresh.Run(static () =>
    {
        const int potion = 903;
        using var player = HeroControlTests.Begin(268, 96, 60, static hero => (hero.MapID, hero.StartLevel) = (MapIds.SaltRoad, hero.Level));
        HeroControl.Instance.PauseQuests();
        var (world, hero) = (player.World, player.World.Heroes.Single());
        world.Faults.Delay = 1.5;
        List<int> skills = [];
        HeroBehaviour.onCastSkill += skills.Add;
        for (int i = 0; i < 2; i++) player.Play.Key(Key.R).Wait(0.9);
        Assert.Equal([GA_Hero.Roll], skills);

        // When he may mount, he is already using a skill.
        DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(true);
        player.Play.Wait(0.9).Key(Key.N1).Wait(0.8);
        Assert.Equal((2, E_MovingState.Normal), (skills.Count, PlayerDatas.Instance.hero!.MovingState));

        // A hero who fights by himself would earn copper meanwhile.
        HeroControl.Instance.IsAutoOn = false;
        uint copper = 0;
        world.RunAndWait(() =>
        {
            world.Get<Wallet>().Add(hero, Money.Copper, 5000);
            copper = Wallet.GetAmount(hero, Money.Copper);
            world.Get<HeroHealth>().Damage(hero, world.Get<HeroHealth>().GetHealth(hero) / 2);
        });
        player.Play.Wait(7);
        Assert.Equal(copper - (uint)StoreConfig.Get(potion)!.MoneyNumber, Wallet.GetAmount(hero, Money.Copper));
        Assert.Equal(0, PackModel.Instance.GetItemCountByID(PackType.Item, potion));
    });

    // The person hasn't answered yet, and the player presses his quest once more. The server then forgets the first dialogue.
    [Fact]
    public void One_press_answers_a_person_whom_the_hero_has_asked_twice() => Fresh.Run(static () =>
    {
        const int quest = 1066, lastStep = 3;
        using var player = HeroControlTests.Begin(200, 148, 75, static hero =>
        {
            hero.MapID = MapIds.SaltRoad;
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(static one => one < quest));
            quests.Running[quest] = new() { Step = lastStep };
        });
        var (tasks, windows) = (TaskModel.Instance, WindowCenter.Instance);
        player.World.Faults.Delay = 1.5;
        tasks.ContinueQuest(quest);
        Assert.True(player.Sees(() => tasks.IsWaitingForTalk, 30));
        player.Play.Wait(2);
        tasks.ContinueQuest(quest);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("_BtnRewards"), 5));
        player.Play.Wait(0.6).Click("_BtnRewards").Wait(0.6);
        Assert.False(player.Sees(() => windows.IsOpen<TaskBoxBGMWin>(), 5));
        Assert.NotEqual(quest, tasks.currentMission);
    });

    // Nothing changes for a second, so the player presses again.
    [Theory]
    [InlineData(nameof(BoxGetItemWin), "useBtn")]
    [InlineData(nameof(MethodToWin), "_UpSkillBtn")]
    [InlineData(nameof(GatherSoulLevelUpWin), "m_LevelUp")]
    [InlineData(nameof(TalentWin), "m_AddPoint")]
    public void An_impatient_second_press_opens_and_upgrades_nothing_more(string window, string button) => Fresh.Run(() =>
    {
        const int chest = 3302;
        using var stage = new WindowStage();
        Assert.Null(stage.Show(window));
        static int Count() => PackModel.Instance.GetItemCountByID(PackType.Item, chest)
            - PlayerDatas.Instance.method._DicSkill.Values.Sum(static skill => skill.SkillLV) - TalentModel.Instance.GetAllTalentPoint()
            - (GatheringSoulModel.Instance.TryGetItem(GatherSoulLevelUpWin.selectHole, out var soul) ? soul.level : 0);
        int before = Count();
        stage.Player.World.Faults.Delay = 1;
        stage.Player.Play.Click(button).Wait(0.4).Click(button).Wait(3);
        Assert.Equal(before - 1, Count());
        stage.Player.Play.Click(button).Wait(3);
        Assert.Equal(before - 2, Count());
    });

    // The button has closed its window. The second click of a double click doesn't reach the ground.
    [Fact]
    public void A_second_press_on_a_button_that_has_closed_its_window_moves_nobody() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        Assert.Null(stage.Show(nameof(FastFinishWin)));
        stage.Player.World.Faults.Delay = 2;
        var place = UITestDriver.GetClickPoint("m_Use");
        var home = PlayerDatas.Instance.hero!.Pos;
        stage.Player.Play.Click(place).Wait(0.2).Click(place).Wait(0.5);
        Assert.False(WindowCenter.Instance.IsOpen<FastFinishWin>());
        Assert.Equal(home, PlayerDatas.Instance.hero!.Pos);
    });
}
