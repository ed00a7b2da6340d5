namespace Vexal.UI;

// The quests that tell the story, one after another.
public partial class TaskModel
{
    const int Runs = 1, CanBeHandedIn = 2;

    /// <summary>A quest of the main line changed: its id and state.</summary>
    public static event Action<int, int>? Event_MainlineTask;

    /// <summary>The one that the hero is at, and its state.</summary>
    public int currentMission { get; private set; }
    public int currentMissionState { get; private set; }

    public static bool IsMainTaskType(int type) => type is 0 or 1;

    void FollowMainline(int id, int state)
    {
        if (PyTaskConfig.Get(id) is not { } row || !IsMainTaskType(row.type)) return;
        if (state is Runs or CanBeHandedIn) (currentMission, currentMissionState) = (id, state);
        Event_MainlineTask?.Invoke(id, state);
    }
}
