namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HazyRegionModel : Model
{
    [StandIn("Dungeons/HazyRegion")] public Redpoint? redpoint => null;
    [StandIn("Dungeons/HazyRegion")] public void ReceivePackage(HA306_tagMCFairyDomainInfo record) => KeepIncidents(record);
    [StandIn("Dungeons/HazyRegion")] public void ReceivePackage(HA307_tagMCFairyAdventuresInfo record) => KeepAdventures(record);

    /// <summary>The hero goes round by himself.</summary>
    [StandIn("Dungeons/HazyRegion")] public bool auto => false;
    /// <summary>Activity points that a day there costs.</summary>
    [StandIn("Dungeons/HazyRegion")] public int openActviePoint => 0;
    [StandIn("Dungeons/HazyRegion")] public bool IsIncidentDungeon() => false;
    [StandIn("Dungeons/HazyRegion")] public void SendOpenHazyRegion() { }
    [StandIn("Dungeons/HazyRegion")] public void SendBackHazyRegion() { }
}
