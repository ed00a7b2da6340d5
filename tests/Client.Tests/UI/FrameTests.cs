using Vexal.UI;

namespace Client.Tests.UI;

public class FrameTests
{
    // Those with a single tab hide it, and must find it again the next time.
    [Fact]
    public void AFrameHasItsPageEachTimeItOpens() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        foreach (var (frame, page) in new[] { ("MailFrameWin", "MailWin"), ("RankFrameWin", "RankPanel"), ("CrossServerWin", "CrossServerBossWin"), ("SocialWin", "FairyChatWin") })
            for (int time = 1; time <= 2; time++)
            {
                WindowCenter.Instance.Open(frame);
                Assert.True(stage.Player.Sees(() => WindowCenter.Instance.IsOpen(page), 5), $"{page}, time {time}");
                WindowCenter.Instance.Close(frame);
                Assert.True(stage.Player.Sees(() => !WindowCenter.Instance.IsOpen(page), 5), $"{page} stays, time {time}");
            }
    });
}
