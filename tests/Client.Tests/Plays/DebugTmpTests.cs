using Vexal.UI;
namespace Client.Tests.Plays;
public class DebugTmpTests
{
    [Fact]
    public void Dbg() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.Do(() => player.World.Accounts.Of("Ann").Hero = new() { ID = 7, Name = "Lin", Job = 2, Level = 20, MapID = 10010, X = 150, Y = 134 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
        var tasks = ModelCenter.Instance.GetModel<TaskModel>();
        Assert.True(player.Sees(() => tasks.currentMission == 1001));
        for (int i = 0; i < 2; i++)
        {
            player.Play.Wait(0.3).Click("m_FlyingShoesTaskButton");
            if (i == 0) { Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<TaskBoxBGMWin>(), 60)); player.Play.Wait(.3).Click("_BtnRewards"); Assert.True(player.Sees(() => tasks.allMissionDict[1001].descIndex == 1)); Assert.True(player.Sees(() => Stepper.Find("m_FlyingShoesTaskButton") is not null)); }
        }
        for (int s = 0; s < 30; s++)
        {
            player.Sees(() => false, 2);
            var h = PlayerDatas.Instance.hero!;
            Console.WriteLine($"DBG {s} q {tasks.allMissionDict[1001].descIndex}/{tasks.allMissionDict[1001].MissionState} kills {string.Join(";", (tasks._DicTaskInformation.GetValueOrDefault(1001) ?? []).Select(x => x.Key + "=" + x.Value))} pos {h.Pos} state {h.State} target {h.SelectTarget?.ActorInfo.RealHp}/{h.SelectTarget?.ActorInfo.RealMaxHp} hp {PlayerDatas.Instance.baseData.HP}/{PlayerDatas.Instance.extersion.MaxHP} alive {!h.ActorInfo.serverDie} atk {PlayerDatas.Instance.extersion.MAXATK} win {string.Join(',', WindowCenter.Instance.GetAll().Where(WindowCenter.Instance.IsOpen))}");
        }
    });
}
