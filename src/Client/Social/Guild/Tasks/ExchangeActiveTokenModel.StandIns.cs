namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class ExchangeActiveTokenModel : Model
{
    [StandIn("Social/Guild/Tasks")] public void ReciveExchangeResult(HA502_tagMCFamilyActivityExchangeResult record) { }
}
