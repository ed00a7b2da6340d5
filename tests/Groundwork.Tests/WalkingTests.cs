namespace Groundwork.Tests;

public class WalkingTests
{
    static TreeObject Wall(Vector3 at, Vector3 size, float yaw = 0)
    {
        var wall = new TreeObject("Wall").Add<WalkBlock>();
        (wall.At.Position, wall.At.Scale, wall.At.Angles) = (at, size, new(0, yaw, 0));
        return wall.Owner;
    }

    static void AssertFree(WalkPath path)
    {
        for (int i = 1; i < path.Corners.Count; i++) Assert.False(WalkRay.IsBlocked(path.Corners[i - 1], path.Corners[i], out _), $"leg {i}");
    }

    [Fact]
    public void Paths_lead_around_walls_until_they_are_removed() => Fresh.Run(static () =>
    {
        WalkMap.Open(new(0, 0, 20, 20));
        Vector3 from = new(10, 3, 5), to = new(10, -3, 15);
        Assert.False(WalkRay.IsBlocked(from, to, out _));
        var wall = Wall(new(10, 0, 10), new(10, 1, 1));
        var path = new WalkPath();
        Assert.True(path.Find(from, to));
        Assert.True(path.Corners.Count > 2);
        Assert.Equal((new(10, 0, 5), new(10, 0, 15)), (path.Corners[0], path.Corners[^1]));
        AssertFree(path);
        Assert.InRange(path.Length, 14.1f, 15.2f);
        Assert.True(WalkRay.IsBlocked(from, to, out var edge));
        Assert.Equal(9.5, edge.Z, 2);

        path.Find(from, new(10, 0, 9.9f));
        Assert.Equal(9.5, path.Corners[^1].Z, 2);
        Assert.False(path.IsOutdated);
        var second = Wall(new(10, 0, 10), new(4, 1, 1));
        wall.DestroyNow();
        Assert.True(WalkRay.IsBlocked(from, to, out _));
        Assert.True(path.IsOutdated);
        second.At.Position = new(3, 0, 10);
        Assert.False(WalkRay.IsBlocked(from, to, out _));
        second.DestroyNow();
        path.Find(from, to);
        Assert.Equal(2, path.Corners.Count);
    });

    [Fact]
    public void A_path_to_an_unreachable_place_ends_as_near_as_possible() => Fresh.Run(static () =>
    {
        WalkMap.Open(new(0, 0, 20, 20));
        Wall(new(10, 0, 10), new(30, 1, 1));
        var path = new WalkPath();
        Assert.True(path.Find(new(3, 0, 3), new(8, 0, 15)));
        Assert.True(Vector3.Distance(new(8, 0, 9.5f), path.Corners[^1]) < .01f);
        Assert.False(path.Find(new(-5, 0, 3), new(8, 0, 15)));
        Assert.True(WalkMap.FindNearest(new(3.3f, 7, 3), .02f, out var same) && same == new Vector3(3.3f, 0, 3));
        Assert.False(WalkMap.FindNearest(new(10, 0, 10), .02f, out _));
        Assert.True(WalkMap.FindNearest(new(-3, 0, 4), 5, out var rim) && WalkMap.IsFree(rim) && rim.X < .01f);
        Assert.False(WalkMap.FindNearest(new(-3, 0, 4), 2, out _));
    });

    [Fact]
    public void The_path_through_the_village_uses_its_bridge() => Fresh.Run(static () =>
    {
        var text = AssetFolder.ReadXml("scenes/village.xml");
        // Grass takes long to build and blocks no path.
        foreach (var element in text.Descendants("scatter").ToArray()) if (((string)element.Attribute("model")!).Contains("grass")) element.Remove();
        SceneAsset.Parse("village", text.ToString()).Build();
        var path = new WalkPath();
        Assert.True(path.Find(new(75, 0, 63), new(82, 0, 111)));
        Assert.Equal(111, path.Corners[^1].Z, 2);
        Assert.InRange(path.Length, 48, 62);
        AssertFree(path);
        for (int i = 1; i < path.Corners.Count; i++)
            for (float share = 0; share <= 1; share += .05f)
            {
                var at = Vector3.Lerp(path.Corners[i - 1], path.Corners[i], share);
                Assert.True(RayQuery.Cast(at with { Y = 150 }, -Vector3.UnitY, 200, RenderLayers.Mask("WalkbleLayer"), out var hit),
                    $"no ground at {at}");
                Assert.True(hit.Point.Y > -.9f, $"deep in the water at {hit.Point}");
            }
    });

    /// <summary>The fast search must find paths of the same length as a simple one that visits every cell.</summary>
    [Fact]
    public void The_search_finds_the_shortest_path()
    {
        var chance = new Random(7);
        for (int map = 0; map < 60; map++)
        {
            int width = chance.Next(20, 150), depth = chance.Next(20, 90);
            var cells = new WalkCells(default, width, depth);
            double closed = chance.NextDouble() * .4;
            for (int z = 1; z <= depth; z++) for (int x = 1; x <= width; x++) cells.SetGround(x, z, chance.NextDouble() >= closed);
            (int X, int Z) start = (chance.Next(1, width + 1), chance.Next(1, depth + 1)),
                goal = (chance.Next(1, width + 1), chance.Next(1, depth + 1));
            cells.SetGround(start.X, start.Z, true);
            cells.SetGround(goal.X, goal.Z, true);
            float plain = SimpleSearchLength(cells, start, goal);
            Assert.Equal(plain < float.MaxValue, cells.GetRegion(start.X, start.Z) == cells.GetRegion(goal.X, goal.Z));
            var found = new List<(int X, int Z)>();
            Assert.Equal(plain < float.MaxValue, new WalkSearch(cells).Find(start, goal, found));
            if (plain == float.MaxValue) continue;
            float length = 0;
            for (int i = 1; i < found.Count; i++) length += found[i].X != found[i - 1].X && found[i].Z != found[i - 1].Z ? 1.41421356f : 1;
            Assert.Equal(plain, length, .01f);
            Assert.All(found, cell => Assert.True(cells.IsFree(cell.X, cell.Z)));
        }
    }

    static float SimpleSearchLength(WalkCells cells, (int X, int Z) start, (int X, int Z) goal)
    {
        var way = new Dictionary<(int X, int Z), float> { [start] = 0 };
        var open = new PriorityQueue<(int X, int Z), float>([(start, 0)]);
        while (open.TryDequeue(out var at, out float length))
        {
            if (at == goal) return length;
            if (length > way[at]) continue;
            for (int dx = -1; dx <= 1; dx++)
                for (int dz = -1; dz <= 1; dz++)
                {
                    var next = (X: at.X + dx, Z: at.Z + dz);
                    if (!cells.IsFree(next.X, next.Z) || !cells.IsFree(at.X, next.Z) || !cells.IsFree(next.X, at.Z)) continue;
                    float longer = length + (dx != 0 && dz != 0 ? 1.41421356f : 1);
                    if (longer >= way.GetValueOrDefault(next, float.MaxValue)) continue;
                    way[next] = longer;
                    open.Enqueue(next, longer);
                }
        }
        return float.MaxValue;
    }
}
