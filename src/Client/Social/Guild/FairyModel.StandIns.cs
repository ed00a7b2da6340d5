namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FairyModel
{
    [StandIn("guild")] public void ReceivePackage(HA40D_tagGCServerCreatFamilyTimes record) { }
    [StandIn("guild")] public void UpdateFairyRequested(HA501_tagMCNotifyRequestJoinFamilyInfo record) { }
    [StandIn("guild")] public void UpdateGuardSky(bool joined) { }
    [StandIn("guild")] public void UpdateFakeId(uint[] ids) { }
    [StandIn("guild")] public void UpdateFairySalary(int state) { }
}
