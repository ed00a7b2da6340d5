namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class LoginRewardModel : Model
{
    [StandIn("operations")] public void LoginAwardInfo(HAA0C_tagMCActLoginAwardInfo record) { }
    [StandIn("operations")] public void LoginAwardPlayerInfo(HAA0D_tagMCActLoginAwardPlayerInfo record) { }
}
