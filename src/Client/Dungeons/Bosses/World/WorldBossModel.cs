namespace Vexal.UI;

/// <summary>The great beasts of the world.</summary>
public partial class WorldBossModel : Model
{
    /// <summary>The function has just opened and nobody has looked at it yet.</summary>
    public bool funcOpenClickSymbol { get; set; }
}
