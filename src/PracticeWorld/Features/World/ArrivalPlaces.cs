namespace PracticeWorld.Features;

/// <summary>Finds free places for heroes who arrive at the same point of a map, so that they don't stand inside each other.</summary>
sealed class ArrivalPlaces : Feature
{
    /// <summary>Minimum distance between two heroes in server cells. Two cells are a metre.</summary>
    const float BodyWidth = 3;
    /// <summary>
    /// Distance of the places from the point in server cells. With this distance and these directions no place is inside a wall or tent on any map. A
    /// test checks that, because the server doesn't know where walls are.
    /// </summary>
    const float Distance = 5;
    /// <summary>Directions of the places as seen from the point, in degrees from north.</summary>
    static readonly float[] directions = [30, -30, 75, -75, 120, -120];
    /// <summary>Minimum distance from the edge of a portal in server cells. A hero who arrived inside it would leave the map at once.</summary>
    const float PortalMargin = 1;

    /// <summary>The point itself if nobody stands there, else a free place near it.</summary>
    internal Place FindFree(Hero hero, Place point)
    {
        Place[] others = [.. World.OnlineHeroes.Where(other => other != hero && other.InstanceId == point.InstanceId).Select(Place.Of)];
        bool IsFree(Place place) => !Array.Exists(others, other => other.DistanceTo(place) < BodyWidth);
        return IsFree(point) ? point : GetPlacesBeside(point).Where(IsFree).FirstOrDefault(point);
    }

    internal static IEnumerable<Place> GetPlacesBeside(Place point) => directions.Select(degrees =>
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return point with { X = point.X + Distance * sin, Y = point.Y + Distance * cos };
    }).Where(static place => !IsInPortal(place));

    static bool IsInPortal(Place place) => ServerTables<maptransportConfig>.All.Any(portal => portal.OriginalMapID == place.Map
        && place.DistanceTo(new(place.Map, portal.OriginalPosX, portal.OriginalPosY)) < portal.TransportDiameter + PortalMargin);
}
