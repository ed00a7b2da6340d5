using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Windows;

/// <summary>If a window or a card opens, changes or closes by itself just before a press, the press still reaches what the player aimed at.</summary>
public class AnnouncementTests
{
    const int Crate = 3301, Scroll = 3012, ElderWen = 10002, RiverHemp = 12202;

    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    static void Give(Player player, int item, int count = 1)
    {
        player.World.RunAndWait(() => player.World.Get<Packs>().TryAdd(player.World.Heroes.First(), item, count));
        Assert.True(player.Sees(() => PackModel.Instance.GetItemCountByID(PackType.Item, item, true) >= count));
    }

    static void ShowNewTreasure()
    {
        TreasureModel.Instance.newGotTreasureId = 102;
        TreasureModel.Instance.TryOpenNewGotTreasureWin();
    }

    [Theory]
    [InlineData(nameof(TreasureChapterWin))]
    [InlineData(nameof(TreasureNewGotWin))]
    public void A_press_just_after_an_announcement_has_opened_reaches_the_button_behind_it(string news) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(level: 20);
        player.Play.Wait(2);
        var menu = UITestDriver.GetClickPoint("SwitchShowBtn");
        if (news == nameof(TreasureNewGotWin)) ShowNewTreasure(); else PopupWindowsProcessor.Instance.Add(news);
        Assert.True(player.Sees(() => IsOpen(news), 90));
        player.Play.Run(3).Click(menu);
        Assert.Equal((false, false), (IsOpen(news), MainPositionTween.isDefaultState));
        player.Play.Wait(1).Key(Key.Escape);
        Assert.True(player.Sees(() => IsOpen(news), 90));
    });

    [Fact]
    public void A_card_stays_while_the_hero_is_on_his_way_to_something_that_does_not_talk() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 20);
        Give(player, Crate);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Use"), 40));
        foreach (var (target, isVisible) in new[] { (RiverHemp, true), (ElderWen, false) })
        {
            MapTransferUtility.Instance.MoveToNPC(target, 0, false);
            player.Play.Wait(1);
            Assert.True(PlayerActivity.IsHeroOnTheWay);
            Assert.Equal(isVisible, UITestDriver.CanClick("m_Use"));
        }
    });

    [Fact]
    public void A_press_just_after_a_card_has_vanished_still_counts() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 20);
        Give(player, Crate);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Use"), 40));
        var use = UITestDriver.GetClickPoint("m_Use");
        // A newer item doesn't take its place.
        Give(player, Scroll);
        player.Play.Wait(1);
        Assert.True(UITestDriver.Find("m_PreciousItem")!.FindAllBelow<Label>().Exists(static label => label.Text == ItemConfig.Get(Crate)!.ItemName));
        Assert.True(player.Sees(static () => !UITestDriver.CanClick("m_Use"), 90));
        player.Play.Wait(0.3).Click(use);
        Assert.True(player.Sees(static () => PackModel.Instance.GetItemCountByID(PackType.Item, Crate, true) == 0, 5));
    });

    [Fact]
    public void A_card_with_several_items_uses_one_and_asks_nothing() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 40);
        Give(player, Scroll, 3);
        for (int left = 2; left >= 0; left--)
        {
            Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Use"), 40));
            Assert.Equal(left > 0, UITestDriver.Find("Use one") is not null);
            player.Play.Wait(1).Click("m_Use");
            Assert.True(player.Sees(() => PackModel.Instance.GetItemCountByID(PackType.Item, Scroll, true) == left, 5));
            Assert.False(IsOpen(nameof(BatchWin)));
        }
    });
}
