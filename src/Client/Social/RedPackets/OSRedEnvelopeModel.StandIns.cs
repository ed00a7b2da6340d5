namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class OSRedEnvelopeModel : Model
{
    [StandIn("Social/RedPackets")] public void UpdateOSRedEnvelope(HAB24_tagMCOpenServerRedPacketInfo record) { }
}
