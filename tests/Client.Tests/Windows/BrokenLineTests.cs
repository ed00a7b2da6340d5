using PracticeWorld;
using Vexal.UI;
using State = GameNetSystem.NetState;

namespace Client.Tests.Windows;

public class BrokenLineTests
{
    static string Words(string window) => string.Concat(WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<Label>(false)
        .SelectMany(static label => ScreenProbe.GetPlainText(label)).Where(char.IsLetter));

    /// <summary>The client reconnects while the player looks at a window, which must show the same texts afterwards.</summary>
    [Fact]
    public void AWindowOutlivesTheLine() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        foreach (var window in (string[])[nameof(KettleStoreWin), nameof(DayQuestDetailsWin)])
        {
            Assert.Null(stage.Show(window));
            var said = Words(window);
            NetworkFaults.Drop(stage.Player.World);
            stage.Player.Until(State.AccountLogin);
            stage.Player.Until(State.Connected, 20);
            Assert.True(stage.Player.Sees(() => Words(window) == said, 5), $"{window} said {said}\nand now {Words(window)}");
            stage.Close(window);
        }
    });
}
