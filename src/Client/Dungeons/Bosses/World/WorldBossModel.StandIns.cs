namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class WorldBossModel : Model
{
    [StandIn("bosses")] public int wearyValue { get; set; }
    [StandIn("bosses")] public int extraBossWearyValue { get; set; }
}
