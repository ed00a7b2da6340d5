namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TreasureFindHostModel : Model
{
    [StandIn("Growth/Treasures")] public void GetServerAwardRecord(HA348_tagMCXBXZAwardRecordList record) { }
}
