using Vexal.UI;

namespace Client.Tests.UI;

public class FrameTests
{
    static WindowCenter Windows => WindowCenter.Instance;

    /// <summary>A window with a single page hides its tab, but must still open the page.</summary>
    [Fact]
    public void A_window_with_one_page_opens_it_every_time() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(20);
        for (int time = 0; time < 2; time++)
        {
            Windows.Open("MailFrameWin");
            Assert.True(player.Sees(static () => Windows.IsOpen("MailWin"), 5), $"The {time + 1}. time");
            Windows.Close("MailFrameWin");
            Assert.True(player.Sees(static () => !Windows.IsOpen("MailWin"), 5));
        }
    });
}
