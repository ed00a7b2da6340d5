namespace PracticeWorld;

/// <summary>A position on a map in server cells. Two cells are one unit of the client's world.</summary>
public readonly record struct Place(ushort Map, float X, float Y)
{
    /// <summary>Id of the dungeon copy; 0 on open maps.</summary>
    public int InstanceId { get; init; }

    internal ushort CellX => (ushort)Math.Clamp(X, 0, ushort.MaxValue);
    internal ushort CellY => (ushort)Math.Clamp(Y, 0, ushort.MaxValue);

    /// <summary>Where heroes enter a map and revive after a defeat.</summary>
    internal static Place SpawnPoint(ushort map) => SpawnPoint(map, 0);
    /// <summary>The camp of a side, from 1. Sides without a camp and heroes without a side use the first spawn point.</summary>
    internal static Place SpawnPoint(ushort map, byte side)
    {
        if (ServerTables<MapConfig>.Get(map)?.BornPoints is not { Length: > 0 } points) return new(map, 0, 0);
        var point = side > 0 && side <= points.Length ? points[side - 1] : points[0];
        return new(map, point.X, point.Y);
    }

    internal static Place Of(Hero hero) => new(hero.MapID, hero.X, hero.Y) { InstanceId = hero.InstanceId };

    /// <summary>Infinite between different maps.</summary>
    internal float DistanceTo(Place other) =>
        Map != other.Map ? float.PositiveInfinity : MathF.Sqrt((X - other.X) * (X - other.X) + (Y - other.Y) * (Y - other.Y));

    /// <summary>The place after this distance on the way to the goal, at most the goal itself.</summary>
    internal Place MoveTowards(Place goal, float distance) =>
        DistanceTo(goal) is var length && length <= distance ? goal
            : this with { X = X + (goal.X - X) / length * distance, Y = Y + (goal.Y - Y) / length * distance };

    /// <summary>The place at this distance in the direction of another one, also beyond it.</summary>
    internal Place MoveThrough(Place through, float distance) =>
        DistanceTo(through) is var length && length > 0
            ? this with { X = X + (through.X - X) / length * distance, Y = Y + (through.Y - Y) / length * distance } : this;

    /// <summary>True if a position is inside the lane that begins here and leads in this direction.</summary>
    internal bool IsInLane(Place towards, float length, float width, Place position)
    {
        float distance = DistanceTo(towards);
        if (distance <= 0 || position.Map != Map) return false;
        float x = (towards.X - X) / distance, y = (towards.Y - Y) / distance, distanceAlong = (position.X - X) * x + (position.Y - Y) * y;
        return distanceAlong >= -1 && distanceAlong <= length && MathF.Abs((position.X - X) * y - (position.Y - Y) * x) <= width / 2;
    }

    /// <summary>True in peaceful areas, where nobody can be attacked. Boss areas of the table are ignored.</summary>
    internal bool IsPeaceful
    {
        get
        {
            var (map, x, y) = (Map, X, Y);
            return ServerTables<mapAreaConfig>.All.Any(area => area.IsPeacefulAt(map, x, y));
        }
    }

    internal Place RandomNear(float radius) => this with { X = X + Chance.Float(-radius, radius), Y = Y + Chance.Float(-radius, radius) };
}
