namespace Vexal.UI;

/// <summary>
/// Result of the guard dungeon. The client simulates this dungeon, so the time comes from <see cref="GuardDungeonStage"/> and not from the
/// server.
/// </summary>
public class DungeonGuardVictoryWin : DungeonVictoryWin
{
    const int MillisecondsPerSecond = 1000;

    protected override void Display()
    {
        if (StageLoad.Instance.currentStage is GuardDungeonStage stage)
            Model.dungeonResult = Result with { costTime = stage.totalUsedSeconds * MillisecondsPerSecond };
        base.Display();
    }
}
