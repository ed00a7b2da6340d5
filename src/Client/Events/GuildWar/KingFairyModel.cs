namespace Vexal.UI;

/// <summary>The champion of the guild league.</summary>
public partial class KingFairyModel : Model
{
    /// <summary>The hero's guild is the champion.</summary>
    [StandIn("the king's guild")] public bool IsSelfInKingFairy() => false;
    [StandIn("the king's guild")] public void RequestKingFairyData() { }
}
