public static partial class CollisionUtility
{
    [StandIn("shapes on the ground")]
    public static bool IsPointInSector2(Vector3 position, Vector3 direction, float radius, float angle, Vector3 checkPoint) =>
        MathUtility.DistanceSqrtXZ(position, checkPoint) <= radius * radius
        && (angle >= 360 || Vector3.Dot(Vector3.Normalize(direction), MathUtility.ForwardXZ(checkPoint, position)) >= MathF.Cos(angle * MathF.PI / 360));

    [StandIn("shapes on the ground")]
    public static bool IsPointInRectangle(Vector3 position, Vector3 direction, float width, float distance, Vector3 checkPoint)
    {
        var way = (checkPoint - position) with { Y = 0 };
        float ahead = Vector3.Dot(way, Vector3.Normalize(direction));
        return ahead >= 0 && ahead <= distance && way.LengthSquared() - ahead * ahead <= width * width / 4;
    }
}
