using Newtonsoft.Json.Linq;

namespace Vexal.UI;

// Types of quests, and the rules for each.
public partial class TaskModel
{
    [PublicApi] public enum TaskTypenum
    {
        MainlineTaskType, MainlineTaskTyp2, SideQuestsType2, SideQuestsType3, SideQuestsType4, SideQuestsType5,
        BountyMissionsType6, BountyMissionsType7, BountyMissionsType8, FairyAuMissionType11 = 11, FairyAuMissionType12,
        SpecialTaskType13, SpecialTaskType14, AchievementTask, SpecialTaskType16, SideQuestsType17, SideQuestsType18, SideQuestsType19,
        SideQuestsType20, SideQuestsType21,
    }

    /// <summary>What blocks a quest: nothing (Normal), the level of a treasure, or the hero's level. Completed quests only need a click.</summary>
    public enum TaskStatus { None = -5, Normal = 0, TreasureCardLevel, CardLevel, Completed }

    /// <summary>Ids of the quests that start a ring of bounties and a round of guild quests.</summary>
    public const int BOUNTYTASK = 2009, FAIRYAUTASK = 3009;

    public readonly Dictionary<int, MissionDetailDates> MainTaskDic = [], SideQuestsDic = [], BountyDic = [], FairyAuDic = [], SpecialTask = [];
    /// <summary>Side quests that are only offered don't count.</summary>
    public bool HasSideQuests => SideQuestsDic.Values.Any(static one => one.MissionState != 0);

    /// <summary>The state of a main quest has changed. Passes its id and state.</summary>
    public static event Action<int, int>? Event_MainlineTask;
    public static event Action<int>? SideQuestChangeEvent;
    public static event Action? Event_nBounty, Event_FairyAuTask;

    public int FairyAuTaskCount_Day { get; private set; }
    public int FairyAuTaskCount_Round { get; private set; }
    /// <summary>The quest that is handed in by entering a client-side dungeon, or 0 for none.</summary>
    public int clientGuardDugeonTask { get; private set; }
    /// <summary>Up to this level the hero continues the main quest by himself, after this many idle seconds.</summary>
    public int TaskAutoLv { get; private set; }
    public int TaskAutoTime { get; private set; }
    float mainTaskAutoWaitTime;
    readonly List<int> allowAutoTaskMapIds = [];
    int[][] priorityTaskChains = [];

    void ReadRules()
    {
        static string Cell(string key, int column) => (FuncConfigConfig.Has(key) ? GeneralDefine.GetInputString(key, column) : null) ?? "";
        static int ReadInt(string key, int column) => Numbers.ReadOr<int>(Cell(key, column));

        TaskAutoLv = ReadInt("TaskAuto", 1);
        TaskAutoTime = ReadInt("TaskAuto", 2);
        mainTaskAutoWaitTime = ReadInt("TaskAuto", 3) * 0.001f;
        allowAutoTaskMapIds.AddRange(ConfigParse.GetMultipleStr<int>(Cell("TaskAuto", 4)) ?? []);
        FairyAuTaskCount_Day = ReadGuildQuestCount(Cell("RunTaskCnt", 1));
        FairyAuTaskCount_Round = ReadGuildQuestCount(Cell("RunTaskCnt", 2));
        clientGuardDugeonTask = ReadInt("ClientGuardDungeon", 5);
        priorityTaskChains = Cell("AutoSelectTaskChain", 1) is not "" and var chains ? JArray.Parse(chains).ToObject<int[][]>() ?? [] : [];

        // For example "7_20|12_10": 20 bounties (quest type 7) and 10 guild quests (type 12). Returns the number of guild quests.
        static int ReadGuildQuestCount(string text) =>
            ConfigParse.GetMultipleStr(text) is [_, var guild, ..] && guild.Split('_') is [_, var count, ..] ? Numbers.ReadOr<int>(count) : 0;
    }

    public static bool IsMainTaskType(int type) => type is 0 or 1;
    public bool PriorityTaskChainContains(int id) =>
        Array.Exists(priorityTaskChains, chain => chain is [var first, var last, ..] && first <= id && id <= last);
    public int GetLatestMainTaskId() => MainTaskDic.Keys.DefaultIfEmpty().Max();

    public TaskStatus GetTaskStatus(int id) =>
        Numbers.ReadOr(_DicTaskInformation.GetValueOrDefault(id)?.GetValueOrDefault("kaji") ?? "", -5) is >= 0 and <= 3 and var status
            ? (TaskStatus)status : TaskStatus.None;

    /// <summary>Says at which level the quest goes on, if the hero's level is too low for it.</summary>
    internal string? GetRequiredLevelText(int id) => GetTaskStatus(id) == TaskStatus.CardLevel && PyTaskConfig.Get(id) is { lv: var level }
        ? Language.Get("Quests_FromLevel", level) : null;

    /// <summary>Some quests have a state of their own, which decides what the NPC says.</summary>
    public bool TryGetCustomTaskState(int id, out int state)
    {
        state = 0;
        return ReplaceDic.TryGetValue(id, out var values) && values.TryGetValue("state", out state);
    }

    /// <summary>False for objects that the main quest will need later. They can only be gathered while the quest asks for them.</summary>
    public bool IsGather(int npcId) =>
        TaskListConfig.Get(currentMission) is not { } row || !row.CollectNPC.Contains(npcId) || row.CollectNPC is not [0]
            && GetTaskStatus(currentMission) == TaskStatus.Normal;

    public bool IsDungeon() =>
        ClientDungeonStageUtility.isClientDungeon || MapConfig.Get((int)PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 };

    void TaskClassification(int id, int state)
    {
        if (!TryGetTaskData(id, out var task)) return;
        switch (task.Type)
        {
            case 0 or 1:
                if (id == 1) return;
                MainTaskDic[id] = task;
                Signals.RaiseEach(Event_MainlineTask, id, state);
                break;
            case 2 or 3 or 4 or 5 or (>= 17 and <= 21):
                SideQuestsDic[id] = task;
                Signals.RaiseEach(SideQuestChangeEvent, id);
                break;
            case 6 or 7 or 8:
                BountyDic[id] = task;
                Signals.RaiseEach(Event_nBounty);
                break;
            case 11 or 12:
                FairyAuDic[id] = task;
                if (state != Done) Signals.RaiseEach(Event_FairyAuTask);
                break;
            case 13 or 14 or 16:
                SpecialTask[id] = task;
                // The windows of the rings also show the quest that offers a new one, for example at midnight.
                if (task.Type == QuestKinds.BountyOffer) Signals.RaiseEach(Event_nBounty);
                else if (task.Type == QuestKinds.GuildQuestOffer) Signals.RaiseEach(Event_FairyAuTask);
                break;
        }
    }
}
