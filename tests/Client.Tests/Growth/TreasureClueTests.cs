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
}
