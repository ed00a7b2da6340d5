namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class BossHomeModel : Model
{
    [StandIn("bosses")] public int wearyValue { get; set; }
    [StandIn("bosses")] public int boughtTimes { get; set; }
}
