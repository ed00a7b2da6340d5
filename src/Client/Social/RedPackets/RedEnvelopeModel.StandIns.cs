namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RedEnvelopeModel : Model
{
    [StandIn("red packets")] public void UpdateRedEnvelope(HA404_tagGCFamilyRedPacketInfo record) { }
    [StandIn("red packets")] public void UpdateRedEnvelope(HA405_tagGCFamilyRedPacketGrabInfo record) { }
    [StandIn("red packets")] public void UpdateRedEnvelope(HAC05_tagGCRedPacketDel record) { }
}
