namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RedEnvelopeModel : Model
{
    [StandIn("Social/RedPackets")] public void UpdateRedEnvelope(HA404_tagGCFamilyRedPacketInfo record) { }
    [StandIn("Social/RedPackets")] public void UpdateRedEnvelope(HA405_tagGCFamilyRedPacketGrabInfo record) { }
    [StandIn("Social/RedPackets")] public void UpdateRedEnvelope(HAC05_tagGCRedPacketDel record) { }
}
