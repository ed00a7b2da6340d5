using Vexal.UI;

/// <summary>Map of the Heaven Battle. The hero leaves it as a winner if he has won at least one fight.</summary>
[RulesForMap(MapIds.HeavenBattle)]
sealed class HeavenBattleMapRules : MapRules
{
    const float GoalWindowSeconds = 6;

    /// <summary>Shows the goal of the battle for some seconds.</summary>
    public override void OnEntered()
    {
        base.OnEntered();
        Open(nameof(DungeonXMZZTargetWin));
        Clock.AlarmAfter(GoalWindowSeconds, static () => WindowCenter.Instance.Close<DungeonXMZZTargetWin>());
    }

    protected override bool HasWon(DungeonResult result) => base.HasWon(result) || result.conWinCnt >= 1;
}
