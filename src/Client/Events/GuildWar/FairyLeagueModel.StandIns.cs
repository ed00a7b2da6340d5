namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FairyLeagueModel : Model
{
    /// <summary>Seconds until guilds meet for the first time.</summary>
    [StandIn("Events/GuildWar")] public int GetBeforeFirstLeagueTime() => 0;
    [StandIn("Events/GuildWar")] public event Action? onFairyLeagueBattleEvent { add { } remove { } }
    [StandIn("Events/GuildWar")] public bool SatisfyEnterLeague(out int error) { error = 1; return false; }
    [StandIn("Events/GuildWar")] public void UpdateFairyWarHelp(string json) { }
    [StandIn("Events/GuildWar")] public void UpdateFairyLeagueFairy(HA40B_tagGCPlayerJoinFamilyWarInfo record) { }
    [StandIn("Events/GuildWar")] public void OnReceivePackage(HAC01_tagGCFamilyWarInfo record) { }
    [StandIn("Events/GuildWar")] public void UpdateFairyResult(HB210_tagMCFamilyWarBillboard record) { }
    [StandIn("Events/GuildWar")] public void UpdateFrontLeagueFairy(HA408_tagGCPyAllFamilyView record) { }
}
