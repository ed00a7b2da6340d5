using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>The sign over the heads of all NPCs with this id: 0 has a quest, 1 quest is running, 2 quest can be handed in, -1 none.</summary>
public record struct TsakLight(int NpcId, int StateLight);

// Texts and marked NPCs of each step of a quest. The table has them as JSON objects with one member for each step.
public partial class TaskModel
{
    [GeneratedRegex(@"\{(.+)\}")] private static partial Regex PlaceholderPattern { get; }
    /// <summary>Matches link targets, tags and progress counters, which are removed from the text.</summary>
    [GeneratedRegex(@"\|[^<]*|</?\w+>|:? *\{.*")] private static partial Regex MarkupPattern { get; }

    /// <summary>Raised for each changed sign, with the NPC id and the sign. The last value is always null.</summary>
    public static event Action<int, int, Dictionary<int, int>?>? Event_TaskResponse;

    static JObject? GetStep(string cell, int index) =>
        cell == "" ? null : JObject.Parse(cell).Properties().FirstOrDefault(step => int.Parse(step.Name) == index)?.Value as JObject;

    /// <summary>A quest with only one description uses it for all steps.</summary>
    public static string TaskDetails(string descList, int index)
    {
        if (descList == "") return "";
        var steps = JObject.Parse(descList);
        var name = steps.Count == 1 ? "0" : $"{index}";
        return (steps[name] ?? throw new KeyNotFoundException($"No description for step {name} in {descList}")).ToString().Replace("\"", "");
    }

    /// <summary>The reward for the hero's job. "-" means every job.</summary>
    public static string? RewardInformation(string rewardList, int index) => GetStep(rewardList, index)?.Properties()
        .FirstOrDefault(static one => one.Name == "-" || one.Name == $"J{PlayerDatas.Instance.baseData.Job}")?.Value.ToString();

    /// <summary>The text key of the step.</summary>
    public static string StrInforList(string infoList, int index) => GetStep(infoList, index)?.Properties().FirstOrDefault()?.Value.ToString() ?? "";

    public static List<TsakLight> StrSegmentation(string lightList, int index) =>
        [.. from one in GetStep(lightList, index)?.Properties()
        ?? [] where int.TryParse(one.Name, out _) select new TsakLight(int.Parse(one.Name), (int)one.Value)];

    /// <summary>Some quests lead to an NPC that the server chooses. "{visit_npc_id}" is the placeholder for its id.</summary>
    public List<TsakLight> CharactersReplace(string lightList, int index, int questId)
    {
        var lights = new List<TsakLight>();
        if (!ReplaceDic.TryGetValue(questId, out var values)) return lights;
        foreach (var one in GetStep(lightList, index)?.Properties() ?? [])
            if (values.TryGetValue(PlaceholderPattern.Match(one.Name).Groups[1].Value, out int npc)) lights.Add(new(npc, (int)one.Value));
        return lights;
    }

    void UpdateTexts(MissionDetailDates task)
    {
        if (PyTaskConfig.Get(task.ID) is not { } row) return;
        task.RewardList = RewardInformation(row.rewardList, task.descIndex);
        if (task.MissionState != Done || task.LightList.Count == 0)
        {
            bool isNpcChosen = ReplaceDic.GetValueOrDefault(task.ID) is { } values
                && (values.ContainsKey("visit_npc_id") || values.ContainsKey("kill_npc_id"));
            task.LightList = isNpcChosen ? CharactersReplace(row.lightList, task.descIndex, task.ID) : StrSegmentation(row.lightList, task.descIndex);
        }
        if (task.MissionState == Done) task.LightList = [.. task.LightList.Select(static one => one with { StateLight = -1 })];
        (task.Desclist, task.InforList) = (TaskDetails(row.descList, task.descIndex), StrInforList(row.infoList, task.descIndex));
    }

    /// <summary>Text of the task that a running quest has for the hero at this NPC, such as "Listen at the north gate".</summary>
    public string? GetTaskAt(int npcId) => allMissionDict.Values.Where(static task => task.MissionState == Running)
        .Select(static task => TASKINFOConfig.Get(task.InforList)?.show_writing)
        .FirstOrDefault(text => text?.Contains($"movenpc={npcId}<") == true) is { } text
        ? MarkupPattern.Replace(text, "") : null;

    /// <summary>
    /// The most important sign of all quests for this NPC, or -1 for none. Quests that wait for a higher level have no signs, because the NPC
    /// doesn't talk about them yet.
    /// </summary>
    public int StatusLightQuery(int npcId) =>
        allMissionDict.Values.Where(static task => !NewBieCenter.IsBlockedByLevel(task.ID)).SelectMany(static task => task.LightList)
            .Where(one => one.NpcId == npcId).Select(static one => one.StateLight).DefaultIfEmpty(-1).Max();
}
