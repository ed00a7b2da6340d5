namespace Vexal.UI;

/// <summary>The elder god area: its bosses and elite monsters, and how much killing each raises the anger of the elder gods.</summary>
public class ElderGodAreaModel : BossListModel
{
    public const int ELDERGODAREA_MAPID = MapIds.ElderGods;
    const int Boss = 2;

    public class ElderGodBossData(int id) { public int id { get; } = id; }

    readonly Dictionary<int, ElderGodBossData> elderGodBosses = [];
    readonly Dictionary<int, int> npcAngers = [];
    readonly List<int> sortedBossIds = [], sortedElites = [];

    public override void Init() => ParseConfig();

    public void ParseConfig()
    {
        var rows = ElderGodAreaConfig.GetValues();
        foreach (var row in rows) npcAngers[row.NPCID] = row.MonsterAnger;
        foreach (var row in rows.Where(static row => row.MonsterType == Boss)) elderGodBosses[row.NPCID] = new(row.NPCID);
        sortedElites.AddRange(rows.Where(static row => row.MonsterType != Boss).Select(static row => row.NPCID).OrderBy(GetNpcLevel));
        sortedBossIds.AddRange(elderGodBosses.Keys);
        sortedBossIds.Sort(FindPreciousModel.BossCompare);
    }

    static int GetNpcLevel(int npc) => NPCConfig.Get(npc)?.NPCLV ?? 0;

    public bool IsElderGodAreaNPC(int npcId) => npcAngers.ContainsKey(npcId);
    public int GetElderGodAreaNPCAnger(int npcId) => npcAngers.GetValueOrDefault(npcId);
    public List<int> GetElderGodBosses() => [.. sortedBossIds];

    /// <summary>For the window's list: one entry that represents all elite monsters, then the bosses.</summary>
    public List<int> GetElderGodNpces() => [.. sortedElites.Take(1), .. FindPreciousModel.SelectForList(sortedBossIds, Bosses.IsBossUnlock)];
    public int GetRecommendNpc() => Bosses.ChooseRecommended(sortedBossIds);

    /// <summary>The elite monster whose level is nearest to the hero's.</summary>
    public int GetRecommendEliteNpc() => sortedElites.MinBy(static npc => Math.Abs(GetNpcLevel(npc) - PlayerDatas.Instance.baseData.LV));
}
