namespace PracticeWorld.Features;

/// <summary>Heroes who are sent to the same point of a map stand beside each other there.</summary>
sealed class ArrivalPlaces : Feature
{
    /// <summary>In cells, two of which are a metre: two heroes who stand nearer than this look like one.</summary>
    const float BodyWidth = 3;
    /// <summary>How far from the point the places are, in cells, and in which directions, in degrees from north. With these no place lies in a wall
    /// or a tent on any map; a test makes sure of that, because the server doesn't know where walls are.</summary>
    const float Distance = 5;
    static readonly float[] directions = [30, -30, 75, -75, 120, -120];
    /// <summary>In cells from the edge of a gate. A hero who stood in it would leave the map at once.</summary>
    const float BesideGate = 1;

    /// <summary>The point itself if nobody stands there, else a free place beside it.</summary>
    internal Place FindFree(Hero hero, Place point)
    {
        Place[] others = [.. World.OnlineHeroes.Where(other => other != hero && other.InstanceId == point.InstanceId).Select(Place.Of)];
        bool IsFree(Place place) => !Array.Exists(others, other => other.DistanceTo(place) < BodyWidth);
        return IsFree(point) ? point : PlacesBeside(point).Where(IsFree).FirstOrDefault(point);
    }

    internal static IEnumerable<Place> PlacesBeside(Place point) => directions.Select(degrees =>
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return point with { X = point.X + Distance * sin, Y = point.Y + Distance * cos };
    }).Where(static place => !IsInGate(place));

    static bool IsInGate(Place place) => ServerTables<maptransportConfig>.All.Any(gate => gate.OriginalMapID == place.Map
        && place.DistanceTo(new(place.Map, gate.OriginalPosX, gate.OriginalPosY)) < gate.TransportDiameter + BesideGate);
}
