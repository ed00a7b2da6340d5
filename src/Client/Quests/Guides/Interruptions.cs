using Vexal.UI;

/// <summary>Says whether a tutorial or a window that opens by itself must wait, because the player has something more important to look at.</summary>
public static class Interruptions
{
    /// <summary>Enemies within this distance can attack the hero while he can't see them.</summary>
    const float EnemyRange = 12;

    public static bool MustWait => !TaskModel.IsOPenAutoResolve() || IsSceneDue || IsEnemyNear;

    static bool IsEnemyNear => PlayerDatas.Instance.hero is { } hero && GAMgr.Instance.FindAtkTarget(hero.Pos, EnemyRange, 360, -1) is not null;

    /// <summary>True if the main quest leads to a long dialogue now.</summary>
    static bool IsSceneDue => TaskModel.Instance is var tasks && tasks.GetTaskStatus(tasks.currentMission) == TaskModel.TaskStatus.Normal
        && tasks.TryGetCustomTaskState(tasks.currentMission, out int scene) && scene != 0;
}
