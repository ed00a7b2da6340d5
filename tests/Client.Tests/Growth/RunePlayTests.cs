using Vexal.UI;

namespace Client.Tests.Growth;

public class RunePlayTests
{
    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static RuneModel Runes => GetModel<RuneModel>();
    static WindowCenter Windows => WindowCenter.Instance;

    /// <summary>The player wins a rune in the tower, continues to the next floor, equips both runes, and gains power.</summary>
    [Fact]
    public void A_player_wins_and_equips_runes() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.EnterWorld("ann@45");
        Assert.True(player.Sees(static () => Windows.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 30));
        int passed = Runes.passRuneTowerFloor, worn = Runes.GetRuneInlayCount();
        Assert.True(passed > 0 && worn > 0);

        Windows.Open<TowerWin>(functionOrder: 1);
        Assert.True(player.Sees(static () => Windows.Get<RuneTowerWin>() is { windowState: Window.WindowState.Opened }));
        Windows.Get<RuneTowerWin>()!.ChallengeTower();
        if (player.Sees(static () => Windows.IsOpen<PopConfirmWin>(), 1)) player.Play.Wait(0.5).Click("popConfirmBtn");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.RuneTower && !StageLoad.Instance.isLoading, 40),
            "he did not get in");
        void Win()
        {
            Assert.True(player.Sees(() =>
            {
                player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Monsters>().KillAround(player.World.Heroes.First()));
                return Windows.IsOpen<DungeonRuneTowerVictoryWin>();
            }, 60), $"no floor above {Runes.passRuneTowerFloor}");
        }
        Win();
        int first = Runes.passRuneTowerFloor;
        Assert.True(first > passed && Runes.GetRuneTotalCount(RuneModel.RUNE_TYPE) == 1);
        player.Play.Wait(3).Click("m_RuneTowerNext");
        if (player.Sees(static () => Windows.IsOpen<RuneTowerConfirmWin>(), 1)) player.Play.Wait(0.5).Click("popConfirmBtn");
        Assert.True(player.Sees(static () => !Windows.IsOpen<DungeonRuneTowerVictoryWin>(), 5));
        Win();
        Assert.True(Runes.passRuneTowerFloor > first);
        player.Play.Wait(3).Click("m_Exit");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID != MapIds.RuneTower && !StageLoad.Instance.isLoading, 40),
            "he did not get out");

        uint power = PlayerDatas.Instance.baseData.FightPoint;
        int hole = Runes.ExistEmptyHoleSatisfyInlay();
        Assert.True(hole < RuneModel.RUNE_HOLE_COUNT, "no hole waits");
        var rune = RuneModel.PackRunes.First(item => Runes.SatisfyInlayHole(item, hole));
        int gain = Runes.GetPowerGain(rune, hole);
        Runes.SelectRunePackItem(rune, hole);
        Assert.True(player.Sees(() => Runes.GetRuneInlayCount() == worn + 1 && PlayerDatas.Instance.baseData.FightPoint > power, 5));
        // The player has seen this gain before he chose the rune. The server rounds the sum of all attributes.
        Assert.InRange(PlayerDatas.Instance.baseData.FightPoint, power + gain - 1, power + gain + 1);

        // The notice for a new rune leads to the rune tower.
        Windows.Open<RuneNewGotWin>();
        Assert.True(player.Sees(static () => UITestDriver.CanClick("Win it in the towers"), 5));
        player.Play.Wait(1).Click("Win it in the towers");
        Assert.True(player.Sees(static () => Windows.IsOpen<RuneTowerWin>() && !Windows.IsOpen<MainInterfaceWin>(), 15));
        Windows.Close<TowerWin>();
        Assert.True(player.Sees(static () => Windows.IsOpen<MainInterfaceWin>(), 5), "he has lost his buttons");
    });

    /// <summary>The tip of a rune that the player doesn't own only leads to where he gets it.</summary>
    [Fact]
    public void The_tip_of_an_owned_rune_leads_to_where_it_is_equipped() => Fresh.Run(static () =>
    {
        const int doubleStrike = 9013;
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.EnterWorld("ann@45");
        Assert.True(player.Sees(static () => Windows.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 30));
        ItemTipUtility.Show(doubleStrike);
        player.Play.Wait(1);
        Assert.False(UITestDriver.CanClick("Equip"));
        Windows.Close<ItemTipWin>();
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), doubleStrike));
        player.Play.Wait(1);
        ItemTipUtility.Show(doubleStrike);
        player.Play.Wait(1).Click("Equip");
        Assert.True(player.Sees(static () => Windows.IsOpen<RunePackWin>(), 5));
        player.Play.Wait(1).Click("m_Select").Wait(1);
        Assert.True(Runes.TryGetRuneHoleItem(Runes.selectHole, out var rune) && rune.id == doubleStrike);
    });

    [Fact]
    public void The_hunt_for_runes_stays_closed_until_its_level() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(40);
        Windows.Open("RunePanel");
        Assert.True(player.Sees(static () => UITestDriver.Find("m_OpenXB") is not null, 5));
        player.Play.Wait(0.7).Click("m_OpenXB");
        Assert.True(player.Sees(static () => ScreenProbe.Find("Unlocks at level 46") is not null, 3));
        Assert.False(Windows.IsOpen<HappyXBWin>());
    });

    /// <summary>'Sweep again' appears where 'Skip' was.</summary>
    [Fact]
    public void A_late_press_on_skip_buys_no_sweep() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        RuneShow.SetRunes();
        RuneTowerModel.Instance.OnGetSweepResult("""{"SDTowerItem":{},"SDTowerPoint":{"1":744},"SDTowerYsog":{}}""");
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Skip"), 5));
        var skip = UITestDriver.GetClickPoint("m_Skip") - new Vector2(40, 0);
        player.Play.Click(skip);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Continue"), 5));
        player.Play.Wait(0.3).Click(skip).Wait(0.5);
        Assert.True(Windows.IsOpen<RuneTowerSweepResultWin>());
        player.Play.Click(skip);
        Assert.True(player.Sees(static () => Windows.IsOpen<RuneTowerSweepBuyWin>(), 5));
    });
}
