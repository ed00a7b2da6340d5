using Brindle;

// The jump paths of the current map, and which of them a route should use.
public partial class ClientSceneManager
{
    /// <summary>Squared distance at which a position counts as reached.</summary>
    const float ArrivalRangeSquared = 0.01f;
    /// <summary>A jump path must make the route shorter by more than this. Otherwise the hero could jump back and forth.</summary>
    const float MinSaving = 1;
    const int MaxJumps = 31;

    readonly List<TransferGroup> transferGroups = [];
    /// <summary>Start and end of each jump path, for both directions.</summary>
    readonly List<(Vector3 Entry, Vector3 Exit)> jumps = [];

    /// <summary>Null if the map has no events or paths for the client.</summary>
    public MapData? mapData { get; private set; }

    /// <summary>Called when the hero has arrived on a map.</summary>
    public void Init(int mapId)
    {
        UnInit();
        mapData = MapData.LoadFormFile(mapId);
        foreach (var path in mapData?.transfers ?? [])
        {
            if (path.transferType != MapTrasfer.E_TransferType.Current || path.transferPoints.Length < 2) continue;
            transferGroups.Add(new(path));
            jumps.Add((path.transferPoints[0].position, path.transferPoints[^1].position));
            foreach (var point in path.transferPoints.AsSpan(1)) jumps.Add((point.position, path.transferPoints[0].position));
        }
        StartQuestRooms();
    }

    public void Update()
    {
        foreach (var group in transferGroups) group.Update();
        UpdateQuestRooms();
    }

    public void UnInit()
    {
        EndQuestRooms();
        foreach (var group in transferGroups) group.UnInit();
        transferGroups.Clear();
        jumps.Clear();
        mapData = null;
    }

    /// <summary>Returns the start of a jump path if it makes the route shorter than walking. Otherwise returns the default vector.</summary>
    public Vector3 GetNext1(Vector3 from, Vector3 dest)
    {
        if (jumps.Count == 0) return default;
        var (best, next) = (PathFinder.CalculateDistance(from, dest) - MinSaving, Vector3.Zero);
        foreach (var (entry, exit) in jumps)
        {
            if (!PathFinder.WalkAble(from, entry, ArrivalRangeSquared) || !PathFinder.WalkAble(exit, dest, ArrivalRangeSquared)) continue;
            float length = PathFinder.CalculateDistance(from, entry) + PathFinder.CalculateDistance(exit, dest);
            if (length < best) (best, next) = (length, entry);
        }
        return next;
    }

    /// <summary>
    /// Finds the first destination on a route that may need several jumps. It is <c>dest</c> itself if the hero can walk there, otherwise the
    /// start of a jump path. Returns false if there is no route.
    /// </summary>
    public bool AAA(Vector3 from, Vector3 dest, out Vector3 next)
    {
        next = dest;
        if (PathFinder.WalkAble(from, dest, ArrivalRangeSquared)) return true;
        var remainingJumps = new List<(Vector3 Entry, Vector3 Exit)>(jumps);
        var goals = new Queue<Vector3>([dest]);
        for (int jumpCount = 0; jumpCount < MaxJumps && goals.TryDequeue(out var goal);)
            foreach (var jump in remainingJumps.FindAll(one => PathFinder.WalkAble(one.Exit, goal, ArrivalRangeSquared)))
            {
                if (PathFinder.WalkAble(from, jump.Entry, ArrivalRangeSquared)) { next = jump.Entry; return true; }
                remainingJumps.Remove(jump);
                goals.Enqueue(jump.Entry);
                jumpCount++;
            }
        next = default;
        return false;
    }

    /// <summary>Lets a hero who has just landed jump again at once.</summary>
    public void ExitTransStatus() { foreach (var group in transferGroups) group.StartMoveTo(); }
}
