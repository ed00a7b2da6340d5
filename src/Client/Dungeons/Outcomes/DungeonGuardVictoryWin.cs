namespace Vexal.UI;

/// <summary>The client simulates this dungeon, so the time comes from its stage.</summary>
public class DungeonGuardVictoryWin : DungeonVictoryWin
{
    const int Milliseconds = 1000;

    protected override void Display()
    {
        if (StageLoad.Instance.currentStage is GuardDungeonStage stage)
            Model.dungeonResult = Result with { costTime = stage.totalUsedSeconds * Milliseconds };
        base.Display();
    }
}
