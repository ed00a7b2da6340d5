namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class LoginRewardModel : Model
{
    [StandIn("Events/Operations")] public void LoginAwardInfo(HAA0C_tagMCActLoginAwardInfo record) { }
    [StandIn("Events/Operations")] public void LoginAwardPlayerInfo(HAA0D_tagMCActLoginAwardPlayerInfo record) { }
}
