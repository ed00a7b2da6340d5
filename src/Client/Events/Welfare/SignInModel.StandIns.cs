namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class SignInModel : Model
{
    [StandIn("welfare")] public int totalSignInCount => 0;
    [StandIn("welfare")] public void OnRefreshData(HA30D_tagMCDaySignInfo record) { }
}
