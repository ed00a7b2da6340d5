using Vexal.UI;

// Titles of quests: type, name, and for repeated quests their number in the series. The constants are quest types.
public partial class FlyingShoesTask
{
    const int TrialQuest = 15, Demon = 3, Bounty = QuestKinds.Bounty, GuildQuest = QuestKinds.GuildQuest;

    static readonly Dictionary<int, string> titleKeysByType = [];
    static Dictionary<int, int> ringLengths = [];

    static int[] ReadQuestIds(string key) => ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get(key)?.Numerical1) ?? [];

    static string GetTitleColour(MissionDetailDates task) =>
        ReadQuestIds("FBTaskColor").Contains(task.ID) ? "#ec4bf6" : task.MissionState == CanBeHandedIn ? "#109d06" : "#feed28";

    /// <summary>Reads the settings at the first call.</summary>
    static void TypeAssignment()
    {
        if (titleKeysByType.Count > 0) return;
        (titleKeysByType[TrialQuest], titleKeysByType[Demon]) = ("Z1800", "Demon_Text");
        foreach (var settingName in (string[])["MainlineTaskType", "SideQuestsType", "BountyMissionsType", "FairyAuMissionType"])
            foreach (var (type, key) in ReadQuestIds(settingName)
                .Zip(ConfigParse.GetMultipleStr(FuncConfigConfig.Get(settingName)?.Numerical2) ?? [])) titleKeysByType.TryAdd(type, key);
        ringLengths = ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("RunTaskCnt")?.Numerical2 ?? "") ?? [];
    }

    /// <summary>
    /// Returns for example "[Main] The Silent Bell" and "". Quests of a series also have their number: "[Bounty] Nine Wolves" and "3/10".
    /// </summary>
    static (string Title, string Ring) TaskTitle(MissionDetailDates task)
    {
        TypeAssignment();
        if (TASKINFOConfig.Get(task.Name) is not { show_writing: var name })
        {
            DebugEx.LogError("任务表格PyTaskInfo配置缺失");
            return ("", "");
        }
        if (!titleKeysByType.TryGetValue(task.Type, out var key)) return (name, "");
        var title = Language.Get(key, name);
        int ring = task.Type switch { Bounty => TaskAllocation.Instance.ForRingNumber() + 1, GuildQuest =>
            TaskAllocation.Instance.FairyAuNumber() + 1, _ => 0 };
        return (title, ring > 0 && ring <= ringLengths.GetValueOrDefault(task.Type) ? $"{ring}/{ringLengths[task.Type]}" : "");
    }
}
