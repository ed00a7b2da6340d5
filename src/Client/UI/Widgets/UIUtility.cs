using Vexal.UI;

/// <summary>Geometry and component helpers for windows.</summary>
public static class UIUtility
{
    [PublicApi] public struct Quadrangle(float minX, float minY, float maxX, float maxY)
    {
        public float minX = minX, minY = minY, maxX = maxX, maxY = maxY;
    }

    /// <summary>Creates a shared widget at the top of the scene; null if it doesn't exist.</summary>
    public static TreeObject? CreateWidget(string sourceName, string? name = null)
    {
        if (UILoader.LoadPrefab(sourceName) is not { } template) return null;
        var copy = template.Copy();
        copy.Name = string.IsNullOrEmpty(name) ? sourceName : name;
        return copy;
    }

    public static T? GetComponent<T>(Component? start, string? path) where T : class => GetComponent<T>(start.IfAlive()?.Owner, path);
    public static T? GetComponent<T>(Transform? start, string? path) where T : class => GetComponent<T>(start?.Owner, path);
    public static T? GetComponent<T>(TreeObject? start, string? path) where T : class =>
        string.IsNullOrEmpty(path) ? null : start.IfAlive()?.Find(path)?.Get<T>();

    public static Vector2 GetMaxWorldPosition(UIRect rectTransform) => Flat(rectTransform.At.ToWorld(new(rectTransform.Inner.Max, 0)));
    public static Vector2 GetMinWorldPosition(UIRect rectTransform) => Flat(rectTransform.At.ToWorld(new(rectTransform.Inner.Min, 0)));
    [PublicApi]
    public static Vector2 GetMaxReferencePosition(UIRect rectTransform, Transform reference) =>
        Flat(reference.DirectionToLocal(new(GetMaxWorldPosition(rectTransform), 0)) / reference.WorldScale);
    [PublicApi]
    public static Vector2 GetMinReferencePosition(UIRect rectTransform, Transform reference) =>
        Flat(reference.DirectionToLocal(new(GetMinWorldPosition(rectTransform), 0)) / reference.WorldScale);
    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);

    /// <summary>How many edges of the outline a ray from the point crosses. If the number is odd, the point is inside.</summary>
    public static int RayCrossingCount(Vector2 p, List<Vector3> vertices)
    {
        int crossings = 0;
        for (int i = 0; i < vertices.Count; i++)
        {
            Vector3 a = vertices[i], b = vertices[(i + 1) % vertices.Count];
            if (p.Y >= a.Y != p.Y >= b.Y && p.X < a.X + (b.X - a.X) * (p.Y - a.Y) / (b.Y - a.Y)) crossings++;
        }
        return crossings;
    }

    public static UiVertex PackageUIVertex(Vector3 position, Vector2 uv0, Tint color) => new(position, color, uv0);
    public static UiVertex PackageUIVertexUV1(Vector3 position, Vector2 uv1, Tint color) => new(position, color, default, uv1);

    public static Vector3 ClampWorldPosition(UIRect? area, PointerEvent? data) =>
        area.IfAlive() is not { } live || data is null ? default : live.ToWorld(data.Position, data.Camera, out var point) ? point : data.HitPoint;

    /// <summary>True if the two rectangles overlap or touch.</summary>
    public static bool RectTransformContain(UIRect? area, UIRect? test)
    {
        if (area.IfAlive() is not { } one || test.IfAlive() is not { } other) return false;
        Vector2 min = GetMinWorldPosition(one), max = GetMaxWorldPosition(one), otherMin = GetMinWorldPosition(other),
            otherMax = GetMaxWorldPosition(other);
        return max.Y >= otherMin.Y && min.Y <= otherMax.Y && min.X <= otherMax.X && max.X >= otherMin.X;
    }

    [PublicApi] public static bool IsPointerOverGameObject() => Pointer.IsEnabled && Pointer.IsOverInterface;

    /// <summary>Smallest and largest coordinate on an axis: 0 = x, 1 = y.</summary>
    public static Vector2 GetEdge(List<UiVertex>? vertexs, int axis)
    {
        if (vertexs is not { Count: > 0 }) { DebugEx.Log("非法顶点数据"); return default; }
        if (axis is not (0 or 1)) { DebugEx.Log("非法轴"); return default; }
        return new(vertexs.Min(vertex => vertex.Position[axis]), vertexs.Max(vertex => vertex.Position[axis]));
    }

    [PublicApi] public static void AddQuad(MeshBuilder builder, Vector3[]? positions, Tint color, Vector2[]? uvs)
    {
        int first = builder.Count;
        if (AddVertices(builder, 4, positions, color, uvs)) builder.AddQuadTriangles(first);
    }

    [PublicApi] public static void AddTriangle(MeshBuilder builder, Vector3[]? positions, Tint color, Vector2[]? uvs)
    {
        int first = builder.Count;
        if (AddVertices(builder, 3, positions, color, uvs)) builder.AddTriangle(first, first + 1, first + 2);
    }

    static bool AddVertices(MeshBuilder builder, int count, Vector3[]? positions, Tint color, Vector2[]? uvs)
    {
        if (positions is null || positions.Length < count) { DebugEx.Log("非法顶点数组"); return false; }
        if (uvs is null || uvs.Length < count) { DebugEx.Log("非法UV数组"); return false; }
        for (int i = 0; i < count; i++) builder.Add(PackageUIVertex(positions[i], uvs[i], color));
        return true;
    }

    public static string GetUIElementRelativePath(UIRoot root, Transform transform)
    {
        List<Transform> path = [transform];
        GetParents(transform, ref path);
        path.Remove(root.At);
        return string.Join('/', path.Select(one => one.Owner.Name));
    }

    public static void GetParents(Transform? transform, ref List<Transform> list)
    {
        for (var above = transform?.Parent; above is not null; above = above.Parent) list.Insert(0, above);
    }
}
