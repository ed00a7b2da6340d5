/// <summary>What runs on the loaded map: the login, the showcase of heroes, the world.</summary>
public abstract partial class Stage : Component
{
    public enum E_StageType { MainCity, Dungeon }

    public int mapId { get; set; }

    public virtual void Initialize() { }
    public virtual void UnInitialize() { }
    public virtual void OnUpdate() { }
    public virtual void OnLateUpdate() { }
    public virtual void OnFixedUpdate() { }
    public virtual void OnStageLoadFinish() { }
}
