namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RedPacketModel : Model
{
    [StandIn("red packets")] public void RedEnvelopeInfo(HA404_tagGCFamilyRedPacketInfo record) { }
    [StandIn("red packets")] public void GrabRedEnvelope(HA405_tagGCFamilyRedPacketGrabInfo record) { }
    [StandIn("red packets")] public int UseLimit { get; set; }
}
