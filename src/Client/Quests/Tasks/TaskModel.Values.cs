using System.Globalization;

namespace Vexal.UI;

// The values that the server keeps for each quest: they fill its texts and steer the client.
public partial class TaskModel
{
    /// <summary>As text, by quest and key.</summary>
    public readonly Dictionary<int, Dictionary<string, string>> _DicTaskInformation = [];
    /// <summary>As numbers, for the gaps in the quest's texts.</summary>
    public readonly Dictionary<int, Dictionary<string, int>> ReplaceDic = [];

    /// <summary>When the hero last came nearer to a kill or a find that a quest asks for.</summary>
    public DateTime dateTimeA { get; private set; }

    public static event Action<int, Dictionary<int, Dictionary<string, string>>>? Event_TaskInformation;
    /// <summary>The level that holds a quest up changed.</summary>
    public static event Action<int>? CardLevelChange;
    public static event Action? TaskCoinTaskEvent, FairyTaskEvent;

    public void TaskRefreshes(int id, int keyLength, string key, uint value)
    {
        var values = Of(_DicTaskInformation, id);
        bool again = values.ContainsKey(key);
        values[key] = ((int)value).ToString(CultureInfo.InvariantCulture);
        if (again && key == "kaji" && value < 2) Signals.RaiseEach(CardLevelChange, id);
        Signals.RaiseEach(Event_TaskInformation, id, _DicTaskInformation);
    }

    public void Task0820(H0820_tagMissionDict record)
    {
        var values = Of(ReplaceDic, (int)record.MissionID);
        bool again = values.ContainsKey(record.DictKey);
        values[record.DictKey] = (int)record.DictValue;
        if (!again) return;
        if (record.DictKey == "around_allcount") Signals.RaiseEach(TaskCoinTaskEvent);
        else if (record.DictKey == "around_count_family") Signals.RaiseEach(FairyTaskEvent);
    }

    /// <summary>While kills and finds go on, the hero is left where he is.</summary>
    public void GetTaskGetOnNow(int id, string key)
    {
        if (id > 1 && (key == $"on_kill_{id}" || key == $"get_byid_{id}")) dateTimeA = Clocks.Device;
    }

    static Dictionary<string, T> Of<T>(Dictionary<int, Dictionary<string, T>> quests, int id) =>
        quests.TryGetValue(id, out var values) ? values : quests[id] = [];
}
