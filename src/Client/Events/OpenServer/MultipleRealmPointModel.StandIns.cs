namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class MultipleRealmPointModel : Model
{
    [StandIn("the festivals of a new server")] public void SetAlreadyRealmPoint(int point) { }
}
