namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class NewYearFairylandCeremonyModel : Model
{
    [StandIn("Events/OpenServer")] public void GetServerRechargeInfo(HAA22_tagMCNewXJSDRecharge record) { }
    [StandIn("Events/OpenServer")] public void GetServerPeopleInfo(HAA23_tagMCNewAllPeoplePartyInfo record) { }
    /// <summary>How far the world had come when the feast began: its gifts go by that.</summary>
    public int WorldLV { get; private set; }

    public void GetServerActiveInfo(HAC0B_tagGCNewFairyCeremonyInfo record)
    {
        WorldLV = record.WorldLV;
        OperationTimeHepler.Instance.RefreshNewYearFairyCeremonyInfo(record);
    }
}
