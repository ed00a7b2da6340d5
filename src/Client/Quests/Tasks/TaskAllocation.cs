using System.Text.RegularExpressions;

namespace Vexal.UI;

/// <summary>Fills the gaps of quest texts with what the server counts, and knows how far the rings are.</summary>
public partial class TaskAllocation : Singleton<TaskAllocation>
{
    [GeneratedRegex("{([a-zA-Z0-9_]+)}")] private static partial Regex Info_Pattern { get; }

    /// <summary>The hero's last trip for a quest.</summary>
    public DateTime TaskTime { get; set; } = Clocks.Device;

    static TaskModel Tasks => TaskModel.Instance;

    [GeneratedRegex(@"movenpc=(\d+)(?![^<]*flynpc)")] private static partial Regex Way { get; }

    /// <summary>Whoever can be walked to in a quest can be flown to as well: the second event of the link is for the boots.</summary>
    public static string WithBoots(string text) => Way.Replace(text, "movenpc=$1|flynpc=$1", 1);

    /// <summary>A quest that the server says nothing of keeps its gaps.</summary>
    public string GetTaskInfo(string text, int questId) => Tasks.ReplaceDic.TryGetValue(questId, out var values)
        ? Info_Pattern.Replace(text, gap => $"{values.GetValueOrDefault(gap.Groups[1].Value)}") : text;

    static int Of(string key) => Tasks.ReplaceDic.GetValueOrDefault(1)?.GetValueOrDefault(key) ?? 0;

    /// <summary>Bounties done in this ring and today; the same for the rounds of the guild.</summary>
    public int ForRingNumber() => Of("around_count");
    public int ForRingAllNumber() => Of("around_allcount");
    public int FairyAuNumber() => Of("around_count_family");
    public int FairyAuAllNumber() => Of("around_allcount_family");

    /// <summary>Whoever does not want to earn a skill can pay for it.</summary>
    public void SkillTask(int questId)
    {
        const int diamonds = 1;
        var main = PlayerMainDate.Instance;
        int index = main.TaskId_Skill.IndexOf(questId);
        if (index < 0) return;
        int price = main.NeedFairyJade.ElementAtOrDefault(index);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("PassiveSkillTask3", price), ok =>
        {
            if (!ok) return;
            if (UIHelper.GetMoneyCnt(diamonds) < (ulong)price) { SuggestRecharge(); return; }
            Tasks.CompletionOfTask(questId);
            if (!WindowCenter.Instance.IsOpen("SkillWin")) WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.SkillFunc2Type2);
        });
    }

    internal static void SuggestRecharge()
    {
        if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("GoldErr");
        else WindowCenter.Instance.Open("RechargeTipWin");
    }
}
