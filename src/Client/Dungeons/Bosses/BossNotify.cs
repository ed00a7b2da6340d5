using Vexal.UI;

/// <summary>
/// Warnings of boss skills. Most are shown one after another. One kind stays until the skill is over. <see cref="BossNotifyWin"/> shows them.
/// </summary>
public class BossNotify : Singleton<BossNotify>
{
    const int PermanentMode = 3;

    readonly Queue<int> bossNotifyQueue = [];

    /// <summary>Skill of the permanent warning; 0 if there is none.</summary>
    public int constDisplaySkill { get; internal set; }

    public static event Action<int>? releaseNotifyEvent;
    public static event Action? OnNotifyEvent;
    /// <summary>The skill, and whether its warning starts (true) or ends (false).</summary>
    public static event Action<int, bool>? OnNotifyStateEvent;

    public void Notify(int skillId)
    {
        if (bossSkillTipsConfig.Get(skillId) is not { } row) return;
        if (row.mode == PermanentMode) constDisplaySkill = skillId;
        else bossNotifyQueue.Enqueue(skillId);
        Signals.RaiseEach(OnNotifyEvent);
        if (!WindowCenter.Instance.IsOpen<BossNotifyWin>()) WindowCenter.Instance.Open<BossNotifyWin>();
    }

    /// <summary>Takes the next warning out of the queue; 0 if it is empty.</summary>
    public int Request() => bossNotifyQueue.TryDequeue(out int next) ? next : 0;

    /// <summary>The skill is over. Its permanent warning goes, whether it has been shown yet or not.</summary>
    public void Release(int skillId)
    {
        Signals.RaiseEach(releaseNotifyEvent, skillId);
        if (constDisplaySkill == skillId) constDisplaySkill = 0;
    }

    public void SetNofityStart(int skillId) => Signals.RaiseEach(OnNotifyStateEvent, skillId, true);
    public void SetNotifyComplete(int skillId) => Signals.RaiseEach(OnNotifyStateEvent, skillId, false);
}

/// <summary>Warning texts by boss skill.</summary>
public partial class bossSkillTipsConfig : TableRow<bossSkillTipsConfig>
{
    public int SkillID;
    public string Content;
    /// <c>time</c>: milliseconds for which the warning is shown. <c>type</c>: 3 ends the warning when the monsters that the boss has called are dead. <c>mode</c>: 1 banner, 2 portrait, 3 permanent line.
    public int time, type, mode;
    public string art;
    public string[] bossIcon;
}
