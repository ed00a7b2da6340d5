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
        var window = WindowCenter.Instance.Get(dialogue)!;
        var countdown = window.Owner.FindDeep("m_AutomaticThreadTask_Text")!.Get<Label>()!;
        Assert.True(stage.Player.Sees(() => countdown.Text != "", 5));
        stage.Player.Play.Wait(3);
        var before = countdown.Text;
        stage.Close(dialogue);
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        Assert.True(stage.Player.Sees(() => window.Owner.IsActiveInTree));
        Assert.NotEqual(before, countdown.Text);
    });

    // A notice is gone after a moment. A player who looks at the screen later wouldn't know why the dialogue doesn't go on.
    [Fact]
    public void A_dialogue_says_that_the_bag_is_full_until_it_has_room() => Fresh.Run(static () =>
    {
        const string dialogue = nameof(TaskBoxBGMWin);
        const int egg = 3501;
        using var stage = new WindowStage();
        var player = stage.Player;
        var (world, packs) = (player.World, player.World.Get<PracticeWorld.Features.Packs>());
        static bool IsTold() => ScreenProbe.Texts.Any(static text => text.Text.Contains("Your bag is full"));
        world.RunAndWait(() => { while (packs.TryAdd(world.Heroes.First(), egg)) { } });
        Assert.True(player.Sees(static () => PackModel.Instance.GetEmptyGridCount(PackType.Item) == 0, 5));
        WindowShow.Of(dialogue, player).Open(dialogue);
        player.Play.Wait(45);
        Assert.True(IsTold());
        world.RunAndWait(() => packs.TryTake(world.Heroes.First(), egg, 1));
        player.Play.Wait(1);
        Assert.False(IsTold());
        Assert.True(player.Sees(static () => !WindowCenter.Instance.IsOpen(dialogue), 35));
    });

    static readonly string[] buttons = ["m_Next", "_BtnRewards", "_CloseBtn"];

    // A dialogue often opens while the player is about to press something else.
    [Theory]
    [InlineData(nameof(DialogueDuidanceWin), false)] [InlineData(nameof(TaskBoxBGMWin), false)] [InlineData(nameof(DefaultDialogueBoxWin), false)]
    [InlineData(nameof(DialogueDuidanceWin), true)] [InlineData(nameof(TaskBoxBGMWin), true)] [InlineData(nameof(DefaultDialogueBoxWin), true)]
    public void A_press_just_after_a_dialogue_has_opened_does_nothing(string dialogue, bool isKey) => Fresh.Run(() =>
    {
        using var stage = new WindowStage();
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        Assert.True(stage.Player.Sees(static () => buttons.Any(UITestDriver.CanClick), 5));
        string ReadState() => $"{WindowCenter.Instance.IsOpen(dialogue)} {UITestDriver.Find("m_NpcDialogue") is not null}";
        var (state, button) = (ReadState(), UITestDriver.GetClickPoint(buttons.First(UITestDriver.CanClick)));
        UITestDriver Press() => isKey ? stage.Player.Play.Key(Key.Enter) : stage.Player.Play.Click(button);
        Press().Wait(0.5);
        Assert.Equal(state, ReadState());
        stage.Player.Play.Wait(0.5);
        Press().Wait(1);
        Assert.NotEqual(state, ReadState());
    });

    // The hero reaches the speaker while the player is still reading the message.
    [Fact]
    public void Enter_closes_a_message_without_answering_the_dialogue_behind_it() => Fresh.Run(static () =>
    {
        const string dialogue = nameof(TaskBoxBGMWin), message = nameof(PopConfirmWin);
        using var stage = new WindowStage();
        ConfirmCancel.ShowPopConfirm("", "Read this.");
        Assert.True(stage.Player.Sees(static () => WindowCenter.Instance.IsOpen(message), 5));
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        Assert.True(stage.Player.Sees(static () => WindowCenter.Instance.IsOpen(dialogue), 5));
        stage.Player.Play.Wait(1).Key(Key.Enter).Wait(1);
        Assert.Equal((false, true), (WindowCenter.Instance.IsOpen(message), WindowCenter.Instance.IsOpen(dialogue)));
    });

    [Fact]
    public void A_click_anywhere_continues_a_dialogue_that_the_player_has_seen() => Fresh.Run(static () =>
    {
        const string dialogue = nameof(DialogueDuidanceWin);
        using var stage = new WindowStage();
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        Assert.True(stage.Player.Sees(static () => UITestDriver.Find("m_NpcDialogue") is not null, 5));
        stage.Player.Play.Wait(1).Click(new Vector2(667, 500)).Wait(0.2);
        Assert.Null(UITestDriver.Find("m_NpcDialogue"));
    });

    // The player moves the mouse meanwhile. The next line comes just before he presses.
    [Fact]
    public void A_line_that_has_come_by_itself_is_not_skipped() => Fresh.Run(static () =>
    {
        const string dialogue = nameof(DialogueDuidanceWin);
        using var stage = new WindowStage();
        WindowShow.Of(dialogue, stage.Player).Open(dialogue);
        Assert.True(stage.Player.Sees(static () => UITestDriver.CanClick("m_Next"), 5));
        static bool IsNpcSpeaking() => UITestDriver.Find("m_NpcDialogue") is not null;
        stage.Player.Play.Wait(DialogueDuidanceWin.autoContinueSeconds - 2).Move(new Vector2(600, 400));
        Assert.True(IsNpcSpeaking());
        Assert.True(stage.Player.Sees(static () => !IsNpcSpeaking(), 4));
        stage.Player.Play.Click(new Vector2(667, 500)).Key(Key.Enter).Wait(0.2);
        Assert.False(IsNpcSpeaking());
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
