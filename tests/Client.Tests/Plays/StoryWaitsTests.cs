using Vexal.UI;

namespace Client.Tests.Plays;

public class StoryWaitsTests
{
    static WindowCenter Windows => WindowCenter.Instance;
    static bool Talks => Windows.IsOpen<TaskBoxBGMWin>();

    // He has sent his hero to the keeper and looks into his bag meanwhile: she waits until he has time, and hears him by the space bar.
    [Fact]
    public void NobodySpeaksBelowAGreatWindow() => Fresh.Run(static () =>
    {
        using var player = StoryTests.Begin(20);
        var tasks = ModelCenter.Instance.GetModel<TaskModel>();
        MapTransferUtility.Instance.MoveToNPC(10001, 0, false);
        Windows.Open("KnapSackWin");
        Assert.True(player.Sees(static () => Windows.IsOpen("KnapSackWin")));
        // On his way he is set down elsewhere, and goes on from there.
        var (data, hero) = (PlayerDatas.Instance.baseData, PlayerDatas.Instance.hero!);
        PackageRegedit.Distribute(new H0429_tagObjResetPos { ObjID = data.PlayerID, PosX = (ushort)(hero.Pos.X * 2), PosY = (ushort)(hero.Pos.Z * 2) });
        player.Play.Wait(0.6);
        Assert.True(Windows.IsOpen("KnapSackWin"), StoryTests.Where);
        Assert.False(player.Sees(static () => Talks, 20));
        Assert.True(Windows.IsOpen("KnapSackWin"));
        player.Play.Key(Key.Escape);
        Assert.True(player.Sees(static () => Talks, 10), StoryTests.Where);
        int step = tasks.allMissionDict[tasks.currentMission].descIndex;
        player.Play.Wait(1).Key(Key.Space);
        Assert.True(player.Sees(() => tasks.allMissionDict[tasks.currentMission].descIndex != step, 10));
    });
}
