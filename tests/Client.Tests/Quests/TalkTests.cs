using Vexal.UI;

namespace Client.Tests.Quests;

public class TalkTests
{
    // The countdown begins when the dialogue has opened. Before that it must not show the seconds of the last dialogue.
    [Fact]
    public void A_dialogue_does_not_open_with_the_last_countdown() => Fresh.Run(static () =>
    {
        const string dialogue = nameof(TaskBoxBGMWin);
        using var stage = new WindowStage();
        Assert.Null(stage.Show(dialogue));
        stage.Player.Play.Wait(2);
        var window = WindowCenter.Instance.Get(dialogue)!;
        var countdown = window.Owner.FindDeep("m_AutomaticThreadTask_Text")!.Get<Label>()!;
        var before = countdown.Text;
        Assert.NotEqual("", before);
        stage.Close(dialogue);
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        Assert.True(stage.Player.Sees(() => window.Owner.IsActiveInTree));
        Assert.NotEqual(before, countdown.Text);
    });

    // The second click of a double click on an NPC arrives when the dialogue has just opened. It must not skip the first line.
    [Fact]
    public void A_double_click_does_not_skip_the_first_line() => Fresh.Run(static () =>
    {
        const string dialogue = nameof(DialogueDuidanceWin);
        using var stage = new WindowStage();
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        Assert.True(stage.Player.Sees(static () => UITestDriver.CanClick("m_EmptyAccepter"), 5));
        static bool IsNpcSpeaking() => UITestDriver.Find("m_NpcDialogue") is not null;
        stage.Player.Play.Click("m_EmptyAccepter");
        Assert.True(IsNpcSpeaking());
        stage.Player.Play.Wait(1.5).Click("m_EmptyAccepter");
        Assert.False(IsNpcSpeaking());

        // The frame in which the dialogue opens can take a second. The player presses a key before he sees it.
        stage.Close(dialogue);
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        var window = WindowCenter.Instance.Get(dialogue)!;
        while (!window.IsShown) stage.Player.Play.Run();
        stage.Player.Play.FrameLength = 1;
        stage.Player.Play.Key(Key.Space);
        Assert.True(IsNpcSpeaking());
    });

    // A dialogue opens while the player is about to attack or to press something else. He must not accept what he hasn't read.
    [Fact]
    public void A_dialogue_is_not_accepted_before_the_player_has_seen_it() => Fresh.Run(static () =>
    {
        const string dialogue = nameof(TaskBoxBGMWin);
        using var stage = new WindowStage();
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        Assert.True(stage.Player.Sees(static () => WindowCenter.Instance.Get(dialogue) is { IsShown: true }));
        stage.Player.Play.Wait(0.7).Key(Key.Space).Click(new Vector2(900, 500)).Wait(1);
        Assert.True(WindowCenter.Instance.IsOpen(dialogue));
        stage.Player.Play.Key(Key.Space).Wait(1);
        Assert.False(WindowCenter.Instance.IsOpen(dialogue));
    });

    // Many players press Enter once more at the end of a dialogue. The chat would open, and they would type W, A, S and D there.
    [Theory, InlineData(nameof(DefaultDialogueBoxWin)), InlineData(nameof(NormalDialogueWin)), InlineData(nameof(GuideDialogueWin))]
    public void Enter_at_the_end_of_a_dialogue_does_not_open_the_chat(string dialogue) => Fresh.Run(() =>
    {
        using var stage = new WindowStage();
        var play = stage.Player.Play;
        static bool IsOpen<T>() where T : Window => WindowCenter.Instance.IsOpen<T>();
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        Assert.True(stage.Player.Sees(() => WindowCenter.Instance.IsOpen(dialogue)));
        for (int lines = 0; lines < 9 && WindowCenter.Instance.IsOpen(dialogue); lines++) play.Wait(1.5).Key(Key.Enter);
        Assert.True(stage.Player.Sees(IsOpen<MainInterfaceWin>, 0.5));
        play.Wait(0.4).Key(Key.Enter).Wait(1);
        Assert.False(IsOpen<ChatWin>());
        play.Key(Key.Enter);
        Assert.True(stage.Player.Sees(IsOpen<ChatWin>));
    });

    // With a slow connection the hero may have walked away or asked somebody else before a person answers.
    [Fact]
    public void A_late_answer_opens_no_dialogue_with_a_person_whom_the_hero_has_left() => Fresh.Run(static () =>
    {
        const int keeper = 10001, merchant = 10003;
        var hero = World.TestClient.Begin();
        var tasks = TaskModel.Instance;
        List<int> speakers = [];
        tasks.talkNpcIdUpdate += speakers.Add;
        static void Answer(int npc) => World.TestClient.Receive(
            new H0801_tagEventTalk { NPCID = (uint)npc, Msg = new(), Answer = [new() { Msg = "Farewell" }] });

        tasks.NpcInterac(E_NpcType.Func, keeper, 1);
        tasks.NpcInterac(E_NpcType.Func, merchant, 2);
        Answer(keeper);
        Answer(merchant);
        Assert.Equal([merchant], speakers);

        hero.LockTarget = World.TestClient.Show(World.TestClient.Wolf);
        tasks.NpcInterac(E_NpcType.Func, keeper, 1);
        hero.Pos = hero.LockTarget!.Pos + new Vector3(100, 0, 0);
        Answer(keeper);
        Assert.Equal([merchant], speakers);
    });
}
