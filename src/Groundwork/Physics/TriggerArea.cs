namespace Groundwork;

/// <summary>
/// A trigger area: a box or capsule that detects the hero. The components of its object and of the hero are notified once per fixed step. Other
/// objects have no effect.
/// </summary>
public class TriggerArea : Component
{
    static readonly List<TriggerArea> all = [];
    static readonly List<(TriggerArea Volume, TreeObject Who, Action<Component, TreeObject> Tell)> notifications = [];
    static readonly List<Component> present = [];
    static readonly int hero = RenderLayers.Number("Hero");

    public Vector3 Centre, Size = Vector3.One;
    /// <summary>If above 0, the area is a vertical capsule with this radius and the height from <see cref="Size"/>.</summary>
    public float Radius;
    TreeObject? touchingObject;

    protected internal override void OnEnabled() => all.Add(this);
    /// <summary>
    /// There is no OnTouchLeave when the area is disabled. If the hero is still inside when it is enabled again, OnTouchEnter is called again.
    /// </summary>
    protected internal override void OnDisabled() { all.Remove(this); touchingObject = null; }

    internal static void RunAll()
    {
        CapsuleCollider? body = null;
        foreach (var solid in Solids.All) if (solid is CapsuleCollider post && post.Owner.Layer == hero) { body = post; break; }
        notifications.Clear();
        foreach (var volume in all) volume.CheckHero(body);
        foreach (var (volume, who, tell) in notifications)
        {
            if (!volume.IsActiveAndEnabled) continue;
            NotifyComponents(volume.Owner, who, tell);
            if (!who.IsDestroyed) NotifyComponents(who, volume.Owner, tell);
        }
    }

    void CheckHero(CapsuleCollider? body)
    {
        bool holds = body is not null && Touches(body);
        var before = touchingObject.OrNullIfDestroyed();
        touchingObject = holds ? body!.Owner : null;
        if (before is not null && before != touchingObject) notifications.Add((this, before, static (part, other) => part.OnTouchLeave(other)));
        if (touchingObject is null) return;
        if (before == touchingObject) notifications.Add((this, touchingObject, static (part, other) => part.OnTouchStay(other)));
        else notifications.Add((this, touchingObject, static (part, other) => part.OnTouchEnter(other)));
    }

    static void NotifyComponents(TreeObject on, TreeObject other, Action<Component, TreeObject> tell)
    {
        // A copy of the list, because the called methods may add or remove components.
        present.Clear();
        present.AddRange(on.Components);
        foreach (var part in present)
            try { if (part.IsActiveAndEnabled) tell(part, other); }
            catch (Exception failure) { LogBook.Exception(failure, $"Touch of {other.Name}: {part.GetType().Name} on {on.Name}"); }
    }

    bool Touches(CapsuleCollider post)
    {
        var (low, high, radius) = post.Body;
        var scale = Vector3.Abs(At.WorldScale);
        var turn = Quaternion.Conjugate(At.Rotation);
        var middle = At.ToWorld(Centre);
        // In the coordinates of the area, so that its box is axis-aligned.
        Vector3 a = Vector3.Transform(low - middle, turn), b = Vector3.Transform(high - middle, turn), half = Size * scale / 2;
        if (Radius > 0)
        {
            float wide = Radius * MathF.Max(scale.X, scale.Z) + radius;
            return a.Y - radius <= half.Y && b.Y + radius >= -half.Y && a.X * a.X + a.Z * a.Z <= wide * wide;
        }
        // Finds the nearest points of axis and box: since both are convex, each step brings the points closer.
        var on = (a + b) / 2;
        for (int i = 0; i < 6; i++) on = Nearest(a, b, Vector3.Clamp(on, -half, half));
        return Vector3.DistanceSquared(on, Vector3.Clamp(on, -half, half)) <= radius * radius;
    }

    static Vector3 Nearest(Vector3 a, Vector3 b, Vector3 to)
    {
        var way = b - a;
        float length = way.LengthSquared();
        return length < 1e-9f ? a : a + way * Math.Clamp(Vector3.Dot(to - a, way) / length, 0, 1);
    }
}
