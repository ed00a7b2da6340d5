using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>The hero's next floor is the twelfth. Some floors have a first clear by other players.</summary>
abstract class SkyTowerShow : WindowShow
{
    static SkyTowerModel Model => SkyTowerModel.Instance;

    protected static void SetProgress()
    {
        Model.OnGetUniversalGameInfo(new() { Type = 10, UniversalGameRec = [.. Model.ChallengeFloors.Take(2).Select(static (floor, i) =>
            new HA003_tagUniversalGameRecInfo.tagUniversalGameRec { StrValue1 = i == 0 ? "Wren" : "Old Barrow",
                Value1 = (uint)floor, Value2 = 41, Value3 = 122, Value4 = 1 + (uint)i, Value5 = 3 })] });
        Model.UpdateHighestPassFloor(new() { Floor = 11, ServerRewardRecord = 1 });
    }

    public override void Open(string window)
    {
        SetProgress();
        WindowCenter.Instance.Open(window);
    }
}

sealed class TowerWinShow : SkyTowerShow;
sealed class SkyTowerHintWinShow : SkyTowerShow { public override (int Map, int Line) GetPlace(string window) => (MapIds.SkyTower, 0); }
sealed class SkyTowerServerGiftShow : SkyTowerShow;

sealed class SkyTowerVictoryWinShow : DungeonEndShow
{
    public override void Open(string window)
    {
        new SkyTowerServerGiftShow().Open("SkyTowerServerGift");
        End(Won + ""","dataMapID":31370}""");
    }
}

/// <summary>The second trial is selected.</summary>
abstract class TrialShow : WindowShow
{
    public override void Open(string window)
    {
        var dungeons = DungeonModel.Instance;
        dungeons.currentDungeon = dungeons.selectedTrialDungeon = new(TrialDungeonModel.TRIALDUNGOEN_MAPID, 1);
        WindowCenter.Instance.Open(window);
    }
}

sealed class TrialDungeonSelectWinShow : TrialShow;
sealed class TrialDungeonEntranceWinShow : TrialShow;

sealed class TrialSweepResultWinShow : DungeonEndShow
{
    public override void Open(string window)
    {
        DungeonShow.Clear(60010);
        DungeonModel.Instance.currentDungeon = new(60010, 1);
        End(Won + ""","isSweep":1,"dataMapID":60010,"xianyuanCoin":[120,0]""" + Helpers);
    }

    const string Helpers = ""","helpPlayer":{"5":{"Job":1,"Relation":0},"4711":{"Name":"Old Barrow","Job":2,"Relation":1}}}""";
}

/// <summary>Two sixes are on the table of the dice game.</summary>
abstract class DiceShow : WindowShow
{
    public override void Open(string window)
    {
        DailyQuestModel.Instance.currentDailyQuest = TaiChiModel.TaiChiDailyTaskID;
        TaiChiModel.Instance.SetTaiChiModel(new() { ResultNum = 616352 });
        TaiChiModel.Instance.GetTaichiResult(2);
        WindowCenter.Instance.Open(window);
    }
}

sealed class TaiChilDungeonEntranceWinShow : DiceShow;
sealed class WytjGameWinShow : DiceShow;
sealed class WytjRulesWinShow : DiceShow;
sealed class TaichiGetRewardWinShow : DiceShow;
