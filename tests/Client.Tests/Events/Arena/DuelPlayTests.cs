using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

public class DuelPlayTests
{
    const int Village = 10010;

    static GA_Hero Hero => PlayerDatas.Instance.hero!;
    static CrossServerOneVsOneModel Duels => CrossServerOneVsOneModel.Instance;
    static bool Stands(int map) => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading;

    static IEnumerable<GA_PVPClientPlayer> Others => GAMgr.Instance.GetAll().OfType<GA_PVPClientPlayer>();
    static string Of(GActor one) => $"{one.Pos} {one.ActorInfo.RealHp} of {one.ActorInfo.RealMaxHp}";
    static string HowItStands() =>
        $"{StageLoad.Instance.currentStage?.GetType().Name}, {Hero.State} {Of(Hero)}, {string.Join(' ', Others.Select(Of))}, "
        + string.Join(' ', WindowCenter.Instance.GetAll().Where(WindowCenter.Instance.IsOpen));

    static void LookForSomebody(Player player)
    {
        WindowCenter.Instance.Open<CrossServerWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneArenaWin>(), 5), HowItStands());
        player.Play.Wait(0.5).Click("Find an opponent");
    }

    // Nobody else is on the river: somebody of it comes, and his hero fights as heroes do when their players watch.
    [Fact] public void SomebodyOfTheRiverComes() => Fresh.Run(static () =>
    {
        using var player = Plays.OwnRoomTests.AtHome(80);
        LookForSomebody(player);
        Assert.True(player.Sees(static () => Duels.IsMatching, 5), "nobody looks");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneEnterConfirmWin>(), 20), HowItStands());
        Assert.True(player.Sees(static () => Stands(MapIds.DuelRoom), 30), HowItStands());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<FightingPKWin>(), 5), HowItStands());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 220), HowItStands());
        Assert.True(player.Sees(static () => Stands(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), HowItStands());
        Assert.Equal((1, 1), (CrossServerOneVsOnePlayerInfo.Instance.DayPKCount, Duels.localSaveResults.Count));
    });

    // His opponent waits, as badly off as he was, and the duel counts once.
    [Fact] public void ABrokenLineEndsNoDuel() => Fresh.Run(static () =>
    {
        using var player = Plays.OwnRoomTests.AtHome(80);
        LookForSomebody(player);
        static bool IsHurt(GActor one) => one.ActorInfo.RealHp is > 0 and var left && left < one.ActorInfo.RealMaxHp;
        Assert.True(player.Sees(static () => Others.Any(IsHurt), 60), HowItStands());
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20), "gone");
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && Stands(MapIds.DuelRoom), 60), HowItStands());
        Assert.True(player.Sees(static () => Others.Any(), 10), HowItStands());
        Assert.Single(Others);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 220), HowItStands());
        Assert.True(player.Sees(static () => Stands(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), HowItStands());
        Assert.Equal(1, CrossServerOneVsOnePlayerInfo.Instance.DayPKCount);
    });

    // Two players meet on the other server. All rounds are fought there, and both come home.
    [Fact] public void TwoPlayersMeetBetweenTheRivers() => Fresh.Run(static () =>
    {
        using var player = Plays.OwnRoomTests.AtHome(80);
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero =
            new() { ID = 8, Name = "Ben", Job = 2, Level = 80, Began = 80, MapID = Village, X = 150, Y = 150 });
        using var guest = new Guest(player, "Ben");
        guest.Ask(player, "duel");
        LookForSomebody(player);
        Assert.True(player.Sees(static () => Stands(MapIds.Duel), 40), HowItStands());
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerSettlementWin>(), 240), HowItStands());
        var result = Duels.pkResultInfo;
        Assert.Equal($"{!result.IsWon}", guest.Ask(player, "duelled"));
        Assert.Equal((false, "Ben"), (CrossServerLogin.Instance.oneVsOnePlayerData.isClient, UIHelper.GivenName(result.VsPlayerName)));
        Assert.Equal(2, result.RoundWinnerIDs!.Count(id => id == (uint)result.WinnerID));
        Assert.True(player.Sees(static () => Stands(Village) && WindowCenter.Instance.IsOpen<CrossServerWin>(), 40), HowItStands());
        Assert.Equal("True", guest.Ask(player, $"stands {Village}", 60));
        Assert.Equal((1, 1), (CrossServerOneVsOnePlayerInfo.Instance.DayPKCount, Duels.localSaveResults.Count));
    });
}
