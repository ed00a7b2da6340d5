using System.Globalization;

namespace Vexal.UI;

// The server's values for each quest. They fill the placeholders of its texts and control the client.
public partial class TaskModel
{
    const string ShowChosenNpcKey = "Show_{visit_npc_id}";

    /// <summary>Quest → key → value, as text.</summary>
    public readonly Dictionary<int, Dictionary<string, string>> _DicTaskInformation = [];
    /// <summary>Quest → key → value, as numbers for the placeholders in texts. Quest 1 is not a real quest: its values count the rings.</summary>
    public readonly Dictionary<int, Dictionary<string, int>> ReplaceDic = [];
    /// <summary>NPC id → 0 if quests hide the NPC, 1 if they show it.</summary>
    public readonly Dictionary<int, int> NPCShowDic = [];

    /// <summary>Quest → visibility of its NPC, until the server has also sent the id of the NPC. The two values arrive in any order.</summary>
    readonly Dictionary<int, int> m_ShowNpcCache = [];
    /// <summary>Id of an NPC that a quest has named and whose visibility is not known yet. 0 for none.</summary>
    int CacheNpcID;

    /// <summary>Time of the hero's last kill or gathering for a quest.</summary>
    public DateTime dateTimeA { get; private set; }

    public static event Action<int, Dictionary<int, Dictionary<string, string>>>? Event_TaskInformation;
    /// <summary>CardLevelChange: the level that blocks a quest has changed. MainCardLevelChange: the same for main quests.</summary>
    public static event Action<int>? CardLevelChange, MainCardLevelChange;
    public static event Action? TaskCoinTaskEvent, FairyTaskEvent;

    public void TaskRefreshes(int id, int keyLength, string key, uint value)
    {
        bool hadValues = _DicTaskInformation.TryGetValue(id, out var values);
        if (!hadValues) values = _DicTaskInformation[id] = [];
        bool isUpdate = values!.ContainsKey(key);
        values[key] = ((int)value).ToString(CultureInfo.InvariantCulture);
        if (key == "kaji")
        {
            if (isUpdate && value < 2) Signals.RaiseEach(CardLevelChange, id);
            if (MainTaskDic.ContainsKey(id) && (isUpdate ? value < 2 : !hadValues && value == 0))
            {
                if (IsGetOnBool && !HasPlayerChosenOther(id)) GetNowTaskID = id;
                Signals.RaiseEach(MainCardLevelChange, id);
            }
        }
        Signals.RaiseEach(Event_TaskInformation, id, _DicTaskInformation);
    }

    public void Task0820(H0820_tagMissionDict record) => StoreValue((int)record.MissionID, record.DictKey, (int)record.DictValue);

    void StoreValue(int id, string key, int value)
    {
        StorageNPCDic(id, key, value);
        if (!ReplaceDic.TryGetValue(id, out var values)) values = ReplaceDic[id] = [];
        bool isUpdate = !values.TryAdd(key, value);
        values[key] = value;
        if (isUpdate && key == "around_allcount") Signals.RaiseEach(TaskCoinTaskEvent);
        else if (isUpdate && key == "around_count_family") Signals.RaiseEach(FairyTaskEvent);
    }

    void StorageNPCDic(int id, string key, int value)
    {
        if (key == ShowChosenNpcKey)
        {
            m_ShowNpcCache[id] = value;
            if (CacheNpcID != 0) StoreVisibility(CacheNpcID);
        }
        else if (key == "visit_npc_id")
        {
            CacheNpcID = value;
            if (m_ShowNpcCache.ContainsKey(id)) StoreVisibility(value);
        }
        else if (key.Split('_') is ["Show", var name, ..] && Numbers.TryRead(name, out int npc))
        {
            NPCShowDic[npc] = value;
            ShowNpc(npc);
        }

        void StoreVisibility(int npc)
        {
            m_ShowNpcCache.Remove(id, out int visibility);
            CacheNpcID = 0;
            StoreValue(id, $"Show_{npc}", visibility);
        }
    }

    /// <summary>Shows or hides an NPC as the quest last demanded.</summary>
    void IsShowNpC(int id)
    {
        foreach (var key in ReplaceDic.GetValueOrDefault(id)?.Keys ?? Enumerable.Empty<string>())
        {
            if (key == ShowChosenNpcKey || key.Split('_') is not ["Show", var name, ..] || !Numbers.TryRead(name, out int npc)) continue;
            ShowNpc(npc);
            return;
        }
    }

    void ShowNpc(int npc) { if (npc > 0 && NPCShowDic.GetValueOrDefault(npc, -1) is 0 or 1) GA_NpcFunc.SetNpcFuncVisible(npc, NPCShowDic[npc] == 1, 0, null, 0); }

    /// <summary>Remembers the time of the last kill or gathering. While these continue, the hero isn't sent elsewhere.</summary>
    public void GetTaskGetOnNow(int id, string key)
    {
        if (id > 1 && (key == $"on_kill_{id}" || key == $"get_byid_{id}")) dateTimeA = Clocks.Now;
    }
}
