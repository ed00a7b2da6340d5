using Vexal.UI;

/// <summary>The next storey of a tower of words comes at once for whoever is strong enough; others are asked.</summary>
[At(MapIds.RuneTower)]
sealed class RuneTowerPlace : PlaceRules
{
    public override void TimeIsOver()
    {
        var tower = RuneTowerModel.Instance;
        if (tower.waitNextConfirm) return;
        if (tower.allTowerCompleted || Dungeons.dungeonResult.isPass == 0 || !tower.goesOn) Leave();
        else GoOn();
    }

    /// <summary>Whoever is weaker than the next floor asks is asked himself.</summary>
    internal static void GoOn()
    {
        int asks = RuneTowerFloorConfig.Get(RuneTowerModel.Instance.currentFloor)?.Fightpower ?? 0;
        if (Hero.FightPoint >= asks) GoUp();
        else ConfirmCancel.ShowRuneTowerPopConfirm(Language.Get("Mail101"), Language.Get("RuneTower25", asks),
            static isYes => { if (isYes) GoUp(); else Dungeons.ExitCurrentDungeon(); });
    }

    static void GoUp()
    {
        (StageLoad.Instance.currentStage as RuneTowerDungeonStage)?.PerformChallengeNextLevel();
        Dungeons.EndCountdowns();
        WindowCenter.Instance.Close<DungeonRuneTowerVictoryWin>();
    }
}
