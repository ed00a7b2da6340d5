namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class MapModel
{
    [StandIn("scene")] public void UpdateMapLines(HA006_tagGCPyServerMapState record) { }
    [StandIn("scene")] public void UpdateDungeonMapLines(HA007_tagGCFBLinePlayerCnt record) { }
}
