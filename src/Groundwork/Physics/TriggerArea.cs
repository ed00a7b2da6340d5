namespace Groundwork;

/// <summary>
/// A trigger area: a box or capsule that detects the hero. The components of its object and of the hero are notified once per fixed step. Other
/// objects have no effect.
/// </summary>
public class TriggerArea : Component
{
    static readonly List<TriggerArea> all = [];
    static readonly List<(TriggerArea Volume, TreeObject Who, Action<Component, TreeObject> Tell)> notifications = [];
    static readonly List<Component> componentsToCall = [];
    static readonly int heroLayer = RenderLayers.GetIndex("Hero");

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
        CapsuleCollider? heroCapsule = null;
        foreach (var solid in ActiveColliders.All)
            if (solid is CapsuleCollider capsule && capsule.Owner.Layer == heroLayer) { heroCapsule = capsule; break; }
        notifications.Clear();
        foreach (var area in all) area.CheckHero(heroCapsule);
        foreach (var (area, who, notify) in notifications)
        {
            if (!area.IsActiveAndEnabled) continue;
            NotifyComponents(area.Owner, who, notify);
            if (!who.IsDestroyed) NotifyComponents(who, area.Owner, notify);
        }
    }

    void CheckHero(CapsuleCollider? heroCapsule)
    {
        bool isInside = heroCapsule is not null && Touches(heroCapsule);
        var before = touchingObject.IfAlive();
        touchingObject = isInside ? heroCapsule!.Owner : null;
        if (before is not null && before != touchingObject)
            notifications.Add((this, before, static (component, other) => component.OnTouchLeave(other)));
        if (touchingObject is null) return;
        if (before == touchingObject) notifications.Add((this, touchingObject, static (component, other) => component.OnTouchStay(other)));
        else notifications.Add((this, touchingObject, static (component, other) => component.OnTouchEnter(other)));
    }

    static void NotifyComponents(TreeObject target, TreeObject other, Action<Component, TreeObject> notify)
    {
        // A copy of the list, because the called methods may add or remove components.
        componentsToCall.Clear();
        componentsToCall.AddRange(target.Components);
        foreach (var component in componentsToCall)
            try { if (component.IsActiveAndEnabled) notify(component, other); }
            catch (Exception failure) { LogBook.Exception(failure, $"Touch of {other.Name}: {component.GetType().Name} on {target.Name}"); }
    }

    bool Touches(CapsuleCollider capsule)
    {
        var (low, high, radius) = capsule.WorldCapsule;
        var scale = Vector3.Abs(At.WorldScale);
        var toLocal = Quaternion.Conjugate(At.Rotation);
        var middle = At.ToWorld(Centre);
        // In the coordinates of the area, so that its box is axis-aligned.
        Vector3 a = Vector3.Transform(low - middle, toLocal), b = Vector3.Transform(high - middle, toLocal), half = Size * scale / 2;
        if (Radius > 0)
        {
            float wide = Radius * MathF.Max(scale.X, scale.Z) + radius;
            return a.Y - radius <= half.Y && b.Y + radius >= -half.Y && a.X * a.X + a.Z * a.Z <= wide * wide;
        }
        // Finds the nearest points of axis and box: since both are convex, each step brings the points closer.
        var point = (a + b) / 2;
        for (int i = 0; i < 6; i++) point = Nearest(a, b, Vector3.Clamp(point, -half, half));
        return Vector3.DistanceSquared(point, Vector3.Clamp(point, -half, half)) <= radius * radius;
    }

    static Vector3 Nearest(Vector3 a, Vector3 b, Vector3 to)
    {
        var line = b - a;
        float length = line.LengthSquared();
        return length < 1e-9f ? a : a + line * Math.Clamp(Vector3.Dot(to - a, line) / length, 0, 1);
    }
}
