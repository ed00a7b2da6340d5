namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RedPacketModel : Model
{
    [StandIn("Social/RedPackets")] public void RedEnvelopeInfo(HA404_tagGCFamilyRedPacketInfo record) { }
    [StandIn("Social/RedPackets")] public void GrabRedEnvelope(HA405_tagGCFamilyRedPacketGrabInfo record) { }
    [StandIn("Social/RedPackets")] public int UseLimit { get; set; }
}
