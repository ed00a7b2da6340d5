namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TeamFailEnterDungeonHandle : Singleton<TeamFailEnterDungeonHandle>
{
    [StandIn("teams")] public void ReceiveReason(HB913_tagGCEnterTeamFBFailReason record) { }
    [StandIn("teams")] public void HandleFairyLand(int askType, int reason) { }
}
