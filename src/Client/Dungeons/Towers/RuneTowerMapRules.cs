using Vexal.UI;

/// <summary>After a victory the hero continues if he has enough power, and asks otherwise. If Auto is off, the player decides.</summary>
[RulesForMap(MapIds.RuneTower)]
sealed class RuneTowerMapRules : MapRules
{
    public override bool WaitsForPlayer =>
        !HeroControl.Instance.IsAutoOn && Dungeons.dungeonResult.isPass == 1 && RuneTowerModel.Instance.canContinue;

    public override void OnLeaveTimeOver()
    {
        var tower = RuneTowerModel.Instance;
        if (tower.waitNextConfirm) return;
        if (tower.allTowerCompleted || Dungeons.dungeonResult.isPass == 0 || !tower.canContinue) Leave();
        else ContinueOrAsk();
    }

    /// <summary>Asks the player if the hero has less power than the next floor needs.</summary>
    internal static void ContinueOrAsk()
    {
        int requiredPower = RuneTowerFloorConfig.Get(RuneTowerModel.Instance.currentFloor)?.Fightpower ?? 0;
        if (Hero.FightPoint >= requiredPower) EnterNextFloor();
        else ConfirmCancel.ShowRuneTowerPopConfirm(Language.Get("DemonDungeonChallengeNext"),
            Language.Get("RuneTower25", requiredPower, Hero.FightPoint),
            static isYes => { if (isYes) EnterNextFloor(); else Dungeons.ExitCurrentDungeon(); });
    }

    static void EnterNextFloor()
    {
        (StageLoad.Instance.currentStage as RuneTowerDungeonStage)?.PerformChallengeNextLevel();
        Dungeons.EndCountdowns();
        WindowCenter.Instance.Close<DungeonRuneTowerVictoryWin>();
    }
}
