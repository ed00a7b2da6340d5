using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.HeroData;

public class DeathTests
{
    static PlayerDeadModel DeathModel => PlayerDeadModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;
    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    static void Press(string window, string button) => WindowCenter.Instance.Get(window)!.Owner.FindDeep(button)!.Get<PressButton>()!.Clicked.Raise();

    [Fact]
    public void A_dead_hero_revives() => Fresh.Run(static () =>
    {
        using var player = new Player();
        _ = (VexalGame.Instance, DeathModel);
        player.EnterWorld();
        Assert.True(player.Play.WaitUntil(() => Data.extersion.MaxHP > 0 && Data.baseData.HP == Data.extersion.MaxHP && Data.IsTickVaild()));
        var life = player.World.Get<HeroHealth>();
        void Hurt(uint damage, bool byPlayer) =>
            player.World.RunAndWait(() => life.Damage(player.World.Heroes.Single(), damage, byPlayer ? new() { ID = 5, Name = "Bo" } : null));

        Hurt(Data.baseData.HP - 10, false);
        Assert.True(player.Play.WaitUntil(() => IsOpen("NearDeathWin")));

        // A hero killed by a player is exhausted for a minute, in which a revival costs money. Once a day it is free.
        foreach (uint left in (uint[])[100, 80])
        {
            Hurt(uint.MaxValue, true);
            Assert.True(player.Play.WaitUntil(() => IsOpen("RebornWin") && DeathModel is { playerIsDie: true, deadCD: > 50 }));
            Assert.Equal("Bo", DeathModel.killerName);
            Press("RebornWin", "m_SafeReborn");
            Assert.True(player.Play.WaitUntil(() => IsOpen("RebornTiredWin")));
            DeathModel.CheckInpacleReborn();
            Assert.True(player.Play.WaitUntil(() => !DeathModel.playerIsDie && !IsOpen("RebornWin") && !IsOpen("RebornTiredWin")));
            Assert.True(player.Play.WaitUntil(() => Data.baseData.HP > 10 && Data.baseData.diamond == left), $"{Data.baseData.diamond}");
        }

        Hurt(uint.MaxValue, false);
        Assert.True(player.Play.WaitUntil(() => IsOpen("RebornWin") && DeathModel.playerIsDie));

        // Jumping to another window hides the question, which returns afterwards.
        WindowJumpMgr.Instance.WindowJumpToEx("HowToPlayWin", 1, 0, 0, true);
        Assert.True(player.Play.WaitUntil(() => IsOpen("HowToPlayWin") && !IsOpen("RebornWin")));
        WindowCenter.Instance.Close("HowToPlayWin");
        Assert.True(player.Play.WaitUntil(() => IsOpen("RebornWin") && !WindowJumpMgr.Instance.IsJumpState));
        Press("RebornWin", "m_SafeReborn");
        Assert.True(player.Play.WaitUntil(() => !DeathModel.playerIsDie && Data.baseData.HP > 0));
    });
}
