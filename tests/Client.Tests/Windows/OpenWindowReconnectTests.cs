using PracticeWorld;
using Vexal.UI;
using State = GameNetSystem.NetState;

namespace Client.Tests.Windows;

public class OpenWindowReconnectTests
{
    static string TextsOf(string window) => string.Concat(WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<Label>(false)
        .SelectMany(static label => ScreenProbe.GetPlainText(label)).Where(char.IsLetter));

    /// <summary>The client reconnects while the player looks at a window, which must show the same texts afterwards.</summary>
    [Fact]
    public void An_open_window_keeps_its_texts_after_a_reconnect() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        // This campaign changes the bonus in SupremeRechargeWin.
        stage.Player.World.RunAndWait(() => stage.Player.World.Get<PracticeWorld.Features.Campaigns>().Set(Operation.MultiRecharge, 1));
        // These quests unlock slots in SkillPassWin. The client hears of it at its first reconnect.
        stage.Player.World.RunAndWait(() => PracticeWorld.Features.Quests.GetQuests(stage.Player.World.Heroes.First()).Done
            .UnionWith(SkillModel.Instance.taskHoleDict.Values));
        foreach (var window in (string[])[nameof(AlchemyStoreWin), nameof(DayQuestDetailsWin), nameof(SupremeRechargeWin), nameof(SkillPassWin),
            nameof(ExchangeActiveTokenWin)])
        {
            Assert.Null(stage.Show(window));
            var said = TextsOf(window);
            NetworkFaults.Drop(stage.Player.World);
            stage.Player.Until(State.AccountLogin);
            stage.Player.Until(State.Connected, 20);
            Assert.True(stage.Player.Sees(() => TextsOf(window) == said, 5), $"{window} said {said}\nand now {TextsOf(window)}");
            stage.Close(window);
        }
    });

    /// <summary>The server sends the whole pack after a reconnect and after sorting. Only a sorted bag is shown from its start.</summary>
    [Fact]
    public void An_open_bag_stays_where_the_player_has_scrolled_it() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        Assert.Null(stage.Show(nameof(KnapSackWin)));
        var list = WindowCenter.Instance.Get<BagWin>()!.Owner.FindBelow<RecyclingList>()!;
        list.Position = 100;
        NetworkFaults.Drop(stage.Player.World);
        stage.Player.Until(State.AccountLogin);
        stage.Player.Until(State.Connected, 20);
        stage.Player.Play.Wait(1);
        Assert.Equal(100, list.Position);
        ItemLogicUtility.Instance.ResetPack(PackType.Item);
        Assert.True(stage.Player.Sees(() => list.Position == 0, 5));
    });

    /// <summary>A reconnect clears what a list shows. Its rows must not ask for entries that no longer exist.</summary>
    [Fact]
    public void An_open_list_can_be_scrolled_after_a_reconnect() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        using var complaints = new Complaints();
        foreach (var window in (string[])[nameof(FriendQuestWin), nameof(RedDetailsTipsWin)])
        {
            Assert.Null(stage.Show(window));
            NetworkFaults.Drop(stage.Player.World);
            stage.Player.Until(State.AccountLogin);
            stage.Player.Until(State.Connected, 20);
            if (WindowCenter.Instance.IsOpen(window))
                foreach (var list in WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<ScrollerController>()) list.m_Scorller.RefreshVisible();
            stage.Close(window);
        }
        lock (complaints) Assert.Empty(complaints);
    });
}
