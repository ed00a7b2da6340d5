using System.Text.RegularExpressions;

namespace Vexal.UI;

/// <summary>Fills the placeholders of quest texts with the server's values, and reads the progress of the quest rings.</summary>
public partial class TaskAllocation : Singleton<TaskAllocation>
{
    [GeneratedRegex("{([a-zA-Z0-9_]+)}")] private static partial Regex Info_Pattern { get; }

    /// <summary>Time at which the hero last set out for a quest.</summary>
    public DateTime TaskTime { get; set; } = Clocks.Now;

    static TaskModel Tasks => TaskModel.Instance;

    [GeneratedRegex(@"movenpc=(\d+)(?![^<]*flynpc)")] private static partial Regex WalkLink { get; }

    /// <summary>
    /// Adds a teleport to the first link of a quest text that walks to an NPC. The first event of such a link lets the hero walk. The second
    /// teleports him with the cloud boots, an item.
    /// </summary>
    public static string AddTeleportLink(string text) => WalkLink.Replace(text, "movenpc=$1|flynpc=$1", 1);

    /// <summary>If the server has sent no values for the quest, the text keeps its placeholders.</summary>
    public string GetTaskInfo(string text, int questId) => Tasks.ReplaceDic.TryGetValue(questId, out var values)
        ? Info_Pattern.Replace(text, match => $"{values.GetValueOrDefault(match.Groups[1].Value)}") : text;

    static int GetRingValue(string key) => Tasks.ReplaceDic.GetValueOrDefault(1)?.GetValueOrDefault(key) ?? 0;

    /// <summary>Bounties completed in the current ring.</summary>
    public int ForRingNumber() => GetRingValue("around_count");
    /// <summary>Bounties completed today.</summary>
    public int ForRingAllNumber() => GetRingValue("around_allcount");
    /// <summary>Guild quests completed in the current round.</summary>
    public int FairyAuNumber() => GetRingValue("around_count_family");
    /// <summary>Guild quests completed today.</summary>
    public int FairyAuAllNumber() => GetRingValue("around_allcount_family");

    /// <summary>Some quests unlock a skill. The player can pay to complete them at once.</summary>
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
            if (Tasks.TryPayToComplete(questId) && !WindowCenter.Instance.IsOpen("SkillWin"))
                WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.SkillFunc2Type2);
        });
    }

    internal static void SuggestRecharge()
    {
        if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("GoldErr");
        else WindowCenter.Instance.Open("RechargeTipWin");
    }
}
