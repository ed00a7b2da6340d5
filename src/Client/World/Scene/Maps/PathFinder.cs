/// <summary>Walkability queries for the current map. Heights are ignored.</summary>
public static partial class PathFinder
{
    const float MaxDistanceToWalkable = 10;

    static readonly WalkPath path = new();

    static bool FindPath(Vector3 start, Vector3 dest) => path.Find(start with { Y = 0 }, dest with { Y = 0 }) && path.Corners.Count > 0;

    /// <summary>The nearest walkable position. If there is none near, the given position.</summary>
    public static Vector3 AdjustPosition(Vector3 position) =>
        WalkMap.FindNearest(position, MaxDistanceToWalkable, out var walkable) ? walkable : position with { Y = 0 };

    /// <param name="dist">How near the route must end to the destination, as a squared distance.</param>
    public static bool WalkAble(Vector3 source, Vector3 dest, float dist) =>
        FindPath(source, dest) && MathUtility.DistanceSqrtXZ(path.Corners[^1], dest) < dist;

    /// <summary>Length of the route, not the straight distance.</summary>
    public static float CalculateDistance(Vector3 start, Vector3 dest) => FindPath(start, dest) ? path.Length : 0;

    /// <summary>Finds the last walkable position on the way to the destination. If there is no route, <c>validDest</c> isn't changed.</summary>
    public static bool TryGetValidDest(Vector3 start, Vector3 dest, ref Vector3 validDest)
    {
        if (!FindPath(start, AdjustPosition(dest))) return false;
        validDest = path.Corners[^1];
        return true;
    }
}
