namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class WorldBossModel : Model
{
    [StandIn("Dungeons/Bosses/World")] public int wearyValue { get; set; }
    [StandIn("Dungeons/Bosses/World")] public int extraBossWearyValue { get; set; }
}
