using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>
/// Position, rotation and scale of an object. The y axis points up and z forward; angles are in degrees. World values are calculated when read
/// and cached until something changes.
/// </summary>
public sealed class Transform
{
    readonly List<Transform> children = [];
    Vector3 position, scale = Vector3.One;
    Quaternion rotation = Quaternion.Identity;
    Matrix4x4 world;
    Quaternion worldRotation;
    bool isWorldOutdated = true;

    internal Transform(TreeObject owner) => Owner = owner;

    public TreeObject Owner { get; }
    public Transform? Parent { get; private set; }
    /// <summary>The rectangle of an interface object, which then determines the position.</summary>
    internal UIRect? Rect;
    /// <summary>
    /// Increases with every change of this object's position or a parent's. Other code uses it to notice that cached values are outdated.
    /// </summary>
    public int Version { get; private set; }

    public int Count => children.Count;
    public Transform this[int index] => children[index];
    /// <summary>
    /// The children without allocating memory. Don't add or remove children while iterating over it; use <see cref="ChildList"/> for that.
    /// </summary>
    public ReadOnlySpan<Transform> Children => CollectionsMarshal.AsSpan(children);
    public Transform[] ChildList => [.. children];

    /// <summary>Index among the children of the same parent. Later ones are drawn above earlier ones.</summary>
    public int Order
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null) return;
            var siblings = Parent.children;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent.NotifyChildrenChanged();
        }
    }
    public void MoveFirst() => Order = 0;
    public void MoveLast() => Order = int.MaxValue;

    public void SetParent(Transform? parent, bool keepWorld)
    {
        if (Parent == parent || Owner.IsDestroyed) return;
        for (var above = parent; above is not null; above = above.Parent)
            if (above == this) { LogBook.Error("{0} cannot stand below itself", Owner.Name); return; }
        var (at, turned, sized) = keepWorld ? (Position, Rotation, WorldScale) : default;
        var before = Parent;
        if (before is null) TreeRoots.Remove(Owner); else before.children.Remove(this);
        Parent = parent;
        if (parent is null) { if (!Owner.IsTemplate) TreeRoots.Add(Owner); } else parent.children.Add(this);
        Invalidate();
        if (keepWorld)
        {
            Position = at;
            Rotation = turned;
            var above = parent?.WorldScale ?? Vector3.One;
            Scale = new(Divide(sized.X, above.X), Divide(sized.Y, above.Y), Divide(sized.Z, above.Z));
        }
        before?.NotifyChildrenChanged();
        parent?.NotifyChildrenChanged();
        TreeHooks.Refresh(Owner);

        static float Divide(float size, float above) => above == 0 ? 0 : size / above;
    }

    /// <summary>True if this is the given object or one of its descendants.</summary>
    internal bool IsWithin(Transform top)
    {
        var current = this;
        while (current is not null && current != top) current = current.Parent;
        return current is not null;
    }

    internal void Detach()
    {
        var before = Parent;
        before?.children.Remove(this);
        Parent = null;
        before?.NotifyChildrenChanged();
    }

    void NotifyChildrenChanged()
    {
        if (!Owner.IsActiveInTree) return;
        for (int i = 0; i < Owner.ComponentList.Count; i++)
            if (Owner.ComponentList[i] is { IsCreated: true } component)
                try { component.OnChildrenChanged(); }
                catch (Exception failure) { TreeHooks.Report(failure, component, "OnChildrenChanged"); }
    }

    /// <summary>Marks the cached values of this object and its descendants as outdated.</summary>
    internal void Invalidate()
    {
        Version++;
        isWorldOutdated = true;
        foreach (var child in children) if (!child.isWorldOutdated || child.Rect is not null) child.Invalidate();
    }

    public Vector3 LocalPosition
    {
        get => Rect is null ? position : Rect.GetPosition(position.Z);
        set
        {
            if (Rect is not null) { Rect.SetPosition(value); position.Z = value.Z; }
            else position = value;
            Invalidate();
        }
    }
    public Quaternion LocalRotation { get => rotation; set { rotation = value; Invalidate(); } }
    public Vector3 Scale { get => scale; set { if (scale == value) return; scale = value; Invalidate(); } }
    public Vector3 LocalAngles { get => Angle.FromRotation(rotation); set => LocalRotation = Angle.ToRotation(value); }

    /// <summary>Sets all three values at once, because animated models do this for every bone in every frame.</summary>
    internal void Set(Vector3 place, Quaternion turn, Vector3 size)
    {
        (position, rotation, scale) = (place, turn, size);
        Invalidate();
    }

    public Matrix4x4 World
    {
        get { Refresh(); return world; }
    }

    void Refresh()
    {
        if (!isWorldOutdated) return;
        isWorldOutdated = false;
        world = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(LocalPosition);
        worldRotation = rotation;
        if (Parent is null) return;
        world *= Parent.World;
        worldRotation = Parent.worldRotation * rotation;
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }
    public Quaternion Rotation
    {
        get { Refresh(); return worldRotation; }
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }
    public Vector3 Angles { get => Angle.FromRotation(Rotation); set => Rotation = Angle.ToRotation(value); }
    public Vector3 WorldScale => Parent is null ? scale : scale * Parent.WorldScale;

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set { if (value.LengthSquared() > 1e-12f) Rotation = Angle.RotationTowards(value); }
    }
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);
    public Vector3 ToLocal(Vector3 point) => Matrix4x4.Invert(World, out var back) ? Vector3.Transform(point, back) : Vector3.Zero;
    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Rotation));
    public void LookAt(Vector3 point) => Forward = point - Position;

    internal void CopyFrom(Transform other) => (position, rotation, scale, isWorldOutdated) = (other.position, other.rotation, other.scale, true);
}

/// <summary>Converts between rotations and angles in degrees. The order is z, x, y; results are from 0 to 360.</summary>
public static class Angle
{
    const float Degree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 angles) => Quaternion.CreateFromYawPitchRoll(angles.Y * Degree, angles.X * Degree, angles.Z * Degree);

    public static Vector3 FromRotation(Quaternion q)
    {
        float sine = 2 * (q.W * q.X - q.Y * q.Z);
        if (MathF.Abs(sine) > 0.99999f)
            return new(Round(MathF.CopySign(90, sine)), Round(2 * MathF.Atan2(q.Y, q.W) / Degree), 0);
        return new(Round(MathF.Asin(sine) / Degree),
            Round(MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y)) / Degree),
            Round(MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z)) / Degree));
    }

    public static Quaternion RotationTowards(Vector3 forward, Vector3? up = null)
    {
        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up ?? Vector3.UnitY, z);
        x = x.LengthSquared() < 1e-10f ? Vector3.UnitX : Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Limits the angle to 0 to 360 and removes small rounding errors from whole degrees.</summary>
    static float Round(float degrees)
    {
        float near = MathF.Round(degrees);
        if (MathF.Abs(degrees - near) < 0.0005f) degrees = near;
        degrees = degrees < 0 ? degrees + 360 : degrees;
        return degrees >= 360 ? degrees - 360 : degrees + 0f;
    }
}
