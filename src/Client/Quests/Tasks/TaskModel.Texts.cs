using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>A sign over the heads of everybody of that kind: 0 he has a quest, 1 he waits, 2 he takes it back; -1 for none.</summary>
public record struct TsakLight(int NpcId, int StateLight);

// What a quest says and whom it marks, step by step: the table has it as JSON objects whose members are the steps.
public partial class TaskModel
{
    [GeneratedRegex(@"\{(.+)\}")] private static partial Regex Chosen { get; }
    /// <summary>Where a link leads, the marks around it, and how much is done already.</summary>
    [GeneratedRegex(@"\|[^<]*|</?\w+>|:? *\{.*")] private static partial Regex BesideDeed { get; }

    /// <summary>Once for each sign of a quest that changed: the kind of person and the sign. The last value is always none.</summary>
    public static event Action<int, int, Dictionary<int, int>?>? Event_TaskResponse;

    static JObject? Step(string cell, int index) =>
        cell == "" ? null : JObject.Parse(cell).Properties().FirstOrDefault(step => int.Parse(step.Name) == index)?.Value as JObject;

    /// <summary>A quest with a single description keeps it through all steps.</summary>
    public static string TaskDetails(string descList, int index)
    {
        if (descList == "") return "";
        var steps = JObject.Parse(descList);
        var name = steps.Count == 1 ? "0" : $"{index}";
        return (steps[name] ?? throw new KeyNotFoundException($"No description for step {name} in {descList}")).ToString().Replace("\"", "");
    }

    /// <summary>What the hero's job gets; "-" stands for every job.</summary>
    public static string? RewardInformation(string rewardList, int index) => Step(rewardList, index)?.Properties()
        .FirstOrDefault(static one => one.Name == "-" || one.Name == $"J{PlayerDatas.Instance.baseData.Job}")?.Value.ToString();

    /// <summary>The key of the step's text.</summary>
    public static string StrInforList(string infoList, int index) => Step(infoList, index)?.Properties().FirstOrDefault()?.Value.ToString() ?? "";

    public static List<TsakLight> StrSegmentation(string lightList, int index) =>
        [.. from one in Step(lightList, index)?.Properties() ?? [] where int.TryParse(one.Name, out _) select new TsakLight(int.Parse(one.Name), (int)one.Value)];

    /// <summary>Some quests send the hero to whom the server chose: "{visit_npc_id}" stands for him.</summary>
    public List<TsakLight> CharactersReplace(string lightList, int index, int questId)
    {
        var lights = new List<TsakLight>();
        if (!ReplaceDic.TryGetValue(questId, out var values)) return lights;
        foreach (var one in Step(lightList, index)?.Properties() ?? [])
            if (values.TryGetValue(Chosen.Match(one.Name).Groups[1].Value, out int npc)) lights.Add(new(npc, (int)one.Value));
        return lights;
    }

    void Describe(MissionDetailDates task)
    {
        if (PyTaskConfig.Get(task.ID) is not { } row) return;
        task.RewardList = RewardInformation(row.rewardList, task.descIndex);
        if (task.MissionState != Done || task.LightList.Count == 0)
        {
            bool chosen = ReplaceDic.GetValueOrDefault(task.ID) is { } values && (values.ContainsKey("visit_npc_id") || values.ContainsKey("kill_npc_id"));
            task.LightList = chosen ? CharactersReplace(row.lightList, task.descIndex, task.ID) : StrSegmentation(row.lightList, task.descIndex);
        }
        if (task.MissionState == Done) task.LightList = [.. task.LightList.Select(static one => one with { StateLight = -1 })];
        (task.Desclist, task.InforList) = (TaskDetails(row.descList, task.descIndex), StrInforList(row.infoList, task.descIndex));
    }

    /// <summary>What a quest has him do there: "Listen at the north gate".</summary>
    public string? DeedAt(int npcId) => allMissionDict.Values.Where(static task => task.MissionState == Runs)
        .Select(static task => TASKINFOConfig.Get(task.InforList)?.show_writing).FirstOrDefault(text => text?.Contains($"movenpc={npcId}<") == true) is { } told
        ? BesideDeed.Replace(told, "") : null;

    /// <summary>The most important sign that any quest gives him; -1 for none.</summary>
    public int StatusLightQuery(int npcId) =>
        allMissionDict.Values.SelectMany(static task => task.LightList).Where(one => one.NpcId == npcId).Select(static one => one.StateLight).DefaultIfEmpty(-1).Max();
}
