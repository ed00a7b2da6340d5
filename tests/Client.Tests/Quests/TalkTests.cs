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
}
