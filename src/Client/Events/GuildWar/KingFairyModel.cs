namespace Vexal.UI;

/// <summary>The champion of the guild league.</summary>
public partial class KingFairyModel : Model
{
    /// <summary>The hero's guild is the champion.</summary>
    [StandIn("Events/GuildWar")] public bool IsSelfInKingFairy() => false;
    [StandIn("Events/GuildWar")] public void RequestKingFairyData() { }
}
