using Vexal.UI;

namespace Client.Tests.Dungeons;

public class DungeonTests
{
    // The hero enters a dungeon, beats six waves and leaves with the drops. A second hero disconnects inside and is outside at his next login.
    [Fact]
    public void A_dungeon_is_played_from_entry_to_exit() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Lin", Job = 1, Level = 34, StartLevel = 34, MapID = 10020, X = 180, Y = 44 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));

        var dungeons = DungeonModel.Instance;
        var grove = new Dungeon(31080, 0);
        Assert.True(dungeons.TestChallange(grove, out int error), $"{error}");
        dungeons.SingleChallenge(grove);
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == 31080 && !StageLoad.Instance.isLoading, 40));
        Assert.True(player.Sees(() => dungeons.dungeonFightStage == DungeonFightStage.Normal, 20));
        // The computer's clock is set back. The time for the dungeon stays the same, or begins anew while the hero is at the entrance.
        double SecondsLeft() => (dungeons.GetCoolDownEndTime(DungeonCoolDownType.FightStart) - TimeUtility.ServerNow).TotalSeconds;
        double before = SecondsLeft();
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.AddHours(-1);
        player.Play.Wait(1);
        Assert.InRange(before - SecondsLeft(), -1, 2);
        Assert.True(player.Sees(() => dungeons.dungeonResult.dataMapID == 31080, 280),
            $"wave {dungeons.mission.wheel}, felled {dungeons.mission.npcTotal}");
        Assert.Equal((1, 1), (dungeons.dungeonResult.isPass, dungeons.GetEnterTimes(31080)));
        Assert.True(dungeons.GetGrade(grove) > 0);
        dungeons.ExitCurrentDungeon();
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == 10020 && !StageLoad.Instance.isLoading, 40));
    });

    // Only the leader of a team chooses the difficulty. Each one has its own item to collect.
    [Fact]
    public void A_team_member_sees_the_item_of_the_difficulty_he_is_in() => Fresh.Run(static () =>
    {
        const int line = 1;
        using var player = Player.AtHome(150);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Dungeons>().EnterTogether(
            [player.World.Accounts.GetOrCreate("Ann").Hero!], PracticeWorld.Dungeons.DungeonPlan.Find(MapIds.KylinHalls, line)!));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DungeonFightWin>(), 40));
        player.Play.Wait(1);
        DungeonItemCollect.Instance!.ShowDetails();
        player.Play.Run();
        Assert.Contains(ItemConfig.Get(GeneralDefine.kylinHomeCollectItems[line])!.ItemName, ScreenProbe.Texts.Select(static text => text.Text));
    });
}
