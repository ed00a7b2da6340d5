namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TaskModel
{
    [StandIn("tasks")] public void RunTaskAwarInfo(HA708_tagMCRunTaskAwardInfo record) { }
}
