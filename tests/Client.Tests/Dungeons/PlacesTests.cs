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
        new Stepper().Run(20);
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
        Fresh.Run(() => AssertWindows(map, static _ => PlaceRules.Current.OnEntered(), windows));
}
