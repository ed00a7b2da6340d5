using Vexal.UI;

/// <summary>After a victory the hero continues if he has enough power. If Auto is off, the player decides.</summary>
[RulesForMap(MapIds.SkyTower)]
sealed class SkyTowerMapRules : MapRules
{
    public override bool WaitsForPlayer =>
        !HeroControl.Instance.IsAutoOn && Dungeons.dungeonResult.isPass == 1 && SkyTowerModel.Instance.IsRecommendNextLevel();

    public override void OnLeaveTimeOver()
    {
        var tower = SkyTowerModel.Instance;
        if (Dungeons.dungeonResult.isPass == 0 || !tower.IsChallengable() || SkyTowerConfig.Get(tower.currentFloor) is not { } floor
            || Hero.FightPoint < floor.fightPower)
            Leave();
        else if (StageLoad.Instance.currentStage is SkyTowerDungeonStage stage)
        {
            Dungeons.EndCountdowns();
            stage.PerformChallengeNextLevel();
        }
    }
}
