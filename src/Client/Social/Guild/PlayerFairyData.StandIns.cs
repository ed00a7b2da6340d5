// What messages bring and nobody keeps yet.
public partial class PlayerFairyData
{
    [StandIn("Social/Guild")] public void OnRefreshFairy(HA401_tagGCViewFamilyRequestInfo record) { }
    [StandIn("Social/Guild")] public void OnRefreshFairy(HA402_tagGCFamilyBossFBInfo record) { }
    [StandIn("Social/Guild")] public void OnRefreshFairy(HA408_tagGCPyAllFamilyView record) { }
}
