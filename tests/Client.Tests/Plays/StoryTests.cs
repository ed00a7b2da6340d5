using Vexal.UI;

namespace Client.Tests.Plays;

public class StoryTests
{
    static string Where => PlayerDatas.Instance.hero is { } hero && MapTransferUtility.Instance is var trip
        ? $"he is at {hero.Pos}, {hero.State}, {hero.aiHandler.currentType}, {(hero.ActorInfo.serverDie ? "dead" : "alive")}, on his way to {trip.MapTransferDoType} {trip.NpcID}" : "he is gone";

    const int First = 1001, Last = 1004, Done = 3;

    // From the first word with the keeper until the bell rings and somebody has left a bowl out. Every way is walked, every beast is fought.
    [Fact]
    public void TheBellRingsAgain() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.Do(() => player.World.Accounts.Of("Ann").Hero = new() { ID = 7, Name = "Lin", Job = 2, Level = 20, MapID = 10010, X = 150, Y = 134 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));

        var tasks = ModelCenter.Instance.GetModel<TaskModel>();
        var packs = ModelCenter.Instance.GetModel<PackModel>();
        // The fisher takes those who have come far to another map, and back.
        foreach (int map in (int[])[10020, 10010])
        {
            MapTransferUtility.Instance.MoveToNPC(10004, 0, false);
            Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<TaskBoxBGMWin>(), 60));
            player.Play.Wait(0.3).Click("_BtnRewards");
            Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == map && WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 40));
        }

        ulong copper = UIHelper.GetMoneyCnt(3);
        for (int quest = First; quest <= Last; quest++)
        {
            Assert.True(player.Sees(() => tasks.currentMission == quest));
            while (tasks.GetQuestState(quest) != Done)
            {
                int step = tasks.allMissionDict[quest].descIndex;
                Assert.True(player.Sees(() => Stepper.Find("m_FlyingShoesTaskButton") is not null));
                player.Play.Wait(0.3).Click("m_FlyingShoesTaskButton");
                Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<TaskBoxBGMWin>() || tasks.allMissionDict[quest].descIndex != step, 120), $"quest {quest}, step {step}: {Where}");
                if (!WindowCenter.Instance.IsOpen<TaskBoxBGMWin>()) continue;
                player.Play.Wait(0.3).Click("_BtnRewards");
                Assert.True(player.Sees(() => tasks.allMissionDict[quest].descIndex != step || tasks.GetQuestState(quest) == Done));
            }
        }
        Assert.True(player.Sees(() => ChatCtrl.Inst.GetChatUpInfo().Any(static line => line.content == SysInfoConfig.Get("BellRings")!.richText)));
        // What the quests give, and what the beasts had about them.
        Assert.InRange(UIHelper.GetMoneyCnt(3), copper + 381, copper + 500);
        Assert.Equal((1, 1), (packs.GetItemCountByID(PackType.Item, 12202), packs.GetItemCountByID(PackType.Item, 3004)));
        Assert.True(player.Sees(() => tasks.currentMission == Last + 1));
    });
}
