namespace Groundwork;

/// <summary>The ground of a scene that one can walk on. Where scenes lie over each other, the latest counts.</summary>
public class WalkGround : Component
{
    static readonly List<WalkGround> all = [];

    /// <summary>In x and z; all of it is free until something blocks a part.</summary>
    public Extent Area;

    /// <summary>Scenes whose land has water or cliffs say which points carry a walker.</summary>
    protected virtual bool IsWalkable(Vector2 point) => true;

    void Lay() => WalkMap.Open(Area, IsWalkable);

    protected internal override void OnEnabled()
    {
        all.Add(this);
        Lay();
    }

    protected internal override void OnDisabled()
    {
        bool last = all.Count > 0 && all[^1] == this;
        all.Remove(this);
        if (!last) return;
        if (all.Count > 0) all[^1].Lay(); else WalkMap.Close();
    }
}
