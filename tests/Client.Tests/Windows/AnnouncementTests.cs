using Vexal.UI;

namespace Client.Tests.Windows;

/// <summary>
/// Windows that open by themselves come at once, whatever the player presses. A press just then was meant for something else and does nothing.
/// </summary>
public class AnnouncementTests
{
    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    static void ShowNewTreasure()
    {
        TreasureModel.Instance.newGotTreasureId = 102;
        TreasureModel.Instance.TryOpenNewGotTreasureWin();
    }

    [Theory]
    [InlineData(nameof(TreasureChapterWin))]
    [InlineData(nameof(TreasureNewGotWin))]
    public void News_come_at_once_and_a_press_just_then_does_not_close_them(string news) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(level: 20);
        player.Play.Wait(2).Key(Key.Tab);
        if (news == nameof(TreasureNewGotWin)) ShowNewTreasure(); else PopupWindowsProcessor.Instance.Add(news);
        Assert.True(player.Sees(() => IsOpen(news), 2));
        var beside = new Vector2(ScreenSpace.Width / 2f, 20);
        player.Play.Wait(0.5).Click(beside).Wait(0.1);
        Assert.True(IsOpen(news));
        player.Play.Wait(1.6).Click(beside);
        Assert.True(player.Sees(() => !IsOpen(news), 5));
    });

    [Theory]
    [InlineData(false, 0.5, false)]
    [InlineData(false, 1.1, true)]
    [InlineData(true, 0.5, true)]
    public void A_press_where_a_window_has_closed_counts_at_once_only_if_the_player_has_closed_it(bool byPlayer, double seconds, bool counts) =>
        Fresh.Run(() =>
    {
        using var player = Player.AtHome(level: 20);
        player.Play.Wait(2);
        var menu = UITestDriver.GetClickPoint("SwitchShowBtn");
        WindowCenter.Instance.Open<KnapSackWin>();
        player.Play.Wait(2);
        if (byPlayer) player.Play.Key(Key.Escape); else WindowCenter.Instance.Close<KnapSackWin>();
        Assert.True(player.Sees(static () => !IsOpen(nameof(KnapSackWin)), 1));
        player.Play.Wait(seconds).Click(menu);
        Assert.Equal(counts, !MainPositionTween.isDefaultState);
    });
}
