namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class KingFairyModel
{
    [StandIn("Events/GuildWar")] public void UpdateDailySalary(int state) { }
    /// <summary>Gives a member what the champion guild has won more than once.</summary>
    [StandIn("Events/GuildWar")] public void AllotMultipleWinAward(int playerId) { }
}
