namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class InSevenDayModel : Model
{
    [StandIn("the festivals of a new server")] public void GetAwardMessage(int days, int award) { }
}
