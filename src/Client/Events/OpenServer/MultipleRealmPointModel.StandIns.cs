namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class MultipleRealmPointModel : Model
{
    [StandIn("Events/OpenServer")] public void SetAlreadyRealmPoint(int point) { }
}
