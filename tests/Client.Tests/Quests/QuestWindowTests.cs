using PracticeWorld.Story;
using Vexal.UI;

namespace Client.Tests.Quests;

public class QuestWindowTests
{
    const int StoryTab = 1, Letters = 2009, SideQuest = 1401, MainQuest = 1040;

    static TaskModel Tasks => TaskModel.Instance;

    /// <summary>The list of coming functions can open meanwhile.</summary>
    static bool CanOpenQuests()
    {
        WindowCenter.Instance.Close("FeatureNotice2Win");
        return UITestDriver.CanClick("AllQuestsBtn");
    }

    // The button below a quest does the same as a click on it in the list: the hero follows the quest, and not only to its first goal.
    [Fact]
    public void The_window_lets_the_hero_follow_a_quest() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(50, prepare: static player => player.World.RunAndWait(() =>
        {
            var quests = PracticeWorld.Features.Quests.GetQuests(player.World.Accounts.GetOrCreate("Ann").Hero!);
            quests.Done = [.. QuestCatalog.Main.TakeWhile(static quest => quest < MainQuest)];
            quests.Running = new() { [SideQuest] = new() { Step = 1 } };
        }));
        foreach (var (tab, quest) in (ReadOnlySpan<(string, int)>)[("Bounties", Letters), ("Side quests", SideQuest), ("Story", MainQuest)])
        {
            Assert.True(player.Sees(CanOpenQuests, 10), StoryTests.DescribeHero);
            player.Play.Click("AllQuestsBtn").Wait(0.6).Click(tab);
            Assert.True(player.Sees(static () => UITestDriver.CanClick("_Btn_Forward"), 10));
            player.Play.Click("_Btn_Forward").Wait(1);
            Assert.Equal((quest, false), (TaskModel.Instance.ChosenQuest, HeroControl.Instance.AreQuestsPaused));
        }

        // A new ring of letters is offered while the player looks at the window.
        Assert.True(player.Sees(CanOpenQuests, 10));
        player.Play.Click("AllQuestsBtn").Wait(0.6).Click("Bounties");
        foreach (byte state in (ReadOnlySpan<byte>)[3, 0])
        {
            PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = Letters, MissionState = state });
            player.Play.Wait(0.2);
            Assert.Equal(state == 0, UITestDriver.Find("_Btn_Forward") is not null);
        }
        player.Play.Key(Key.Escape);

        // If the story waits for a higher level, the window leads to what helps.
        Assert.True(player.Sees(CanOpenQuests, 10));
        Tasks.TaskRefreshes(MainQuest, 4, "kaji", (uint)TaskModel.TaskStatus.CardLevel);
        player.Play.Click("AllQuestsBtn").Wait(0.6).Click("Story").Wait(0.3).Click("_Btn_Forward");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<HoistingWin>(), 5));

        // After the end of the story the window shows the last chapter.
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading));
        Tasks.RefreshMissionState(MainQuest, 3, 0);
        WindowCenter.Instance.Open<TaskWin>(functionOrder: StoryTab);
        var lastName = TASKINFOConfig.Get(TaskListConfig.Get(QuestCatalog.Main[^1])!.TaskName)!.show_writing;
        Assert.True(player.Sees(() => UITestDriver.Find("_Text_TaskName")?.Get<Label>()?.Text == lastName, 5));
    });

    /// <summary>The hero fights on behind the window.</summary>
    [Fact]
    public void The_open_window_shows_the_progress_of_the_quests() => Fresh.Run(static () =>
    {
        const uint letter = 2010;
        using var player = Player.AtHome(60);
        static void SetState(uint quest, byte state) =>
            PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = quest, MissionState = state });
        static void SetValue(string key, uint value) =>
            PackageRegedit.Distribute(new H0820_tagMissionDict { MissionID = letter, DictKey = key, DictValue = value });
        SetState(Letters, 3);
        SetState(letter, 1);
        SetState(SideQuest, 1);
        SetValue("kill_count", 8);
        SetValue($"on_kill_{letter}", 3);
        WindowCenter.Instance.Open<TaskWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find("3 of 8") is not null, 5));
        SetValue($"on_kill_{letter}", 4);
        Assert.True(player.Sees(static () => UITestDriver.Find("4 of 8") is not null, 2));

        player.Play.Wait(0.5).Click("Side quests").Wait(0.5);
        static string? GetRowState() => UITestDriver.Find("m_Text_RamusState")?.Get<Label>()?.Text;
        Assert.Equal(Language.Get("Z1071"), GetRowState());
        SetState(SideQuest, 2);
        Assert.True(player.Sees(static () => GetRowState() == Language.Get("Z1073"), 2), GetRowState());
    });
}
