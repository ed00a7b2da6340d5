using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>A quest of the hero, as the server last told it.</summary>
public partial class MissionDetailDates
{
    public DateTime Time;
    public int ID;
    /// <summary>0 can be taken, 1 runs, 2 can be handed in, 3 done.</summary>
    public int MissionState;
    public int descIndex;
    /// <summary>Keys of the quest texts, but for the description.</summary>
    public string Name = "", Desclist = "", RewardList = "", InforList = "";
    public int Type, NPC_ID, LV, ColorLV;
    public List<TsakLight> LightList = [];
}

/// <summary>All quests of the hero with the values that the server keeps for them.</summary>
public partial class TaskModel : Model, IBeforePlayerDataInitialize
{
    const int Done = 3;

    public readonly Dictionary<int, MissionDetailDates> allMissionDict = [];

    /// <summary>A quest is new, or was taken: its id, state and step.</summary>
    public static event Action<int, int, int>? Event_TaskToAdd;
    public static event Action<int>? Event_TaskRefreshes, Event_TaskToDelete;
    /// <summary>A quest is new, or came to another step.</summary>
    public event Action<int>? taskDescriptionRefresh;

    public void OnBeforePlayerDataInitialize()
    {
        allMissionDict.Clear();
        _DicTaskInformation.Clear();
        ReplaceDic.Clear();
        currentMission = 0;
        isServerPrepare = false;
    }

    public bool TryGetTaskData(int id, [NotNullWhen(true)] out MissionDetailDates? task) => allMissionDict.TryGetValue(id, out task);
    public int GetQuestState(int id) => TryGetTaskData(id, out var task) ? task.MissionState : -1;

    public void RefreshMissionState(int id, int state, int index)
    {
        bool known = TryGetTaskData(id, out var task);
        if (!known) allMissionDict[id] = task = new() { ID = id };
        var (stateBefore, indexBefore) = (task!.MissionState, task.descIndex);
        (task.Time, task.MissionState, task.descIndex) = (Clocks.Device, state, index);
        Describe(task);
        if (!known) Follow(task);
        if (known && !(stateBefore == 0 && state is 1 or 2)) Signals.RaiseEach(Event_TaskRefreshes, id);
        else Event_TaskToAdd?.Invoke(id, state, index);
        if (!known || index != indexBefore) Signals.RaiseEach(taskDescriptionRefresh, id);
        FollowMainline(id, state);
        ShowSigns(task);
        AutotaskingPrecedence(id);
    }

    /// <summary>The story goes before everything that comes beside it.</summary>
    void Follow(MissionDetailDates task)
    {
        if (!IsMainTaskType(task.Type) && TryGetTaskData(GetNowTaskID, out var now) && IsMainTaskType(now.Type) && now.MissionState != Done) return;
        GetNowTaskID = task.ID;
    }

    /// <summary>What the server said about the quest's texts stays: the quest may come again.</summary>
    public void DelMission(int id)
    {
        if (allMissionDict.Remove(id, out var gone)) foreach (var (npc, _) in gone.LightList) Event_TaskResponse?.Invoke(npc, StatusLightQuery(npc), null);
        _DicTaskInformation.Remove(id);
        Signals.RaiseEach(Event_TaskToDelete, id);
    }
}
