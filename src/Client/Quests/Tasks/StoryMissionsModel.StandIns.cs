namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class StoryMissionsModel : Model
{
    [StandIn("tasks")] public void StoryMissionStateInfo(HB104_tagMCStoryMissionStateInfo record) { }
}
