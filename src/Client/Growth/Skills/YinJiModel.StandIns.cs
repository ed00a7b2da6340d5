namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class YinJiModel : Model
{
    [StandIn("skills")] public void BeginFadeAway() { }
}
