using static StageLoadProcessor;

// Creates the tasks for a load command.
public partial class StageLoad
{
    const float LoginDelay = 0.5f, ReturnDelay = 1;

    static Queue<StageLoadTask> CreateTasks(StageLoadCommand command)
    {
        var tasks = new Queue<StageLoadTask>();
        bool waitForLogin = command.serverType == ServerType.Main;
        if (!HasScene(command))
        {
            tasks.Enqueue(new Wait0109Task(command));
            if (waitForLogin) tasks.Enqueue(new WaitLoginCompleteTask(command));
            tasks.Enqueue(new WaitSecondsTask(command, ReturnDelay));
            tasks.Enqueue(new ReturnToNoviceVillageTask(command));
            return tasks;
        }
        bool reload = NeedsOtherScene(command);
        if (reload)
        {
            Instance.isLoadingScene = true;
            tasks.Enqueue(new PreProcessTask(command));
            if (command.isClientLoadMap && command.toMapId != SelectRoleMap) tasks.Enqueue(new WaitSecondsTask(command, LoginDelay));
            tasks.Enqueue(new UnLoadAndGCTask(command));
            if (command.needEmpty) tasks.Enqueue(new LoadEmptyTask(command));
            tasks.Enqueue(new LoadNewSceneTask(command));
        }
        if (!command.isClientLoadMap)
        {
            tasks.Enqueue(new Wait0109Task(command));
            if (waitForLogin) tasks.Enqueue(new WaitLoginCompleteTask(command));
        }
        if (reload) tasks.Enqueue(new PostProcessTask(command));
        else if (command is { needLoadResource: true, isClientLoadMap: false }) tasks.Enqueue(new CreatePetTask(command));
        return tasks;
    }

    /// <summary>True if the scene's files are on this device and the tables have the map.</summary>
    static bool HasScene(StageLoadCommand command) =>
        IsRoleMap(command.toMapId)
            || (AssetVersionUtility.IsSceneAssetValid(command.toMapId, command.toLineId) && GetSceneName(command.toMapId, command.toLineId) != "");

    /// <summary>If the new map is the same and uses the same scene, the scene stays, even if the line changes.</summary>
    static bool NeedsOtherScene(StageLoadCommand command) => command.needLoadResource
        && (command.toMapId != command.fromMapId || IsRoleMap(command.toMapId)
            || GetSceneName(command.fromMapId, command.fromLineId) is ""
            || GetSceneName(command.fromMapId, command.fromLineId) != GetSceneName(command.toMapId, command.toLineId));
}
