namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HazyRegionModel : Model
{
    [StandIn("the hazy region")] public void ReceivePackage(HA306_tagMCFairyDomainInfo record) => KeepIncidents(record);
    [StandIn("the hazy region")] public void ReceivePackage(HA307_tagMCFairyAdventuresInfo record) => KeepAdventures(record);

    /// <summary>The hero goes round by himself.</summary>
    [StandIn("the hazy region")] public bool auto => false;
    /// <summary>Activity points that a day there costs.</summary>
    [StandIn("the hazy region")] public int openActviePoint => 0;
    [StandIn("the hazy region")] public bool IsIncidentDungeon() => false;
    [StandIn("the hazy region")] public void SendOpenHazyRegion() { }
    [StandIn("the hazy region")] public void SendBackHazyRegion() { }
}
