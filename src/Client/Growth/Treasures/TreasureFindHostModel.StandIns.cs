namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TreasureFindHostModel : Model
{
    [StandIn("treasures")] public void GetServerAwardRecord(HA348_tagMCXBXZAwardRecordList record) { }
}
