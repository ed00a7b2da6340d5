/// <summary>The two sides of a war between guilds.</summary>
public enum FairyCampType { None, Red, Blue }

namespace Vexal.UI
{
    public partial class FairyLeagueModel
    {
        [StandIn("Events/GuildWar")] public event Action? CrystalBelongChangeEvent { add { } remove { } }
        [StandIn("Events/GuildWar")] public FairyLeagueHelp fairyLeagueHelp { get; } = new();
        /// <summary>Where blessings may appear, as x and z of the world.</summary>
        [StandIn("Events/GuildWar")] public List<Vector2> crystalPosList { get; } = [];
        /// <summary>Which of them it is in the order of the hero's camp.</summary>
        [StandIn("Events/GuildWar")] public int GetCrystalIndex(int npcId) => 0;
    }

    /// <summary>How the war stands.</summary>
    [StandIn("Events/GuildWar")]
    public partial class FairyLeagueHelp
    {
        public FairyCampType GetCrystalBelongCamp(int npcId) => FairyCampType.None;
        public event Action? UpdateWarCrystalEvent { add { } remove { } }
    }
}
