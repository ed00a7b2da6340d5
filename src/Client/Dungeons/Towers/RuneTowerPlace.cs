using Vexal.UI;

/// <summary>The next storey of a tower of words comes at once for whoever is strong enough; others are asked.</summary>
[At(MapIds.RuneTower)]
sealed class RuneTowerPlace : PlaceRules
{
    public override void TimeIsOver()
    {
        var tower = ModelCenter.Instance.GetModel<RuneTowerModel>();
        if (tower.waitNextConfirm) return;
        var next = RuneTowerFloorConfig.Get(tower.currentFloor);
        var passed = RuneTowerFloorConfig.Get(ModelCenter.Instance.GetModel<RuneModel>().passRuneTowerFloor);
        if (tower.allTowerCompleted || Dungeons.dungeonResult.isPass == 0 || next is null || next.TowerId != passed?.TowerId || passed.AutoExit != 0) Leave();
        else if (Hero.FightPoint >= next.Fightpower) GoUp();
        else ConfirmCancel.ShowRuneTowerPopConfirm(Language.Get("Mail101"), Language.Get("RuneTower25", next.Fightpower),
            isYes => { if (isYes) GoUp(); else Leave(); });
    }

    static void GoUp()
    {
        (StageLoad.Instance.currentStage as RuneTowerDungeonStage)?.PerformChallengeNextLevel();
        Dungeons.EndCountdowns();
        WindowCenter.Instance.Close("DungeonRuneTowerVictoryWin");
    }
}
