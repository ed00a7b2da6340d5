using Brindle;

// The paths of the present map on which the hero leaps, and which of them a way leads over.
public partial class ClientSceneManager
{
    /// <summary>Squared: so near is there.</summary>
    const float There = 0.01f;
    /// <summary>A path must save more than this, or the hero would leap to and fro.</summary>
    const float Saves = 1;
    const int LongestChain = 31;

    readonly List<TransferGroup> transferGroups = [];
    /// <summary>Where a path is entered, and where it ends then.</summary>
    readonly List<(Vector3 Entry, Vector3 Exit)> leaps = [];

    /// <summary>None for a map where the client does nothing by itself.</summary>
    public MapData? mapData { get; private set; }

    /// <summary>The hero has come to a map.</summary>
    public void Init(int mapId)
    {
        UnInit();
        mapData = MapData.LoadFormFile(mapId);
        foreach (var path in mapData?.transfers ?? [])
        {
            if (path.transferType != MapTrasfer.E_TransferType.Current || path.transferPoints.Length < 2) continue;
            transferGroups.Add(new(path));
            leaps.Add((path.transferPoints[0].position, path.transferPoints[^1].position));
            foreach (var point in path.transferPoints.AsSpan(1)) leaps.Add((point.position, path.transferPoints[0].position));
        }
        BeginRooms();
    }

    public void Update()
    {
        foreach (var group in transferGroups) group.Update();
        UpdateRooms();
    }

    public void UnInit()
    {
        EndRooms();
        foreach (var group in transferGroups) group.UnInit();
        transferGroups.Clear();
        leaps.Clear();
        mapData = null;
    }

    /// <summary>Where to leap off when that is shorter than walking all the way; else the beginning of the world.</summary>
    public Vector3 GetNext1(Vector3 from, Vector3 dest)
    {
        if (leaps.Count == 0) return default;
        var (best, next) = (PathFinder.CalculateDistance(from, dest) - Saves, Vector3.Zero);
        foreach (var (entry, exit) in leaps)
        {
            if (!PathFinder.WalkAble(from, entry, There) || !PathFinder.WalkAble(exit, dest, There)) continue;
            float length = PathFinder.CalculateDistance(from, entry) + PathFinder.CalculateDistance(exit, dest);
            if (length < best) (best, next) = (length, entry);
        }
        return next;
    }

    /// <summary>Where to go first to get there at all: the place itself, or the path that begins the shortest chain.</summary>
    public bool AAA(Vector3 from, Vector3 dest, out Vector3 next)
    {
        next = dest;
        if (PathFinder.WalkAble(from, dest, There)) return true;
        var left = new List<(Vector3 Entry, Vector3 Exit)>(leaps);
        var goals = new Queue<Vector3>([dest]);
        for (int used = 0; used < LongestChain && goals.TryDequeue(out var goal);)
            foreach (var leap in left.FindAll(one => PathFinder.WalkAble(one.Exit, goal, There)))
            {
                if (PathFinder.WalkAble(from, leap.Entry, There)) { next = leap.Entry; return true; }
                left.Remove(leap);
                goals.Enqueue(leap.Entry);
                used++;
            }
        next = default;
        return false;
    }

    /// <summary>A hero who has just landed may leap off again at once.</summary>
    public void ExitTransStatus() { foreach (var group in transferGroups) group.StartMoveTo(); }
}
