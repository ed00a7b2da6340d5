public static partial class PathFinder
{
    [StandIn("ways over the map")] public static bool TryGetValidDest(Vector3 from, Vector3 to, ref Vector3 dest) => true;
    [StandIn("ways over the map")] public static bool WalkAble(Vector3 source, Vector3 dest, float tolerance) => !WalkRay.Blocked(source, dest, out _);
    [StandIn("ways over the map")] public static Vector3 AdjustPosition(Vector3 position) => GActor.TryGetValidPos(position, out var free) ? free : position;
}
