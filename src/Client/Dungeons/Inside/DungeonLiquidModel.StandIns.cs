namespace Vexal.UI;

/// <summary>Draughts that make a dungeon worth more.</summary>
public partial class DungeonLiquidModel : Model
{
    [StandIn("draughts for dungeons")] public List<int> liquidItems => [];
}
