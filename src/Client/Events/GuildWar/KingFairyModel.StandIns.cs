namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class KingFairyModel
{
    [StandIn("Events/GuildWar")] public void UpdateDailySalary(int state) { }
}
