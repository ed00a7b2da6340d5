public partial class MapArea
{
    [StandIn("areas of maps")] public bool IsPosOut(Vector3 place) => false;
}
