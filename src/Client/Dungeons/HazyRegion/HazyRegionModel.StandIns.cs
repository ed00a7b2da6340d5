namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HazyRegionModel : Model
{
    [StandIn("the hazy region")] public void ReceivePackage(HA306_tagMCFairyDomainInfo record) { }
    [StandIn("the hazy region")] public void ReceivePackage(HA307_tagMCFairyAdventuresInfo record) { }

    public enum IncidentState { UnStart = 1, Processing, Complete }
    public struct Incident { public IncidentState state; }

    /// <summary>The hero goes round by himself.</summary>
    [StandIn("the hazy region")] public bool auto => false;
    /// <summary>Activity points that a day there costs.</summary>
    [StandIn("the hazy region")] public int openActviePoint => 0;
    [StandIn("the hazy region")] public List<int> GetAllIncidents() => [];
    [StandIn("the hazy region")] public bool TryGetIncident(int id, out Incident incident) { incident = default; return false; }
    [StandIn("the hazy region")] public bool IsIncidentDungeon() => false;
    [StandIn("the hazy region")] public void SendOpenHazyRegion() { }
    [StandIn("the hazy region")] public void SendGotoIncident(int id) { }
    [StandIn("the hazy region")] public void SendBackHazyRegion() { }
}
