using PracticeWorld.Story;
using Vexal.UI;

namespace Client.Tests.Quests;

public class GotoTests
{
    static WindowCenter Windows => WindowCenter.Instance;

    // A hero without a guild has finished the story. Each "Go" and each link leads him to something that he can do.
    [Fact]
    public void Links_lead_to_what_the_hero_can_do() => Fresh.Run(static () =>
    {
        const int reachLevel150 = 7077;
        using var player = Player.AtHome(110, prepare: static player =>
        {
            player.World.RunAndWait(() =>
                PracticeWorld.Features.Quests.GetQuests(player.World.Accounts.GetOrCreate("Ann").Hero!).Done = [.. QuestCatalog.Main]);
            ModelCenter.Instance.Init();
            NewBieCenter.Instance.Init();
        });
        NewBieCenter.Instance.CompleteAllGuides();
        TipPanel.Initialize();
        void AssertOpens(string window, Action go, int craftedItem = 0)
        {
            go();
            Assert.True(player.Sees(() => Windows.IsOpen(window), 5), $"{window} does not open: {StoryTests.DescribeHero}");
            if (craftedItem != 0) Assert.Equal(craftedItem, ComposeWinModel.Instance.CurComposeModel?.makeID[0]);
            player.Play.Wait(0.5).Key(Key.Escape);
            Assert.True(player.Sees(() => !Windows.IsOpen(window), 5), window);
        }

        // The second link opens its own page, not the one of the first link.
        AssertOpens("ComposeWingsWin", static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.ComposeFunc1));
        AssertOpens("ComposeTicketWin", static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.ComposeFunc2));
        AssertOpens("AlchemyBasicDrugWin", static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.Alchemy1));
        // Windows that lack a dungeon's ticket lead to its recipe.
        foreach (var (link, map) in (ReadOnlySpan<(JumpUIType, int)>)[(JumpUIType.ComposeTicketFairy, MapIds.FairyLand),
            (JumpUIType.ComposeTicketGod, MapIds.ElderGods)])
            AssertOpens("ComposeTicketWin", () => WindowJumpMgr.Instance.WindowJumpTo(link), DungeonModel.Instance.GetTicketCost(map, 0).id);
        AssertOpens("LocalMapWin", static () => AchievementModel.Instance.GotoCompleteAchievement(reachLevel150));
        Assert.Equal(DailyQuestModel.DailyQuestState.Locked, DailyQuestModel.Instance.GetQuestState(DailyQuestType.GuildTask));
        Assert.Equal(Language.Get("DailyQuestWin_Participate"), DailyQuestModel.GetDailyQuestUnLockDescription(DailyQuestType.GuildTask));
    });
}
