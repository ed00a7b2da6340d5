using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

/// <summary>Base of the classes that prepare arena windows. It can add finished matches and an opponent.</summary>
abstract class DuelShow : WindowShow
{
    protected static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    const uint Other = 999;
    protected static uint Hero => PlayerDatas.Instance.PlayerId;

    protected void ShowOpponent()
    {
        if (CrossServerLogin.Instance.oneVsOnePlayerData.opponentName is { Length: > 0 }) return;
        ClientCrossServerOneVsOne.FakeMatchOk();
        Player.Sees(static () => WindowCenter.Instance.IsOpen<CrossServerOneVsOneEnterConfirmWin>(), 3);
        CrossServerLogin.Instance.CancelMatch();
        WindowCenter.Instance.CloseImmediately(nameof(CrossServerOneVsOneEnterConfirmWin));
    }

    /// <summary>Finds the opponent with the longest name. The duel doesn't begin.</summary>
    protected static void ShowLongestName()
    {
        var longest = DuellistConfig.GetValues().Select(static row => NPCConfig.Get(row.Npc)!.charName).MaxBy(static name => name.Length)!;
        CrossServerLogin.Instance.UpdateCrossServerOneVsOneData(new()
        {
            PlayerName = PlayerDatas.Instance.baseData.PlayerName, Number = 1,
            MatchPlayer = [new() { PlayerName = longest, Job = 1, LV = 120, MaxHP = 9000 }],
        }, true);
        CrossServerLogin.Instance.CancelMatch();
    }

    /// <summary>Sets the state of the simulated match, such as its round and the winners so far.</summary>
    protected void SendMission(DungeonMissionData mission) => Of<DungeonModel>().UpdateFakeDungeonMission(ClientCrossServerOneVsOne.mapId, mission);

    protected static HC003_tagGCCrossRealmPKOverInfo End(bool won, int points, string name) => new()
    {
        TimeStr = Clocks.Now.ToString(RecordReading.TimeFormat), AddScore = (ushort)points, Score = 480, DanLV = 4,
        CWinCnt = (ushort)(won ? 2 : 0), TagName = name,
        WinnerID = won ? Hero : Other, RoundCount = 3, RoundWinnerID = [Hero, Other, won ? Hero : Other],
    };

    protected void AddFinishedMatches()
    {
        Player.World.RunAndWait(() =>
        {
            var record = Player.World.Heroes.First().Saved<CrossServerArena.SeasonRecord>();
            (record.Points, record.Fought, record.Won, record.WinStreak) = (480, 31, 19, 2);
            Player.World.Get<CrossServerArena>().OnLogin(Player.World.Heroes.First());
        });
        Player.Sees(static () => CrossServerOneVsOnePlayerInfo.Instance.Score == 480, 3);
    }
}

sealed class CrossServerOneVsOneEnterConfirmWinShow : DuelShow
{
    public override void Open(string window) { ShowLongestName(); base.Open(window); }
}

/// <summary>A page of the arena window.</summary>
abstract class DuelPageShow(int page) : DuelShow
{
    public override void Open(string window)
    {
        AddFinishedMatches();
        // Other shows may have locked the function.
        FuncOpen.Instance.UpdateFuncState(new() { FuncStateList = [new() { FuncID = (byte)FuncIds.Arena, State = 1 }] });
        CrossServerOneVsOneWin.funcId = page;
        WindowCenter.Instance.Open<CrossServerWin>();
    }
}

sealed class CrossServerOneVsOneArenaWinShow() : DuelPageShow(CrossServerOneVsOneWin.ArenaPage);
sealed class SegmentRewardWinShow() : DuelPageShow(CrossServerOneVsOneWin.RanksPage);
sealed class SeasonRewardWinShow() : DuelPageShow(CrossServerOneVsOneWin.SeasonsPage);
sealed class CrossServerOneVsOneHonorStoreWinShow() : DuelPageShow(CrossServerOneVsOneWin.ShopPage);
sealed class CrossServerOneVsOneDanLVWinShow : DuelShow { public override void Open(string window) { AddFinishedMatches(); base.Open(window); } }
sealed class RankingWinShow : DuelShow { public override void Open(string window) { AddFinishedMatches(); base.Open(window); } }

/// <summary>The hero is in the duel. The main interface hides his portrait and his quests.</summary>
abstract class DuelFightShow : DuelShow
{
    public override (int Map, int Line) GetPlace(string window) => (MapIds.DuelClient, 0);

    public override void Open(string window)
    {
        SetInDuel(true);
        base.Open(window);
    }

    public override void End() => SetInDuel(false);

    static void SetInDuel(bool isInDuel)
    {
        typeof(ClientCrossServerOneVsOne).GetProperty(nameof(ClientCrossServerOneVsOne.isClientCrossServerOneVsOne))!.SetValue(null, isInDuel);
        PlayerMainDate.RaiseDemonJarRankChange();
    }
}

sealed class FightingPKWinShow : DuelFightShow { public override void Open(string window) { ShowLongestName(); base.Open(window); } }

sealed class CrossServerSettlementWinShow : DuelShow
{
    public override void Open(string window)
    {
        AddFinishedMatches();
        ShowOpponent();
        CrossServerOneVsOneRewardModel.PkDanLvNow = 3;
        Of<CrossServerOneVsOneModel>().UpdatePKResultInfo(End(won: true, 26, CrossServerLogin.Instance.oneVsOnePlayerData.opponentName));
        Of<DungeonModel>().UpdateCoolDown(DungeonCoolDownType.LeaveMap, 60_000);
        base.Open(window);
    }
}

sealed class CrossServerOneVsOneMatchRecordWinShow : DuelShow
{
    public override void Open(string window)
    {
        if (Of<CrossServerOneVsOneModel>().localSaveResults.Count == 0)
            foreach (var (won, points, name) in ((bool, int, string)[])[(true, 20, "Peg Leg Tilda"), (false, 5, "Third Cup of Tea"),
                (true, 26, "Somebody's Uncle")])
                Of<CrossServerOneVsOneModel>().UpdatePKResultInfo(End(won, points, name));
        base.Open(window);
    }
}

sealed class CrossServerOneVsOneStartFightWinShow : DuelFightShow
{
    public override void Open(string window)
    {
        SendMission(new() { roundNum = 2, roundWinerIDList = [(int)Hero], isStart = 1 });
        base.Open(window);
    }
}

sealed class CrossServerOneVsOneRoundWinShow : DuelFightShow
{
    public override void Open(string window)
    {
        SendMission(new() { roundNum = 1, roundWinerIDList = [(int)Hero], prepareTime = 60_000 });
        typeof(CrossServerOneVsOneModel).GetProperty(nameof(CrossServerOneVsOneModel.roundEndTime))!
            .SetValue(Of<CrossServerOneVsOneModel>(), Clocks.ExactReal + 60);
        base.Open(window);
    }
}

sealed class CrossServerOneVsOneWaitPlayerCoolDownWinShow : DuelFightShow
{
    public override void Open(string window)
    {
        ShowLongestName();
        // The duel has just begun, so neither player has won a round.
        SendMission(new() { roundNum = 1, roundWinerIDList = [] });
        Of<DungeonModel>().UpdateCoolDown(DungeonCoolDownType.WaitPlayer, 60_000);
        base.Open(window);
    }
}

sealed class CrossServerOneVsOnePlayerLeaveCoolDownWinShow : DuelFightShow
{
    public override void Open(string window) { Of<DungeonModel>().UpdateCoolDown(DungeonCoolDownType.PlayerLeave, 60_000); base.Open(window); }
}

/// <summary>Base of the classes that prepare the windows of the season treasures. It can give the hero one of them.</summary>
abstract class KingTreasureShow : DuelShow
{
    protected const int Treasure = 401;

    protected void AddTreasure()
    {
        Player.World.RunAndWait(() =>
        {
            var hero = Player.World.Heroes.First();
            var seasons = hero.Saved<CrossServerArena.SeasonResults>().Seasons;
            if (seasons.Count == 0) seasons.Add(new() { Number = 1, Place = 12, Rank = 4, Points = 910 });
            Player.World.Get<KingTreasures>().TryAddTreasure(hero, KingTreasureItemConfig.GetValues().First(row => row.rewardLevel == 2).itemId);
        });
        Player.Sees(static () => WindowCenter.Instance.IsOpen<TreasureNewGotWin>(), 3);
        WindowCenter.Instance.CloseImmediately(nameof(TreasureNewGotWin));
    }
}

sealed class KingTreasureWinShow : KingTreasureShow
{
    public override void Open(string window)
    {
        AddTreasure();
        Of<TreasureModel>().selectedTreasure = Treasure;
        WindowCenter.Instance.Open<TreasureBaseWin>();
    }
}

sealed class KingTreasureShowWinShow : KingTreasureShow
{
    public override void Open(string window) => Of<KingTreasureShowModel>().SetInitData(KingTreasureItemConfig.GetValues().First().itemId);
}
