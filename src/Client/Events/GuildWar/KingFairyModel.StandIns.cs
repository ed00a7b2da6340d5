namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class KingFairyModel
{
    [StandIn("guild")] public void UpdateDailySalary(int state) { }
}
