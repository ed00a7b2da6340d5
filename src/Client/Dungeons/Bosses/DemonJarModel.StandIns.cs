namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class DemonJarModel : Model
{
    [StandIn("bosses")] public bool isDoubleAward { get; set; }
    [StandIn("bosses")] public bool oldDouble { get; set; }
}
