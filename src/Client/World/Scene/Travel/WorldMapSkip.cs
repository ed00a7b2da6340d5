using System.Collections;

/// <summary>Stores one action that runs when the next map has been loaded.</summary>
public partial class WorldMapSkip : SingletonMonobehaviour<WorldMapSkip>
{
    Action? onSceneLoadCompleted;

    [PublicApi] public void PushCMD(Action onSceneLoaded) => onSceneLoadCompleted = onSceneLoaded;
    public void StopCMD() => onSceneLoadCompleted = null;

    protected override void OnCreated() => StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
    protected override void OnDestroyed() { if (StageLoad.IsValid()) StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish; }

    void OnStageLoadFinish()
    {
        StartRoutine(Next());

        IEnumerator Next()
        {
            yield return null;
            var command = onSceneLoadCompleted;
            onSceneLoadCompleted = null;
            command?.Invoke();
        }
    }
}
