using Vexal.UI;

namespace Client.Tests.Growth;

public class TreasureClueTests
{
    static WindowCenter Windows => WindowCenter.Instance;

    /// <summary>The player sees the hero follow the clue, and not the window from which a link has led to the treasure.</summary>
    [Fact]
    public void Following_a_clue_leads_back_to_the_world() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(40);
        Windows.Open<KnapSackWin>();
        Assert.True(player.Sees(static () => Windows.IsOpen<KnapSackWin>()));
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.DhszTs);
        Assert.True(player.Sees(static () => Windows.IsOpen<HumanTreasureWin>() && !Windows.IsOpen<KnapSackWin>()));
        var cell = Windows.Get<HumanTreasureWin>()!.Owner.FindAllBelow<HumanInductionTaskCell>(true)[0];
        cell.Owner.Active = true;
        cell.Display(TreasureModel.GetClues(TreasureModel.Instance.selectedTreasure)[0], done: false);
        player.Play.Wait(0.5);
        cell.Owner.FindDeep("m_Follow")!.Get<PressButton>()!.OnClick(new());
        player.Play.Wait(1);
        Assert.Equal((true, false), (Windows.IsOpen<MainInterfaceWin>(), Windows.IsOpen<KnapSackWin>()));
    });

    // The player has been sent to the login screen before he could read about his new treasure.
    [Fact]
    public void A_new_treasure_that_a_logout_has_hidden_is_shown_once_more() => Fresh.Run(static () =>
    {
        const int gourd = 101;
        static bool IsShown() => WindowCenter.Instance.IsOpen<TreasureNewGotWin>();
        using var player = Player.AtHome(30, prepare: static _ => ModelCenter.Instance.Init());
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Treasures>().AddTreasure(player.World.Heroes.First(), gourd));
        Assert.True(player.Sees(IsShown));
        foreach (bool isShown in (bool[])[true, false])
        {
            Player.Net.LoginOut();
            Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<LoginWin>()));
            player.TypeAccount();
            Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
            player.Play.Wait(0.5).Click("m_Begin");
            Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
            Assert.Equal(isShown, player.Sees(IsShown, 8));
            if (!isShown) continue;
            player.Play.Wait(2).Key(Key.Escape);
            Assert.True(player.Sees(static () => !IsShown()));
        }
    });
}
