/// <summary>Helpers to find, place and remove objects in the scene tree.</summary>
public static class TransformExtension
{
    /// <summary>The first descendant with this name, searched depth first.</summary>
    public static Transform? GetChildTransformDeeply(this Transform transform, string childName, bool includeSelf = false) =>
        includeSelf && transform.Owner.Name == childName ? transform : transform.Owner.FindDeep(childName)?.At;

    /// <summary>
    /// With <c>includeSelf</c>: all components in the object and its descendants. Without: one component from each direct child that has one.
    /// </summary>
    [PublicApi] public static List<T> GetComponentsInChildren<T>(this Transform transform, bool includeInactive, bool includeSelf) where T
        : Component =>
        includeSelf ? transform.Owner.FindAllBelow<T>(includeInactive) : [.. transform.ChildList.Select(child => child.Owner.Get<T>()).OfType<T>()];

    public static void Destroy(this Transform transform) => transform.Owner.Destroy();

    [PublicApi] public static void ClearAllChilds(this Transform transform)
    {
        foreach (var child in transform.ChildList) child.Owner.Destroy();
    }

    public static void SetParentEx(this Transform? transform, Transform? parent, Vector3 localPosition, Quaternion rotation, Vector3 scale)
    {
        if (transform is null || parent is null) return;
        transform.SetParent(parent, keepWorld: false);
        (transform.LocalPosition, transform.LocalRotation, transform.Scale) = (localPosition, rotation, scale);
    }

    public static void SetParentEx(this Transform? transform, Transform? parent, Vector3 localPosition, Vector3 eulerAngles, Vector3 scale) =>
        SetParentEx(transform, parent, localPosition, Angle.ToRotation(eulerAngles), scale);

    [PublicApi] public static void SetPosition(this Transform? transform, float x, float y, float z, bool isLocal)
    {
        if (transform is null) return;
        if (isLocal) transform.LocalPosition = new(x, y, z); else transform.Position = new(x, y, z);
    }

    public static Transform? GetRoot(this Transform? transform)
    {
        while (transform?.Parent is { } above) transform = above;
        return transform;
    }

    /// <summary>Makes the rectangle a child of the other and stretches it to the same size.</summary>
    public static void MatchWhith(this UIRect rectTransform, UIRect parent)
    {
        if (rectTransform.At.Parent != parent.At) rectTransform.At.SetParent(parent.At, keepWorld: true);
        rectTransform.Pivot = new(0.5f, 0.5f);
        rectTransform.Stretch();
        rectTransform.Anchored3D = Vector3.Zero;
        rectTransform.At.LocalRotation = Quaternion.Identity;
        rectTransform.At.Scale = Vector3.One;
    }

    /// <summary>Points on the edge count as inside.</summary>
    public static bool ContainWorldPosition(this UIRect rectTransform, Vector3 worldPosition)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rectTransform.GetCorners(corners);
        return worldPosition.X >= corners[0].X && worldPosition.X <= corners[2].X && worldPosition.Y >= corners[0].Y
            && worldPosition.Y <= corners[2].Y;
    }

    /// <summary>True if at least one corner of <c>target</c> is inside.</summary>
    public static bool RectTransformContain(this UIRect rectTransform, UIRect target)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        target.GetCorners(corners);
        foreach (var corner in corners) if (rectTransform.ContainWorldPosition(corner)) return true;
        return false;
    }
}
