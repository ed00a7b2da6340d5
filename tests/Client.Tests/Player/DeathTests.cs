using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.HeroData;

public class DeathTests
{
    static PlayerDeadModel Death => PlayerDeadModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;
    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    static void Press(string window, string button) => WindowCenter.Instance.Get(window)!.Owner.FindDeep(button)!.Get<PressButton>()!.Clicked.Raise();

    [Fact]
    public void TheHeroDiesAndComesBack() => Fresh.Run(static () =>
    {
        using var player = new Player();
        _ = (VexalGame.Instance, Death);
        player.EnterWorld();
        Assert.True(player.Play.WaitUntil(() => Data.extersion.MaxHP > 0 && Data.baseData.HP == Data.extersion.MaxHP && Data.IsTickVaild()));
        var life = player.World.Get<HeroHealth>();
        void Hurt(uint damage, bool byPlayer) => player.World.RunAndWait(() => life.Damage(player.World.Heroes.Single(), damage, byPlayer ? new() { ID = 5, Name = "Bo" } : null));

        Hurt(Data.baseData.HP - 10, false);
        Assert.True(player.Play.WaitUntil(() => IsOpen("NearDeathWin")));

        // A hero killed by a player is exhausted for a minute, in which a revival costs money. Once a day it is free.
        foreach (uint left in (uint[])[100, 80])
        {
            Hurt(uint.MaxValue, true);
            Assert.True(player.Play.WaitUntil(() => IsOpen("RebornWin") && Death is { playerIsDie: true, deadCD: > 50 }));
            Assert.Equal("Bo", Death.killerName);
            Press("RebornWin", "m_SafeReborn");
            Assert.True(player.Play.WaitUntil(() => IsOpen("RebornTiredWin")));
            Death.CheckInpacleReborn();
            Assert.True(player.Play.WaitUntil(() => !Death.playerIsDie && !IsOpen("RebornWin") && !IsOpen("RebornTiredWin")));
            Assert.True(player.Play.WaitUntil(() => Data.baseData.HP > 10 && Data.baseData.diamond == left), $"{Data.baseData.diamond}");
        }

        Hurt(uint.MaxValue, false);
        Assert.True(player.Play.WaitUntil(() => IsOpen("RebornWin") && Death.playerIsDie));

        // Jumping to another window hides the question, which returns afterwards.
        WindowJumpMgr.Instance.WindowJumpToEx("HowToPlayWin", 1, 0, 0, true);
        Assert.True(player.Play.WaitUntil(() => IsOpen("HowToPlayWin") && !IsOpen("RebornWin")));
        WindowCenter.Instance.Close("HowToPlayWin");
        Assert.True(player.Play.WaitUntil(() => IsOpen("RebornWin") && !WindowJumpMgr.Instance.IsJumpState));
        Press("RebornWin", "m_SafeReborn");
        Assert.True(player.Play.WaitUntil(() => !Death.playerIsDie && Data.baseData.HP > 0));
    });
}
