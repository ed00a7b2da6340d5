/// <summary>What runs on the loaded map: the login, the showcase of heroes, the world. It ends with its scene.</summary>
public abstract partial class Stage : Component
{
    public enum E_StageType { MainCity, Dungeon }

    /// <summary>Known from the first step on, not yet while the stage begins.</summary>
    public int mapId { get; set; }

    /// <summary>The scene is there; the load goes on.</summary>
    public virtual void Initialize() { }
    /// <summary>Another map is about to take the place of this one.</summary>
    public virtual void UnInitialize() { }
    public virtual void OnUpdate() { }
    public virtual void OnLateUpdate() { }
    public virtual void OnFixedUpdate() { }
    /// <summary>The load is over.</summary>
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
