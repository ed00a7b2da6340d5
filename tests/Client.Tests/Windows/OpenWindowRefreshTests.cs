using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Windows;

public class OpenWindowRefreshTests
{
    static bool Shows(string window, string text) =>
        WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<Label>(false).Any(label => label.Text.Contains(text));

    /// <summary>An open window must not go on showing the old level or the old number of items.</summary>
    [Fact]
    public void Open_windows_follow_the_heros_level_and_items() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        int resetItem = ReikiRootModel.Instance.resetCostItemIds[0];
        foreach (var window in (string[])[nameof(MyTeamWin), nameof(CrossServerOneVsOneWin), nameof(ReikiRootResetWin)])
        {
            int level = PlayerDatas.Instance.baseData.LV;
            WindowCenter.Instance.Open(window);
            Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(window), 5), window);
            player.Play.Wait(1);
            player.World.RunAndWait(() =>
            {
                var hero = player.World.Heroes.First();
                player.World.Get<Mail>().GiveOrMail(hero, resetItem);
                player.World.Get<Experience>().AddExp(hero, (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(hero.Level)!.EXP2);
            });
            string GetExpectedText() => window == nameof(ReikiRootResetWin) ? "3 / 1" : Language.Get("Z1024", level + 1);
            Assert.True(player.Sees(() => Shows(window, GetExpectedText()), 5), window);
            WindowCenter.Instance.Close(window);
        }
    });

    [Fact]
    public void The_open_plan_gives_way_to_that_for_the_heros_new_level() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        var lastRow = Language.Get("Plan_AtLevel", 140);
        WindowCenter.Instance.Open<FairyJadeInvestmentWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<FairyJadeInvestmentWin>(), 5));
        Assert.False(Shows(nameof(FairyJadeInvestmentWin), lastRow));
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Heroes.First(),
            (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(80)!.EXP2));
        Assert.True(player.Sees(() => Shows(nameof(FairyJadeInvestmentWin), lastRow), 5));
    });
}
