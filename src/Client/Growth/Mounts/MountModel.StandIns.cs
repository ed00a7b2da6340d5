// What messages bring and nobody keeps yet.
public partial class MountModel
{
    [StandIn("mounts")] public void MountHA301(HA301_tagTrainHorseData record) { }
    [StandIn("mounts")] public void MountHA339(HA339_tagMCAttrFruitEatCntList record) { }
}
