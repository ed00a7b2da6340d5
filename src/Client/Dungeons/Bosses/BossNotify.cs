using Vexal.UI;

/// <summary>
/// Warns of what a boss is about to do: one word after another, and one that stands until the danger is over. The window shows them.
/// </summary>
public class BossNotify : Singleton<BossNotify>
{
    const int Stands = 3;

    readonly Queue<int> bossNotifyQueue = [];

    /// <summary>The warning that stays; 0 for none.</summary>
    public int constDisplaySkill { get; internal set; }

    public static event Action<int>? releaseNotifyEvent;
    public static event Action? OnNotifyEvent;
    /// <summary>With the skill, when its warning begins and when it is over.</summary>
    public static event Action<int, bool>? OnNotifyStateEvent;

    public void Notify(int skillId)
    {
        if (bossSkillTipsConfig.Get(skillId) is not { } row) return;
        if (row.mode == Stands) constDisplaySkill = skillId;
        else bossNotifyQueue.Enqueue(skillId);
        Signals.RaiseEach(OnNotifyEvent);
        if (!WindowCenter.Instance.IsOpen<BossNotifyWin>()) WindowCenter.Instance.Open<BossNotifyWin>();
    }

    /// <summary>The next to be shown; 0 for none.</summary>
    public int Request() => bossNotifyQueue.TryDequeue(out int next) ? next : 0;

    /// <summary>The danger is over, whether its warning has been seen yet or not.</summary>
    public void Release(int skillId)
    {
        Signals.RaiseEach(releaseNotifyEvent, skillId);
        if (constDisplaySkill == skillId) constDisplaySkill = 0;
    }

    public void SetNofityStart(int skillId) => Signals.RaiseEach(OnNotifyStateEvent, skillId, true);
    public void SetNotifyComplete(int skillId) => Signals.RaiseEach(OnNotifyStateEvent, skillId, false);
}

/// <summary>The words for it, by skill.</summary>
public partial class bossSkillTipsConfig : TableRow<bossSkillTipsConfig>
{
    public int SkillID;
    public string Content;
    /// <summary>Milliseconds that it stays; 3 for what ends with the beasts that were called; banner, portrait or standing line.</summary>
    public int time, type, mode;
    public string art;
    public string[] bossIcon;
}
