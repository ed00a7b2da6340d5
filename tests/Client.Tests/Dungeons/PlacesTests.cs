using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>The windows that open in a dungeon depend on its table row or on additional rules for this dungeon.</summary>
public class PlacesTests
{
    static void AssertWindows(int map, Action<DungeonModel> told, string expected)
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        TestClient.Data.baseData.MapID = (ushort)map;
        told(DungeonModel.Instance);
        new UITestDriver().Run(20);
        string[] all = ["DungeonMissionHintWin", "DungeonMissionDetailsWin", "DungeonFairyFeastHintWin", "DungeonFairyLandWin",
            "DungeonEndCoolDownWin",
            "DungeonVictoryWin", "DungeonDefeatedWin", "DungeonExpUpVictoryWin", "DungeonChaosVictoryWin", "DungeonFightWin"];
        Assert.Equal(expected, string.Join(' ', all.Where(WindowCenter.Instance.IsOpen)));
    }

    [Theory]
    [InlineData(MapIds.KylinHalls, "DungeonMissionHintWin DungeonMissionDetailsWin")]
    [InlineData(MapIds.GuildFeast, "DungeonMissionHintWin DungeonFairyFeastHintWin")]
    [InlineData(MapIds.FairyLand, "DungeonFairyLandWin")]
    [InlineData(MapIds.TreasureHall, "")]
    public void The_mission_opens_the_windows_of_the_dungeon(int map, string windows) =>
        Fresh.Run(() => AssertWindows(map, static one => one.UpdateMission("""{"step":1}"""), windows));

    [Theory]
    [InlineData(MapIds.KylinHalls, 1, "DungeonVictoryWin")]
    [InlineData(MapIds.KylinHalls, 0, "DungeonDefeatedWin")]
    [InlineData(MapIds.FairyLand, 1, "DungeonExpUpVictoryWin")]
    [InlineData(MapIds.WindsMeet, 1, "DungeonChaosVictoryWin")]
    [InlineData(MapIds.OldBattlefield, 1, "")]
    public void The_result_opens_the_windows_of_the_dungeon(int map, int won, string windows) =>
        Fresh.Run(() => AssertWindows(map, one => one.ProcessResult($$"""{"isPass":{{won}},"dataMapID":{{map}}}"""), windows));

    [Theory]
    [InlineData(MapIds.KylinHalls, "DungeonEndCoolDownWin DungeonFightWin")]
    [InlineData(MapIds.FairyLand, "DungeonFairyLandWin DungeonEndCoolDownWin DungeonFightWin")]
    [InlineData(MapIds.SoulsDungeon, "DungeonFightWin")]
    [InlineData(MapIds.Duel, "DungeonEndCoolDownWin")]
    public void The_entry_opens_the_windows_of_the_dungeon(int map, string windows) =>
        Fresh.Run(() => AssertWindows(map, static _ => MapRules.Current.OnEntered(), windows));

    // Neither the hero's quest nor his trip to a boss leads him in again at once. His quest waits until the player has done nothing for 5 seconds.
    [Fact]
    public void A_hero_who_leaves_a_dungeon_stays_outside() => Fresh.Run(static () =>
    {
        const int quest = 1015, boss = 14151;
        using var player = Player.AtHome(62, MapIds.BambooPass, prepare: static player =>
        {
            player.World.RunAndWait(() =>
            {
                var quests = PracticeWorld.Features.Quests.GetQuests(player.World.Accounts.GetOrCreate("Ann").Hero!);
                quests.Done.UnionWith(Enumerable.Range(1001, quest - 1001));
                quests.Running[quest] = new() { Step = 1 };
            });
            ModelCenter.Instance.Init();
            NewBieCenter.Instance.Init();
        });
        NewBieCenter.Instance.CompleteAllGuides();
        TipPanel.Initialize();
        var tasks = TaskModel.Instance;
        typeof(TaskModel).GetProperty(nameof(TaskModel.TaskAutoLv))!.SetValue(tasks, 999);
        bool IsAt(int map) => PlayerDatas.Instance.baseData.MapID == map && WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading;

        void EnterAndLeave(int map, Action enter)
        {
            enter();
            Assert.True(player.Sees(() => IsAt(map) && WindowCenter.Instance.IsOpen<DungeonFightWin>(), 60), $"in {map}: {Quests.StoryTests.DescribeHero}");
            player.Play.Wait(1);
            // The first visit to the grove begins with a short scene, which hides the button.
            Assert.True(player.Sees(static () => !BossShowModel.BossShowing, 5));
            // A window that another one has opened closes the others. If it leads to an activity, they don't come back.
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.StoreFunc1);
            player.Play.Wait(0.5);
            WindowJumpMgr.Instance.ClearJumpData();
            WindowCenter.Instance.Close<StoreWin>();
            player.Play.Wait(1).Click("m_ExitDungeon").Wait(0.5);
            if (WindowCenter.Instance.IsOpen("PopConfirmWin")) player.Play.Click("popConfirmBtn");
            Assert.True(player.Sees(() => IsAt(MapIds.BambooPass), 40), $"out of {map}: {Quests.StoryTests.DescribeHero}");
            Assert.False(player.Sees(() => !IsAt(MapIds.BambooPass), 4), $"in {map} again: {Quests.StoryTests.DescribeHero}");
        }
        EnterAndLeave(MapIds.FairyLand, () => tasks.ContinueQuest(quest));
        EnterAndLeave(MapIds.BossHome, () => BossHomeWin.GoToNpc(boss));
    });
}
