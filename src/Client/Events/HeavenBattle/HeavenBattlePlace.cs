using Vexal.UI;

/// <summary>Whoever has won once on the banks leaves as a winner.</summary>
[At(MapIds.HeavenBattle)]
sealed class HeavenBattlePlace : PlaceRules
{
    const float Reading = 6;

    /// <summary>What it is about stands there until somebody comes.</summary>
    public override void Entered()
    {
        base.Entered();
        Open(nameof(DungeonXMZZTargetWin));
        Clock.AlarmAfter(Reading, static () => WindowCenter.Instance.Close<DungeonXMZZTargetWin>());
    }

    protected override bool HasWon(DungeonResult result) => base.HasWon(result) || result.conWinCnt >= 1;
}
