namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TeamFailEnterDungeonHandle : Singleton<TeamFailEnterDungeonHandle>
{
    [StandIn("Social/Teams")] public void ReceiveReason(HB913_tagGCEnterTeamFBFailReason record) { }
    [StandIn("Social/Teams")] public void HandleFairyLand(int askType, int reason) { }
}
