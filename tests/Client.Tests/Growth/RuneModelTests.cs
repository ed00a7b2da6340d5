using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>How the client's models of runes and rune towers read the server's records.</summary>
public class RuneModelTests
{
    const int AttackRune = 7511, BetterAttackRune = 7512, OtherRune = 7521;

    static RuneModel Runes => RuneModel.Instance;
    static RuneTowerModel Tower => RuneTowerModel.Instance;

    static void SetPassedFloor(int floor) =>
        TestClient.Receive(new HA3BA_tagMCTrialTowerInfo { PassLV = (uint)floor, YesterDayPassLV = (uint)floor });

    static void Wear(uint open, params uint[] runes) =>
        TestClient.Receive(new HA31F_tagMCRuneInfo { RuneHoleOpenState = open,
            RuneDataList = [.. runes, .. new uint[RuneModel.RUNE_HOLE_COUNT - runes.Length]] });

    static void SetPack(params (int Rune, int Level)[] runes) => TestClient.Receive(new HA204_tagMCVPackRefresh
    {
        PackType = (byte)PackType.RunePack,
        VPacklItemList = [.. runes.Select(static (rune, place) =>
            new HA204_tagMCVPackRefresh.tagMCVPackItem { ItemPlace = (ushort)place,
                ItemData = RuneItem.CreateData(rune.Rune, rune.Level, RuneRules.SourceFound) })],
    });

    static uint Rune(int item, int level) => RuneItem.CreateData(item, level, RuneRules.SourceFound);

    [Fact]
    public void Tower_progress_follows_from_the_passed_floor() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        // For each passed floor: the next floor, its tower, whether the climb can continue, the open rune holes, and the next floor that unlocks
        // something.
        foreach (var (passed, stands) in ((int, (int, int, bool, int, int))[])
        [
            (0, (101, 1, false, 1, 102)), (101, (102, 1, true, 1, 102)), (103, (201, 2, false, 3, 201)), (204, (301, 3, false, 5, 301)),
            (604, (605, 6, true, 9, 605)), (606, (606, 6, false, 9, 606)),
        ])
        {
            SetPassedFloor(passed);
            Assert.Equal((passed, stands), (passed, (Tower.currentFloor, Tower.currentTower, Tower.canContinue,
                Tower.GetAccumulativeUnLockHoleCount(passed), Tower.GetNextUnLockFloor(Tower.currentFloor))));
            // The number of holes that the tower shows must be the number that is open.
            Assert.Equal((passed, stands.Item4), (passed, System.Numerics.BitOperations.PopCount(Runes.Rules.GetOpenHoles(passed))));
        }
        Assert.True(Tower.allTowerCompleted && Tower.IsTowerLastFloor(606) && !Tower.IsTowerLastFloor(605));
    });

    [Fact]
    public void The_next_hero_does_not_see_the_tower_of_the_last_one_collapse() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.Receive(new H0102_tagCDBPlayer { PlayerID = TestClient.Ann });
        Tower.OnPlayerLoginOk();
        SetPassedFloor(103);
        Assert.Equal(1, Tower.wannaShowUnlockTower);
        TestClient.Receive(new H0102_tagCDBPlayer { PlayerID = TestClient.Ben });
        Assert.Equal(0, Tower.wannaShowUnlockTower);
    });

    [Fact]
    public void Invalid_sweep_results_leave_the_old_ones() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        SetPassedFloor(202);
        Tower.yesterdayPassFloor = 202;
        const string bread = """{"ItemID":7511,"Count":1,"IsAuctionItem":0,"UserData":""}""",
            wall = """{"ItemID":7533,"Count":1,"IsAuctionItem":0,"UserData":""}""";
        Tower.OnGetSweepResult($$$"""{"SDTowerItem":{"1":[{{{bread}}},{{{wall}}}]},"SDTowerPoint":{"1":40,"2":50},"SDTowerYsog":{"2":3}}""");
        var (first, second) = (Tower.towerSweepResults[0], Tower.towerSweepResults[1]);
        Assert.Equal((1, 103, 40, 0, 7533), (first.towerId, first.floorId, first.essence, first.magicEssence, first.items[0].id));
        Assert.Equal((2, 202, 50, 3, 0), (second.towerId, second.floorId, second.essence, second.magicEssence, second.items.Length));
        foreach (var bad in (string[])["", "{", """{"SDTowerItem":{},"SDTowerPoint":{"6":1},"SDTowerYsog":{}}"""])
        {
            try { Tower.OnGetSweepResult(bad); } catch (Exception) { }
            Assert.Equal(2, Tower.towerSweepResults.Count);
        }
    });

    /// <summary>An empty hole shows a hint first, then a hole for which there is a better rune, then the one that is cheapest to upgrade.</summary>
    [Fact]
    public void Rune_holes_show_one_hint_at_a_time() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.Receive(new HA302_tagMCFuncOpenStateList { FuncStateList = [new() { FuncID = FuncIds.Runes, State = 1 }] });
        SetPassedFloor(102);
        // The hints of the first two holes.
        string Calls() => string.Join(' ', Enumerable.Range(0, 2).Select(static hole => !Runes.TryGetRedpoint(hole, out var points) ? "none"
            : points.replaceRedpoint.state == RedPointState.Simple ? "set" : points.levelUpRedpoint.state == RedPointState.Simple ? "raise" : "-"));
        Wear(3, Rune(AttackRune, 2));
        Assert.Equal("- -", Calls());
        SetPack((OtherRune, 1));
        Assert.Equal("- set", Calls());
        Wear(3, Rune(AttackRune, 2), Rune(OtherRune, 1));
        TestClient.Receive(new H0418_tagObjInfoRefresh { ObjID = TestClient.Data.PlayerId, RefreshType = (byte)PlayerDataType.RuneSplinters,
            Value = 5000 });
        Assert.Equal("- raise", Calls());
        SetPack((BetterAttackRune, 1));
        Assert.Equal("set -", Calls());
    });
}
