using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Quests;

public class AchievementHintTests
{
    // A hint disappears when it is pressed or its window closes, and the achievement is not guided any more.
    [Fact]
    public void A_hint_ends_with_a_press_or_with_its_window() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(30);
        foreach (bool press in (bool[])[true, false])
        {
            WindowCenter.Instance.Open<LocalMapWin>();
            Assert.True(player.Sees(() => UITestDriver.Find("m_AutoHangUp") is not null, 5));
            player.Play.Wait(0.5);
            AchievementGoto.guideAchievementId = 7;
            var button = WindowCenter.Instance.Get<LocalMapWin>()!.Owner.FindDeep("m_AutoHangUp")!;
            var hint = AchievementGuideEffectPool.Require(1, button.Get<UIRect>()!)!;
            Assert.True(hint.Owner.Active);
            player.Play.Wait(0.2);
            var drawn = InterfacePainter.DrawOrder.ToList();
            Assert.True(drawn.IndexOf(hint.Owner.FindBelow<Drawable>()!) > drawn.IndexOf(button.FindBelow<Drawable>()!), "it covers the button");
            if (press) player.Play.Press("m_AutoHangUp").Wait(0.2).Release(UITestDriver.GetClickPoint("m_AutoHangUp")).Wait(0.2);
            else WindowCenter.Instance.Close<LocalMapWin>();
            Assert.True(player.Sees(() => AchievementGoto.guideAchievementId == 0 && !hint.Owner.Active, 3), $"{press}");
            WindowCenter.Instance.Close<LocalMapWin>();
            player.Play.Wait(0.5);
        }
        Assert.Null(AchievementGuideEffectPool.Require(99));
        foreach (int look in (int[])[1, 3, 4, 5, 6, 7]) Assert.True(AchievementGuideEffectPool.Require(look) is not null, $"look {look}");
    });

    /// <summary>An achievement in the list leads to the window where it can be done, and a daily activity is marked there.</summary>
    [Fact]
    public void An_achievement_leads_to_the_window_where_it_is_done() => Fresh.Run(static () =>
    {
        const int deeds = 3;
        using var player = Quests.StoryTests.Begin(110);
        foreach (var (deed, window, activity) in (ReadOnlySpan<(int, string, int)>)[
            (7035, "EquipGemWin", 0), (7050, "MountWin", 0), (7049, "PetAttributeWin", 0), (7038, "DungeonAssistWin", 0),
            (7051, "ComposeTicketWin", 0),
            (7045, "DayQuestDetailsWin", 5), (7019, "DayQuestDetailsWin", 6), (7073, "DayQuestDetailsWin", 9), (7074, "DayQuestDetailsWin", 11)])
        {
            WindowCenter.Instance.Open<DailyQuestWin>(false, deeds);
            Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<AchievementsWin>(), 5));
            AchievementModel.Instance.GotoCompleteAchievement(deed);
            Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(window), 5), $"{deed} does not lead to {window}");
            if (activity > 0)
                Assert.True(player.Sees(() => UITestDriver.Find($"DailyQuestBehaviour_{activity}")?.FindBelow<AchievementGuideEffect>() is not null, 5),
                    $"{activity}");
            WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
            player.Play.Wait(0.5);
        }

        // An achievement that is reached while the list is open counts at once.
        WindowCenter.Instance.Open<DailyQuestWin>(false, deeds);
        Assert.True(player.Sees(static () => UITestDriver.Find("m_Sum") is not null, 5));
        var sum = UITestDriver.Find("m_Sum")!.Get<Label>()!;
        var before = sum.Text;
        player.World.RunAndWait(() => player.World.ReportActivity(player.World.Heroes.First(), HeroActivity.ThrewSixes, 6));
        Assert.True(player.Sees(() => sum.Text != before, 5), before);
    });
}
