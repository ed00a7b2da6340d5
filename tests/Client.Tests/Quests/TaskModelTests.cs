using Vexal.UI;

namespace Client.Tests.Quests;

public class TaskModelTests
{
    static TaskModel Tasks => TaskModel.Instance;

    static void Value(uint quest, string key, uint value) =>
        PackageRegedit.Distribute(new H0820_tagMissionDict { MissionID = quest, DictKeyLen = (byte)key.Length, DictKey = key, DictValue = value });

    [Theory]
    [InlineData("""{"0":"Deep"}""", 5, "Deep")]
    [InlineData("""{"0":"Deep","1":"Wide"}""", 1, "Wide")]
    public void A_quest_with_one_description_uses_it_for_all_steps(string cell, int step, string text) =>
        Assert.Equal(text, TaskModel.TaskDetails(cell, step));

    // The server sends an NPC's id and whether he is visible as two values, in any order.
    [Fact]
    public void A_quest_shows_the_NPC_that_it_names() => Fresh.Run(static () =>
    {
        World.TestClient.Begin();
        Value(2014, "visit_npc_id", 500);
        Value(2014, "Show_{visit_npc_id}", 1);
        Value(2015, "Show_{visit_npc_id}", 0);
        Value(2015, "visit_npc_id", 501);
        Assert.Equal((1, 0), (Tasks.NPCShowDic[500], Tasks.NPCShowDic[501]));
        PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = 2014, MissionState = 1 });
        Assert.Equal((2, -1), (Tasks.StatusLightQuery(500), Tasks.StatusLightQuery(502)));
        Assert.Equal("500 0", TaskAllocation.Instance.GetTaskInfo("{visit_npc_id} {nothing}", 2014));
    });

    // Otherwise a sign over somebody who has nothing more to say would stay until the hero leaves the map.
    [Fact]
    public void An_NPC_loses_the_sign_when_the_quest_goes_on_elsewhere() => Fresh.Run(static () =>
    {
        const int keeper = 10001, merchant = 10003;
        World.TestClient.Begin();
        var signs = new Dictionary<int, int>();
        TaskModel.Event_TaskResponse += (npc, sign, _) => signs[npc] = sign;
        foreach (var (step, shown) in (ReadOnlySpan<(ushort, (int, int))>)[(0, (1, 0)), (1, (2, -1))])
        {
            PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = 1002, MissionState = 1, DiscriptionIndex = step });
            Assert.Equal(shown, (signs[keeper], signs[merchant]));
        }
        Value(1002, "kaji", (uint)TaskModel.TaskStatus.CardLevel);
        Assert.Equal(-1, Tasks.StatusLightQuery(keeper));
    });

    // The text is shown while the hero performs the action.
    [Fact]
    public void A_quest_has_a_text_for_each_of_its_actions() => Fresh.Run(static () =>
    {
        World.TestClient.Begin();
        foreach (var (quest, step, npc, deed) in ((uint, ushort, int, string)[])[(1004, 2, 12201, "Listen at the village gate"),
            (1006, 1, 12202, "Cut river hemp"), (2038, 1, 12253, "Fill a jar at the river")])
        {
            PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = quest, MissionState = 1, DiscriptionIndex = step });
            Assert.Equal((deed, null), (Tasks.GetTaskAt(npc), Tasks.GetTaskAt(npc + 1)));
        }
    });

    // The progress has a label beside the first line. Beside a goal of two lines it would be read in the middle of the sentence.
    [Theory]
    [InlineData(1001, "Defeat Grey Wolves|2 of 3")]
    [InlineData(1401, "Defeat Bristle Boars, think of soup: 2\u00A0of\u00A08|")]
    public void A_row_of_the_quest_list_can_be_read_as_a_sentence(uint quest, string shown) => Fresh.Run(() =>
    {
        World.TestClient.Begin();
        PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = quest, MissionState = 1, DiscriptionIndex = 1 });
        Value(quest, $"on_kill_{quest}", 2);
        var row = UIUtility.CreateWidget("FlyingShoesTask", "Row")!;
        row.Get<FlyingShoesTask>()!.FlyingShoes_Task((int)quest);
        Assert.EndsWith(shown, string.Join('|', row.FindAllBelow<RichText>().Select(static text => text.Text)));
    });

    // The hero is fighting a boss, so the player is asked. Meanwhile another quest moves up in the list.
    [Fact]
    public void The_hero_follows_the_quest_that_the_player_has_pressed() => Fresh.Run(static () =>
    {
        const int pressed = 1401, other = 1001;
        World.TestClient.Begin();
        (PlayerDatas.Instance.extersion.bossState, PlayerDatas.Instance.baseData.MapID) = (1, MapIds.BambooPass);
        foreach (uint quest in (uint[])[pressed, other])
            PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = quest, MissionState = 1, DiscriptionIndex = 1 });
        var list = new TreeObject("List");
        FlyingShoesTask[] rows = [.. new[] { pressed, other }.Select(quest =>
        {
            var row = UIUtility.CreateWidget("FlyingShoesTask", "Row")!;
            row.At.SetParent(list.At, false);
            row.Get<FlyingShoesTask>()!.FlyingShoes_Task(quest);
            return row.Get<FlyingShoesTask>()!;
        })];
        rows[0].Owner.FindDeep("m_FlyingShoesTaskButton")!.Get<PressButton>()!.OnClick(new());
        World.TestClient.Play.WaitUntil(static () => UITestDriver.CanClick("popConfirmBtn"), 5);
        rows[0].FlyingShoes_Task(other);
        rows[1].FlyingShoes_Task(pressed);
        World.TestClient.Play.Click("popConfirmBtn").Wait(0.5);
        // This quest is shown in a window of its own.
        Assert.Equal(pressed, PlayerMainDate.Instance.TaskSkillID);

        // The hero reaches the next step and then the end of the quest while the window is open.
        void Advance(byte state, ushort step)
        {
            PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = pressed, MissionState = state, DiscriptionIndex = step });
            World.TestClient.Play.Wait(1);
        }
        Advance(1, 2);
        Assert.NotNull(UITestDriver.Find("Return to the"));
        Advance(3, 2);
        Assert.False(WindowCenter.Instance.IsOpen<SkillTaskWin>());
    });

    // The hero continues an errand even while the main quest needs a higher level. The last quest of the story stays the main quest when it is done.
    [Theory]
    [InlineData(1, TaskModel.TaskStatus.Normal, false, true)]
    [InlineData(1, TaskModel.TaskStatus.CardLevel, false, false)]
    [InlineData(1, TaskModel.TaskStatus.CardLevel, true, true)]
    [InlineData(3, TaskModel.TaskStatus.Normal, false, false)]
    public void A_hero_continues_what_can_be_continued(byte state, TaskModel.TaskStatus status, bool hasErrand, bool continues) => Fresh.Run(() =>
    {
        const int last = 1079, errand = 2010;
        World.TestClient.Begin();
        Tasks.Init();
        Value(last, "kaji", (uint)status);
        foreach (byte now in (byte[])[1, state]) PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = last, MissionState = now });
        if (hasErrand)
        {
            PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = errand, MissionState = 1 });
            Tasks.FollowLink(errand, static () => { });
        }
        Assert.Equal((last, continues), (Tasks.currentMission, Tasks.ContinuesAutomatically));
    });

    // The recommendation depends on the range of quests in which the hero's current one is.
    [Fact]
    public void A_hero_who_cannot_go_on_gets_recommendations() => Fresh.Run(static () =>
    {
        var bands = new TaskFeedback { sideTasks = [[1001, 1003], [2001, 2002]] };
        Assert.Equal((1, 3, 5), (bands.IndexOfSideTasks(1002), bands.IndexOfSideTasks(2001), bands.IndexOfSideTasks(0)));

        World.TestClient.Begin();
        var asked = TaskFeedback.Parse(TaskFeedbackConfig.Parse("2001\t2\t0\t\t\t[[2001,2002]]\t\t0\t0\tFirst|Second\t[[1],[1,2,3]]\t0|1\tGoldErr"));
        // A mistake in one cell leaves the others readable.
        var torn = TaskFeedback.Parse(TaskFeedbackConfig.Parse("2001\t2\t0\t\t\t[[2001,2002]\t\t0\t0\tFirst|Second\t[[1],[1,2,3]]\t0|1\tGoldErr"));
        Assert.Equal((null, 2), (torn.sideTasks, torn.failFuns!.Length));
        var model = TaskFeedbackModel.Instance;
        Assert.True(model.IsSatisfyCondition(asked, out _));
        PackageRegedit.Distribute(new H0827_tagMissionDesc { MissionID = 2002, MissionState = 1 });
        Assert.False(model.IsSatisfyCondition(asked, out int held));
        Assert.Equal(2002, held);
    });
}
