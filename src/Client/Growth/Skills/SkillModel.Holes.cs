using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vexal.UI;

/// <summary>Unlock condition of a slot for passive skills. Only the first value that isn't 0 counts.</summary>
public struct PassSkillLimit
{
    public int hole, level, vipLv, MountLv, OpenSkillSlots;
}

// Unlock conditions of the slots for passive skills.
public partial class SkillModel
{
    /// <summary>Key of the hero's own values. The server sends them in the same record as quest values.</summary>
    const int HeroValuesKey = 1;

    readonly List<PassSkillLimit> passSkillLimits = [];
    /// <summary>Slot → links that help to unlock it. Link → its text.</summary>
    public Dictionary<int, int[]> passEquipGetWays { get; } = [];
    public Dictionary<int, string> passEquipGetWayTxts { get; } = [];
    /// <summary>Slot → quest that unlocks it.</summary>
    public Dictionary<int, int> taskHoleDict { get; set; } = [];
    public int minTaskHole { get; set; }
    public int maxTaskHole { get; set; }
    /// <summary>Bits of the unlock conditions that the hero's quests have met.</summary>
    public uint taskHoleCondition { get; set; }

    void ReadPassiveConditions()
    {
        if (FuncConfigConfig.Get("PassSkillEquipLimit") is { } limits)
        {
            foreach (var (hole, conditions) in ParseJson(limits.Numerical1)) AddLimit(Numbers.ReadOr<int>(hole), conditions as JsonObject);
            passEquipCnt = Numbers.ReadOr<int>(limits.Numerical2);
            taskHoleDict = ConfigParse.GetDic<int, int>(limits.Numerical4) ?? [];
        }
        if (FuncConfigConfig.Get("PassSkillEquipGetWay") is { } ways)
        {
            foreach (var (hole, list) in ParseJson(ways.Numerical1))
                passEquipGetWays[Numbers.ReadOr<int>(hole)] = [.. (list as JsonArray ?? []).Select(static way => (int)way!)];
            foreach (var (way, text) in ConfigParse.GetDic<int, string>(ways.Numerical2) ?? []) passEquipGetWayTxts[way] = text;
        }
        betterPassSkills.AddRange(ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get("SpecialPassSkills")?.Numerical1) ?? []);
    }

    static JsonObject ParseJson(string cell)
    {
        try { return JsonNode.Parse(cell) as JsonObject ?? []; }
        catch (JsonException error) { DebugEx.LogErrorFormat("SkillModel: {0}", error.Message); return []; }
    }

    void AddLimit(int hole, JsonObject? conditions)
    {
        int GetValue(string name) => conditions?[name] is { } value ? (int)value : 0;
        int quest = GetValue(TASKHOLEKEY);
        passSkillLimits.Add(new() { hole = hole, level = GetValue("level"), vipLv = GetValue("vipLv"), MountLv = GetValue("MountLv"),
            OpenSkillSlots = quest });
        if (minTaskHole == 0 && quest > 0) minTaskHole = quest;
        maxTaskHole = Math.Max(maxTaskHole, quest);
    }

    public bool TryGetPassSkillLimit(int hole, out PassSkillLimit limit)
    {
        int index = passSkillLimits.FindIndex(one => one.hole == hole);
        limit = index < 0 ? default : passSkillLimits[index];
        return index >= 0;
    }

    public bool IsPassSkillHoleOpen(int hole) => TryGetPassSkillLimit(hole, out var limit) && limit switch
    {
        { level: > 0 } => Hero.LV >= limit.level,
        { vipLv: > 0 } => Hero.VIPLv >= limit.vipLv,
        { MountLv: > 0 } => RolePromoteModel.Instance.GetMountTotallv() >= limit.MountLv,
        { OpenSkillSlots: > 0 } => IsTaskHoleUnlock(limit.OpenSkillSlots),
        _ => true,
    };

    public int PassOpenHoleCount() => Enumerable.Range(0, passEquipCnt).Count(IsPassSkillHoleOpen);

    static uint GetUnlockedBits(Dictionary<int, Dictionary<string, string>> dictionary) =>
        dictionary.GetValueOrDefault(HeroValuesKey)?.GetValueOrDefault(TASKHOLEKEY) is { } text ? Numbers.ReadOr<uint>(text) : 0;

    public bool IsTaskHoleUnlock(int condition) => (GetUnlockedBits(TaskModel.Instance._DicTaskInformation) >> condition & 1) == 1;

    /// <summary>Returns whether the player can pay to complete the quest that unlocks the slot.</summary>
    public bool IsImmediatelyUnlock(int hole) =>
        taskHoleDict.TryGetValue(hole, out int quest) && PlayerMainDate.Instance.TaskId_Skill.Contains(quest);

    /// <summary>Slot condition that a quest has met and that the player hasn't seen yet, or 0 for none. Saved on the device.</summary>
    public int UnlockPassHole
    {
        get => LocalSave.GetInt(HoleKey);
        set => LocalSave.SetInt(HoleKey, value);
    }

    static string HoleKey => $"{TASKHOLEKEY}_{Hero.PlayerID}";

    [PublicApi] public void SetTaskHoleRemind() => DayRemind.Instance.SetDayRemind(DayRemind.TASK_SKILL_HOLE, 1);

    void TaskInformationUpdate(int id, Dictionary<int, Dictionary<string, string>> information)
    {
        if (information.GetValueOrDefault(HeroValuesKey)?.ContainsKey(TASKHOLEKEY) != true) return;
        uint unlockedBits = GetUnlockedBits(information), newBits = unlockedBits & ~taskHoleCondition;
        if (playerLoginOk)
        {
            for (int condition = minTaskHole; condition <= maxTaskHole; condition++) if ((newBits >> condition & 1) == 1) UnlockPassHole = condition;
            Signals.RaiseEach(taskUnlockUpdate);
        }
        taskHoleCondition = unlockedBits;
    }
}
