/// <summary>Base of the classes that run a loaded map: login, hero selection, and all maps of the world. It ends when its scene is removed.</summary>
public abstract partial class Stage : Component
{
    /// <summary><c>MainCity</c> is the login and the selection of a hero, <c>Dungeon</c> every map of the world.</summary>
    public enum E_StageType { MainCity, Dungeon }

    /// <summary>Set after <see cref="Initialize"/> and before the first update.</summary>
    public int mapId { get; set; }

    /// <summary>Called when the scene is loaded, but other loading tasks are still running.</summary>
    public virtual void Initialize() { }
    /// <summary>Called before another map is loaded.</summary>
    public virtual void UnInitialize() { }
    public virtual void OnUpdate() { }
    public virtual void OnLateUpdate() { }
    public virtual void OnFixedUpdate() { }
    /// <summary>Called when loading is complete.</summary>
    public virtual void OnStageLoadFinish() { }

    protected sealed override void OnCreated()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        Initialize();
    }

    protected sealed override void OnStep() => OnUpdate();
    protected sealed override void OnLateStep() => OnLateUpdate();
    protected sealed override void OnFixedStep() => OnFixedUpdate();
    protected sealed override void OnDestroyed() { if (StageLoad.IsValid()) StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish; }
}
