using Vexal.UI;

/// <summary>After a victory the hero continues to the next floor if he has enough power. Otherwise the player is asked.</summary>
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

    /// <summary>Asks the player if the hero has less power than the next floor needs.</summary>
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
