using Vexal.UI;

namespace Client.Tests;

public class EntranceTests
{
    static DungeonModel Dungeons => ModelCenter.Instance.GetModel<DungeonModel>();

    static void Press(Player player, string button, string window)
    {
        Assert.True(player.Sees(() => WindowCenter.Instance.Get(window).Live() is { IsShown: true } && Stepper.Find(button) is not null, 20), $"{window} has no {button}");
        player.Play.Wait(0.6).Click(button);
    }

    // From the main interface to the day's activities, to the dungeon, and in.
    [Fact]
    public void APlayerFindsTheWayIn() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.Do(() => player.World.Accounts.Of("Ann").Hero = new() { ID = 7, Name = "Lin", Job = 1, Level = 34, Began = 34, MapID = 10020, X = 180, Y = 44 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Press(player, "m_Begin", "SelectRoleWin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));

        Press(player, "DailyBtn", "MainInterfaceWin");
        Press(player, "m_Goto", "DailyQuestWin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<NormalDungeonEntranceWin>(), 5));
        WindowCenter.Instance.Get<NormalDungeonEntranceWin>()!.CloseClick();
        Press(player, "Btn_Close", "DailyQuestWin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !WindowCenter.Instance.IsOpen<DailyQuestWin>(), 5));

        Press(player, "DailyBtn", "MainInterfaceWin");
        Press(player, "m_Goto", "DailyQuestWin");
        Press(player, "m_SingleStart", "NormalDungeonEntranceWin");
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == 31080 && !StageLoad.Instance.isLoading, 40));
        Assert.Equal(1, Dungeons.GetEnterTimes(31080));
    });
}
