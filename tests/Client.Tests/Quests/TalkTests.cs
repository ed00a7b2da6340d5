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
        stage.Player.Play.Wait(0.5).Click("m_EmptyAccepter");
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
}
