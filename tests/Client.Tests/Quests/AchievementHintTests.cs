using Vexal.UI;

namespace Client.Tests.Plays;

public class AchievementHintTests
{
    // A hint lasts until it is pressed or its window closes, and then nobody is guided any more.
    [Fact]
    public void AHintGoesWithAPressOrWithItsWindow() => Fresh.Run(static () =>
    {
        using var player = StoryTests.Begin(30);
        foreach (bool press in (bool[])[true, false])
        {
            WindowCenter.Instance.Open<LocalMapWin>();
            Assert.True(player.Sees(() => Stepper.Find("m_AutoHangUp") is not null, 5));
            player.Play.Wait(0.5);
            AchievementGoto.guideAchievementId = 7;
            var button = WindowCenter.Instance.Get<LocalMapWin>()!.Owner.FindDeep("m_AutoHangUp")!;
            var hint = AchievementGuideEffectPool.Require(1, button.Get<Box>()!)!;
            Assert.True(hint.Owner.Active);
            player.Play.Wait(0.2);
            if (press) player.Play.Press("m_AutoHangUp").Wait(0.2).Release(Stepper.PointOf("m_AutoHangUp")).Wait(0.2); else WindowCenter.Instance.Close<LocalMapWin>();
            Assert.True(player.Sees(() => AchievementGoto.guideAchievementId == 0 && !hint.Owner.Active, 3), $"{press}");
            WindowCenter.Instance.Close<LocalMapWin>();
            player.Play.Wait(0.5);
        }
        Assert.Null(AchievementGuideEffectPool.Require(99));
    });
}
