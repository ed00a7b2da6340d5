/// <summary>Whoever has won once on the banks leaves as a winner.</summary>
[At(MapIds.HeavenBattle)]
sealed class HeavenBattlePlace : PlaceRules
{
    protected override bool HasWon(DungeonResult result) => base.HasWon(result) || result.conWinCnt >= 1;
}
