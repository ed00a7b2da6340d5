namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FairylandCeremonyModel : Model
{
    [StandIn("Events/OpenServer")] public void GetServerRechargeInfo(HAA14_tagMCXJSDRecharge record) { }
    [StandIn("Events/OpenServer")] public void GetServerPeopleInfo(HAA15_tagMCAllPeoplePartyInfo record) { }
    /// <summary>How far the world had come when the feast began: its gifts go by that.</summary>
    public int WorldLV { get; private set; }

    public void GetServerActiveInfo(HAC09_tagGCFairyCeremonyInfo record)
    {
        WorldLV = record.WorldLV;
        OperationTimeHepler.Instance.RefreshFairyCeremonyInfo(record);
    }
}
