using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Windows;

public class SecondClaimTests
{
    /// <summary>
    /// The player claims a reward and presses once more. Meanwhile the server has answered, and there is another button under the pointer, which
    /// would lead him away.
    /// </summary>
    [Theory]
    [InlineData(nameof(BossRebornWin), "m_GetReward")]
    [InlineData(nameof(SuccessBattlePassWin), "m_Get")]
    public void A_second_press_on_claim_opens_nothing(string window, string button) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(120);
        var hero = player.World.Heroes.First();
        player.World.RunAndWait(() =>
        {
            player.World.Get<Campaigns>().Set(Operation.BossReborn, 2);
            for (int i = 0; i < 2; i++) player.World.ReportActivity(hero, PracticeWorld.HeroActivity.KilledBoss, targetId: 14001);
        });
        player.Play.Wait(1);
        new PlainShow { Player = player }.Open(window);
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(window), 5));
        player.Play.Wait(2);
        var at = UITestDriver.GetClickPoint(button);
        string GetWindows() => string.Join(' ', WindowCenter.Instance.GetAll().Order());
        var before = GetWindows();
        player.Play.Click(at).Wait(0.3).Click(at).Wait(1);
        Assert.Equal(before, GetWindows());
    });

    sealed class PlainShow : WindowShow;
}
