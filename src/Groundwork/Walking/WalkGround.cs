namespace Groundwork;

/// <summary>The walkable ground of a scene. If several scenes are loaded, the last one is used.</summary>
public class WalkGround : Component
{
    static readonly List<WalkGround> all = [];

    /// <summary>The area in x and z. All of it is walkable unless blocked.</summary>
    public Extent Area;

    /// <summary>Overridden for terrain with water or steep slopes.</summary>
    protected virtual bool IsWalkable(Vector2 point) => true;

    void CreateMap() => WalkMap.Open(Area, IsWalkable);

    protected internal override void OnEnabled()
    {
        all.Add(this);
        CreateMap();
    }

    protected internal override void OnDisabled()
    {
        bool last = all.Count > 0 && all[^1] == this;
        all.Remove(this);
        if (!last) return;
        if (all.Count > 0) all[^1].CreateMap(); else WalkMap.Close();
    }
}
