namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class SignInModel : Model
{
    [StandIn("Events/Welfare")] public int totalSignInCount => 0;
    [StandIn("Events/Welfare")] public void OnRefreshData(HA30D_tagMCDaySignInfo record) { }
}
