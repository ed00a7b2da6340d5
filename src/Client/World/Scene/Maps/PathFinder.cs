/// <summary>Questions about the ground of the present map. Only x and z count.</summary>
public static partial class PathFinder
{
    const float Reach = 10;

    static readonly WalkPath path = new();

    static bool Find(Vector3 start, Vector3 dest) => path.Find(start with { Y = 0 }, dest with { Y = 0 }) && path.Corners.Count > 0;

    /// <summary>The nearest place where one can stand; the place itself when there is none.</summary>
    public static Vector3 AdjustPosition(Vector3 position) => WalkMap.Nearest(position, Reach, out var free) ? free : position with { Y = 0 };

    /// <param name="dist">How near the way must come, squared.</param>
    public static bool WalkAble(Vector3 source, Vector3 dest, float dist) => Find(source, dest) && MathUtility.DistanceSqrtXZ(path.Corners[^1], dest) < dist;

    /// <summary>Along the way, not through the air.</summary>
    public static float CalculateDistance(Vector3 start, Vector3 dest) => Find(start, dest) ? path.Length : 0;

    /// <summary>How far towards the place one can walk. Without any way the answer stays as it was.</summary>
    public static bool TryGetValidDest(Vector3 start, Vector3 dest, ref Vector3 validDest)
    {
        if (!Find(start, AdjustPosition(dest))) return false;
        validDest = path.Corners[^1];
        return true;
    }
}
