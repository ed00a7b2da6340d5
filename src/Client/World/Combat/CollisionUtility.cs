/// <summary>Geometry on the ground: areas of skills, height of the ground, obstacles and collisions.</summary>
public static partial class CollisionUtility
{
    const float GroundRayHeight = 150, GroundRayLength = 200;

    public static bool IsPointsInDistance(Vector3 position, Vector3 checkPosition, float distance) =>
        Vector3.DistanceSquared(position, checkPosition) <= distance * distance;

    static float AngleBetween(Vector3 a, Vector3 b) => MathF.Acos(Math.Clamp(Vector3.Dot(a, b), -1, 1)) * 180 / MathF.PI;
    static Vector3 Normalize(Vector3 direction) => direction == default ? direction : Vector3.Normalize(direction);

    [PublicApi] public static bool IsPointInSector(Vector3 position, Vector3 direction, float radius, float angle, Vector3 checkPoint) =>
        IsPointsInDistance(position, checkPoint, radius) && AngleBetween(direction, Normalize(checkPoint - position)) <= angle / 2;

    /// <summary>Ignores heights.</summary>
    public static bool IsPointInSector2(Vector3 position, Vector3 direction, float radius, float angle, Vector3 checkPoint) =>
        IsPointInSector2Sqrt(position, direction, radius * radius, angle, checkPoint);

    public static bool IsPointInSector2Sqrt(Vector3 position, Vector3 direction, float radiusSqrt, float angle, Vector3 checkPoint) =>
        MathUtility.DistanceSqrtXZ(position, checkPoint) <= radiusSqrt
        && (angle >= 360 || AngleBetween(Normalize(direction), Normalize(checkPoint - position)) <= angle / 2);

    /// <summary>The rectangle extends from the position in the given direction. The position is the middle of its near side.</summary>
    public static bool IsPointInRectangle(Vector3 position, Vector3 direction, float width, float distance, Vector3 checkPoint)
    {
        var left = MathUtility.Rotate90_XZ_CCW(direction) * (width / 2);
        Vector3 nearLeft = position + left, farLeft = nearLeft + direction * distance;
        Vector3 farRight = farLeft - left * 2, nearRight = position - left;
        var point = ToGroundPlane(checkPoint);
        return !Line2D.PointAtLineLeft(point, new(ToGroundPlane(nearLeft), ToGroundPlane(farLeft)))
            && !Line2D.PointAtLineLeft(point, new(ToGroundPlane(farLeft), ToGroundPlane(farRight)))
            && !Line2D.PointAtLineLeft(point, new(ToGroundPlane(farRight), ToGroundPlane(nearRight)))
            && !Line2D.PointAtLineLeft(point, new(ToGroundPlane(nearRight), ToGroundPlane(nearLeft)));
    }

    static Vector2 ToGroundPlane(Vector3 position) => new(position.X, position.Z);

    public static bool TryGetGroundHeight(Vector3 _position, out float _height)
    {
        bool found = RayQuery.Cast(_position with { Y = GroundRayHeight }, -Vector3.UnitY, GroundRayLength, LayerUtility.WalkbleMask, out var ground);
        _height = found ? ground.Point.Y : 0;
        return found;
    }

    /// <summary>
    /// Returns true if the straight way over the walk map is blocked. <c>result</c> is then the last free position; otherwise it doesn't change.
    /// </summary>
    public static bool NM_RayCast(Vector3 sourcePosition, Vector3 targetPosition, ref Vector3 result)
    {
        if (!WalkRay.IsBlocked(sourcePosition with { Y = 0 }, targetPosition with { Y = 0 }, out var edge)) return false;
        result = edge;
        return true;
    }

    /// <summary>True if a moving sphere hits a standing cylinder.</summary>
    public static bool ScanCollide(Vector3 _start_pos, Vector3 _end_pos, float _sweep_radius, Vector3 _position, float _height, float _radius)
    {
        Vector3 min = Vector3.Min(_start_pos, _end_pos) - new Vector3(_sweep_radius), max = Vector3.Max(_start_pos, _end_pos)
            + new Vector3(_sweep_radius);
        if (min.Y > _position.Y + _height || max.Y < _position.Y || min.X > _position.X + _radius || max.X < _position.X - _radius
            || min.Z > _position.Z + _radius || max.Z < _position.Z - _radius)
            return false;
        var direction = _end_pos - _start_pos;
        float reach = _sweep_radius + _radius;
        if (direction.X == 0 && direction.Z == 0) return MathUtility.DistanceSqrtXZ(_start_pos, _position) < reach * reach;
        var across = Vector3.Cross(direction, new(0, _height, 0));
        return MathF.Abs(Vector3.Dot(across, _start_pos - _position)) / across.Length() < reach;
    }

    /// <summary>True if a circle that moves along these points hits another circle.</summary>
    public static bool Sweep(IReadOnlyList<Vector3> points, float radius, Vector3 targetPosition, float targetRadius)
    {
        if (points.Count == 1) return Vector3.DistanceSquared(targetPosition, points[0]) < (radius + targetRadius) * (radius + targetRadius);
        for (int i = 0; i + 1 < points.Count; i++) if (CircleCollied(points[i], points[i + 1], radius, targetPosition, targetRadius)) return true;
        return false;
    }

    public static bool CircleCollied(Vector3 f, Vector3 t, float radius, Vector3 p, float targetRadius)
    {
        Vector2 from = ToGroundPlane(f), to = ToGroundPlane(t), point = ToGroundPlane(p);
        float reach = (radius + targetRadius) * (radius + targetRadius);
        if (from == to) return Vector2.DistanceSquared(from, point) < reach;
        if (point.X > MathF.Max(from.X, to.X)) return Vector2.DistanceSquared(from.X > to.X ? from : to, point) < reach;
        if (point.Y > MathF.Max(from.Y, to.Y)) return Vector2.DistanceSquared(from.Y > to.Y ? from : to, point) < reach;
        var direction = to - from;
        float along = Math.Clamp(Vector2.Dot(direction, point - from) / direction.LengthSquared(), 0, 1);
        return Vector2.DistanceSquared(from + direction * along, point) < reach;
    }
}

/// <summary>A line on the ground, seen from above: x to the right, z ahead.</summary>
public readonly record struct Line2D(Vector2 start, Vector2 end)
{
    /// <summary>Slope of the line. It is also 0 for a line straight ahead, which has no slope.</summary>
    public float slope => end.X == start.X ? 0 : (end.Y - start.Y) / (end.X - start.X);
    public float perpSlope => -1 / slope;

    public static float PointRelation(Line2D line, Vector2 pt) =>
        (line.end.X - line.start.X) * (pt.Y - line.start.Y) - (line.end.Y - line.start.Y) * (pt.X - line.start.X);

    public static bool PointAtLineLeft(Vector2 point, Line2D line) => PointRelation(line, point) > 0;
    [PublicApi] public static bool PointAtLineRight(Vector2 point, Line2D line) => PointRelation(line, point) < 0;
    [PublicApi] public static bool IsPerp(float slope1, float slope2) => slope1 * slope2 == -1;

    [PublicApi] public static Vector2 Line2DIntersect(Line2D line1, Line2D line2)
    {
        float m1 = line1.slope, m2 = line2.slope;
        float x = (line2.start.Y - line1.start.Y + m1 * line1.start.X - m2 * line2.start.X) / (m1 - m2);
        return new(x, line1.start.Y + m1 * (x - line1.start.X));
    }
}

/// <summary>A ray with a start and a direction.</summary>
public readonly record struct Ray3D(Vector3 position, Vector3 direction)
{
    const float Epsilon = 0.0001f;

    [PublicApi] public static bool IsRayIntersectionPlane(Ray3D ray, Plane3D plane, out float t)
    {
        t = (Vector3.Dot(plane.normal, plane.point) - Vector3.Dot(plane.normal, ray.position)) / Vector3.Dot(plane.normal, ray.direction);
        return t >= 0;
    }

    [PublicApi] public static bool IsRayIntersectQuadrAngle(Ray3D ray, QuadrAngle3D quadrAngle, out float t, out float u, out float v)
    {
        (t, u, v) = (0, 0, 0);
        foreach (var one in quadrAngle.triangles ?? []) if (IsRayIntersectTriangle(ray, one, out t, out u, out v)) return true;
        return false;
    }

    public static bool IsRayIntersectTriangle(Ray3D ray, Triangle3D triangle, out float t, out float u, out float v) =>
        IsRayIntersectTriangle(ray, triangle.point1, triangle.point2, triangle.point3, out t, out u, out v);

    public static bool IsRayIntersectTriangle(Ray3D ray, Vector3 p1, Vector3 p2, Vector3 p3, out float t, out float u, out float v)
    {
        (t, u, v) = (0, 0, 0);
        Vector3 side = p2 - p1, other = p3 - p1, across = Vector3.Cross(ray.direction, other);
        float size = Vector3.Dot(side, across);
        var start = size > 0 ? ray.position - p1 : p1 - ray.position;
        size = MathF.Abs(size);
        if (size < Epsilon || (u = Vector3.Dot(start, across)) < 0 || u > size) return false;
        var turned = Vector3.Cross(start, side);
        if ((v = Vector3.Dot(ray.direction, turned)) < 0 || u + v > size) return false;
        t = Vector3.Dot(other, turned) / size;
        u = u / size;
        v = v / size;
        return true;
    }
}
