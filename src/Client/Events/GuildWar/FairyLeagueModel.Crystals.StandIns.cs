/// <summary>The two sides of a war between guilds.</summary>
public enum FairyCampType { None, Red, Blue }

namespace Vexal.UI
{
    public partial class FairyLeagueModel
    {
        [StandIn("the war of the guilds")] public event Action? CrystalBelongChangeEvent { add { } remove { } }
        [StandIn("the war of the guilds")] public FairyLeagueHelp fairyLeagueHelp { get; } = new();
    }

    /// <summary>How the war stands.</summary>
    [StandIn("the war of the guilds")]
    public partial class FairyLeagueHelp
    {
        public FairyCampType GetCrystalBelongCamp(int npcId) => FairyCampType.None;
    }
}
