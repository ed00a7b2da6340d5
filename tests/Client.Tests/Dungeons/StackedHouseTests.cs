using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Dungeons;

public class StackedHouseTests
{
    const int StackedHouse = MapIds.NuwaTower;
    const ushort Home = 10040;
    /// <summary>Completing this quest gives the hero a pet.</summary>
    const int PetQuestId = 1007;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static DungeonNuwaModel HouseModel => DungeonNuwaModel.Instance;

    // The player enters the house from the list of activities and continues to the second floor. The next time he can choose his first floor, up
    // to a limit.
    [Fact]
    public void Winning_a_floor_leads_to_the_next_one() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.RunAndWait(() =>
        {
            PracticeWorld.Hero hero = new() { ID = 7, Name = "Lin", Job = 1, Level = 90, StartLevel = 90, MapID = Home, X = 214, Y = 73 };
            player.World.Accounts.GetOrCreate("Ann").Hero = hero;
            PracticeWorld.Features.Quests.GetQuests(hero).Done.Add(PetQuestId);
        });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));

        DailyQuestModel.Instance.GotoDailyQuest(11);
        Press(player, "m_SingleStart");
        Win(player, 0);
        // The hero continues by himself when the countdown has ended.
        Assert.True(player.Sees(static () => Dungeons.mission.lineID == 1 && GAMgr.Instance.GetBySID(PlayerDatas.Instance.hero!.petSid) is GA_Pet,
            60), "his pet");
        Win(player, 1);
        Assert.Equal((1, 3), (Dungeons.GetEnterTimes(StackedHouse), HouseModel.GetChallengeFloor()));
        // The result lists the rewards of both floors together.
        Assert.Equal(10, Dungeons.dungeonResult.itemInfo!.Single(static gift => gift.ItemID == 3233).Count);

        Dungeons.ExitCurrentDungeon();
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == Home && !StageLoad.Instance.isLoading, 40));
        Dungeons.RequestChallangeDungeon(StackedHouse, 4);
        Assert.False(player.Sees(() => PlayerDatas.Instance.baseData.MapID == StackedHouse, 2));
        WindowCenter.Instance.Open<FloorChooseWin>();
        foreach (var button in new[] { "m_FloorChooseBtn", "Floor 1", "m_okBtn" }) Press(player, button);
        Assert.True(player.Sees(() => Dungeons.mission is { lineID: 0, grade: 5 }, 60));
    });

    /// <summary>The boss on the roof may be introduced before the button appears.</summary>
    static void Press(Player player, string button)
    {
        player.Play.Wait(0.5);
        Assert.True(player.Sees(() => UITestDriver.CanClick(button), 10), button);
        player.Play.Click(button);
    }

    static void Win(Player player, int line)
    {
        Assert.True(player.Sees(() => Dungeons.mission.lineID == line && Dungeons.dungeonFightStage == DungeonFightStage.Normal, 60),
            $"floor {line + 1}");
        Assert.True(WindowCenter.Instance.IsOpen<DungeonEndCoolDownWin>() && !WindowCenter.Instance.IsOpen<DungeonNuwaVictoryWin>());
        Assert.True(player.Sees(() => Dungeons.dungeonResult is { isPass: 1 } end && end.lineID == line, 200),
            $"wave {Dungeons.mission.wheel}, felled {Dungeons.mission.npcTotal}");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<DungeonNuwaVictoryWin>(), 5));
    }

    // The digits are the grades of the floors, with the first floor as the last digit.
    [Fact]
    public void The_first_floor_depends_on_grades_and_power() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        TestClient.Data.baseData.FightPoint = 999_999;
        Assert.Equal(1, HouseModel.GetChallengeFloor());
        foreach (var (grades, power, floor) in ((uint, uint, int)[])
            [(0, 999_999, 1), (455, 999_999, 3), (455, 45_000, 2), (545, 999_999, 2), (555_555, 999_999, 6)])
        {
            TestClient.Data.baseData.FightPoint = power;
            Dungeons.UpdateRecords([new HA320_tagMCPlayerFBInfoData.tagMCFBInfo { FBID = StackedHouse, PassGrade = [grades] }]);
            Assert.Equal(floor, HouseModel.GetChallengeFloor());
        }
        Assert.False(HouseModel.SatisfyChallengeFloor(7));
    });

    [Fact]
    public void The_entrance_says_where_the_hero_begins_also_if_he_becomes_stronger_meanwhile() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        TestClient.Data.baseData.FightPoint = 41_900;
        Dungeons.UpdateRecords([new HA320_tagMCPlayerFBInfoData.tagMCFBInfo { FBID = StackedHouse, PassGrade = [5] }]);
        Dungeons.currentDungeon = new(StackedHouse, 0);
        WindowCenter.Instance.Open<NormalDungeonEntranceWin>();
        TestClient.Play.Wait(1);
        Assert.NotNull(ScreenProbe.Find("You begin on floor 1"));
        TestClient.Data.RefreshPlayerData(new H0418_tagObjInfoRefresh
        {
            ObjID = TestClient.Data.PlayerId, RefreshType = (byte)PlayerDataType.FightPower, Value = 42_600,
        });
        TestClient.Play.Wait(1);
        Assert.NotNull(ScreenProbe.Find("You begin on floor 2"));
    });
}
