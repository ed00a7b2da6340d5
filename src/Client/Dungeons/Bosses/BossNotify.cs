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

/// <summary>Bosses that leave a stone behind until they come again.</summary>
public partial class BossInfoConfig : TableRow<BossInfoConfig>, IConfigPostProcess
{
    public int NPCID, MapID, RefreshLine, StoneNPCID;

    static readonly HashSet<int> stoneIds = [];

    public void OnConfigParseCompleted() { if (StoneNPCID != 0) stoneIds.Add(StoneNPCID); }
    public static bool IsStone(int npcId) => stoneIds.Contains(npcId);
}
