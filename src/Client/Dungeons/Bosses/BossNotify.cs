/// <summary>Warns of what a boss is about to do.</summary>
public partial class BossNotify : Singleton<BossNotify>
{
    [StandIn("Dungeons/Bosses")] public void Notify(int skillId) { }
    [StandIn("Dungeons/Bosses")] public void Release(int skillId) { }
    /// <summary>With the skill, when its warning begins and when it is over.</summary>
    [StandIn("Dungeons/Bosses")] public static event Action<int, bool>? OnNotifyStateEvent { add { } remove { } }
}

/// <summary>The words for it, by skill.</summary>
public partial class bossSkillTipsConfig : TableRow<bossSkillTipsConfig>
{
    public int SkillID;
    public string Content;
    public int time, type, mode;
    public string art;
    public string[] bossIcon;
}
