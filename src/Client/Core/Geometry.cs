public struct Triangle3D(Vector3 p1, Vector3 p2, Vector3 p3)
{
    public Vector3 point1 = p1, point2 = p2, point3 = p3;
}

public class QuadrAngle3D
{
    /// <summary>One triangle for every three points; null if the number of points is not a multiple of three.</summary>
    public Triangle3D[]? triangles;

    public QuadrAngle3D(Vector3[]? points)
    {
        if (points is not { Length: >= 3 } || points.Length % 3 != 0) return;
        triangles = [.. points.Chunk(3).Select(three => new Triangle3D(three[0], three[1], three[2]))];
    }
}

public struct Plane3D(Vector3 p, Vector3 n)
{
    public Vector3 point = p, normal = n;
}

public struct Circle2D
{
    public Vector2 position;
    public float radius;

    public static bool IsPointInCircle(Vector2 point, Circle2D circle) => IsPointInCircle(point, circle.position, circle.radius);
    /// <summary>Points exactly on the circle count as outside.</summary>
    public static bool IsPointInCircle(Vector2 point, Vector2 circleCenter, float radius) =>
        Vector2.DistanceSquared(point, circleCenter) < radius * radius;
}

/// <summary>Sine and cosine for whole degrees, rounded to four decimal places.</summary>
public static class GeometryConstant
{
    public static readonly float[] SIN_ANGLE_VALUE = CreateTable(Math.Sin), COS_ANGLE_VALUE = CreateTable(Math.Cos);

    // "+ 0" turns -0 into 0.
    static float[] CreateTable(Func<double, double> wave) =>
        [.. Enumerable.Range(0, 360).Select(degree => (float)(Math.Round(wave(degree * Math.PI / 180), 4) + 0))];
}
