namespace Vexal.UI;

// Towers and the treasures' hall: who has won and is strong enough stands before the next enemy at once.
public partial class DungeonFightWin
{
    static bool Won => Model.dungeonResult.isPass != 0;

    static void RuneTowerGoesOn()
    {
        var tower = ModelCenter.Instance.GetModel<RuneTowerModel>();
        if (tower.waitNextConfirm) return;
        var next = RuneTowerFloorConfig.Get(tower.currentFloor);
        var passed = RuneTowerFloorConfig.Get(ModelCenter.Instance.GetModel<RuneModel>().passRuneTowerFloor);
        if (tower.allTowerCompleted || !Won || next is null || next.TowerId != passed?.TowerId || passed.AutoExit != 0) Model.ExitCurrentDungeon();
        else if (Data.baseData.FightPoint >= next.Fightpower) RuneTowerNext();
        else ConfirmCancel.ShowRuneTowerPopConfirm(Language.Get("Mail101"), Language.Get("RuneTower25", next.Fightpower),
            static isYes => { if (isYes) RuneTowerNext(); else Model.ExitCurrentDungeon(); });
    }

    static void RuneTowerNext()
    {
        (StageLoad.Instance.currentStage as RuneTowerDungeonStage)?.PerformChallengeNextLevel();
        EndCountdowns();
        WindowCenter.Instance.Close("DungeonRuneTowerVictoryWin");
    }

    static void EndCountdowns()
    {
        Model.UpdateCoolDown(DungeonCoolDownType.LeaveMap, 0);
        Model.UpdateCoolDown(DungeonCoolDownType.FightStart, 0);
    }

    static void SkyTowerGoesOn()
    {
        var tower = ModelCenter.Instance.GetModel<SkyTowerModel>();
        if (!Won || !tower.IsChallengable() || SkyTowerConfig.Get(tower.currentFloor) is not { } floor || Data.baseData.FightPoint < floor.fightPower)
            Model.ExitCurrentDungeon();
        else if (StageLoad.Instance.currentStage is SkyTowerDungeonStage stage)
        {
            EndCountdowns();
            stage.PerformChallengeNextLevel();
        }
    }

    static void TreasureHallGoesOn()
    {
        var (result, treasures) = (Model.dungeonResult, ModelCenter.Instance.GetModel<TreasureModel>());
        if (Won && treasures.GetDemonTerms(MapIds.TreasureHall, result.lineID, result.wheel + 1) is { } terms
            && (Data.baseData.FightPoint >= terms.fightPower || Data.extersion.DEF >= terms.defense))
            treasures.DemonDungeonChallengeNext(result.lineID);
        else Model.ExitCurrentDungeon();
    }
}
