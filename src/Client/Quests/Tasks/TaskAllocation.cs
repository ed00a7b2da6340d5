using System.Text.RegularExpressions;

namespace Vexal.UI;

/// <summary>Fills the gaps of quest texts with what the server counts.</summary>
public partial class TaskAllocation : Singleton<TaskAllocation>
{
    [GeneratedRegex("{([a-zA-Z0-9_]+)}")] private static partial Regex Info_Pattern { get; }

    /// <summary>A quest that the server says nothing of keeps its gaps.</summary>
    public string GetTaskInfo(string text, int questId) => ModelCenter.Instance.GetModel<TaskModel>().ReplaceDic.TryGetValue(questId, out var values)
        ? Info_Pattern.Replace(text, gap => $"{values.GetValueOrDefault(gap.Groups[1].Value)}") : text;
}
