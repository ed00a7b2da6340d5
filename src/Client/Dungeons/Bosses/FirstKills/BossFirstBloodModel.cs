namespace Vexal.UI;

/// <summary>
/// First kills of each boss on this server. Then every player can open a red packet. Each hero also gets a reward for his own first kill.
/// </summary>
public class BossFirstBloodModel() : EventTabModel(BossFirstBloodModel.FuncOrder, MainRedDot.REDPOINT_OPENRANK)
{
    public const int FuncOrder = 100;
    const int Redpoint_BossKillRank = 25900, FirstPoint = 2590000, FirstRedPackPoint = 25900000, RedPackStep = 10;
    const byte FirstKillRecordType = 31;

    /// <summary>
    /// Decimal digits of the state number that the server sends: the units for the hero's own kill, the tens for the red packet, the
    /// hundreds for the personal reward.
    /// </summary>
    const int RedPack = 10, Personal = 100;

    public readonly record struct FirstKillTimeInfo(string name, string time);

    readonly Dictionary<int, int> FirstKillStateInfo = [];
    readonly Dictionary<int, FirstKillTimeInfo> firstKillTimeInfo = [];
    readonly Dictionary<int, Redpoint> m_Redpoints = [], m_RedPackRedpoints = [];

    /// <summary>The bosses, in the order of the window.</summary>
    public List<int> npcIDConfig { get; private set; } = [];
    /// <summary>The selected boss, as list index and as NPC id.</summary>
    public int selectIndex { get; set; }
    public int selectNPCID { get; set; }

    /// <summary>Raised with the boss's NPC id: the hero's own state has changed, or the first killer has become known.</summary>
    public event Action<int>? UpdatePersonnalKillEvent, OnFirstKillInfo;

    public override bool IsOpen => ImpactRankModel.Instance.IsOpen;
    /// <summary>The first tab opens by default, so this one needs no priority.</summary>
    public override bool priorityOpen => false;

    public override void Init()
    {
        base.Init();
        InitNpcInfo();
        DTCA003_tagUniversalGameRecInfo.onGetUniversalGameInfo += OnGetUniversalGameInfo;
    }

    void InitNpcInfo()
    {
        var rows = BOSSFirstKillConfig.GetValues().OrderBy(static row => row.Sort).ToArray();
        npcIDConfig = [.. rows.Select(static row => row.NPCID)];
        foreach (var row in rows)
        {
            m_Redpoints[row.NPCID] = new(Redpoint_BossKillRank, FirstPoint + row.Sort);
            m_RedPackRedpoints[row.NPCID] = new(FirstPoint + row.Sort, GetNPCRedPackPointID(row.NPCID));
        }
    }

    public override void OnBeforePlayerDataInitialize()
    {
        FirstKillStateInfo.Clear();
        firstKillTimeInfo.Clear();
    }

    public override void OnPlayerLoginOk() => SendGameRec();

    public void SendGameRec() => GameNetSystem.Instance.SendInfo(new CA001_tagViewUniversalGameRec { ViewType = FirstKillRecordType });

    public void BossFirstKillStateInfo(HAB01_tagMCBossFirstKillStateInfo record)
    {
        foreach (var killState in record.FirstKillStateList ?? [])
        {
            FirstKillStateInfo[(int)killState.NPCID] = (int)killState.FKState;
            Signals.RaiseEach(UpdatePersonnalKillEvent, (int)killState.NPCID);
        }
        UpdateRedpoint();
    }

    void OnGetUniversalGameInfo(HA003_tagUniversalGameRecInfo record)
    {
        if (record.Type != FirstKillRecordType) return;
        foreach (var rec in record.UniversalGameRec ?? [])
        {
            firstKillTimeInfo[(int)rec.Value1] = new(rec.StrValue3 ?? "", rec.StrValue2 ?? "");
            Signals.RaiseEach(OnFirstKillInfo, (int)rec.Value1);
        }
        UpdateRedpoint();
    }

    /// <summary>Reward for the hero's own first kill. 0: not killed yet, 1: can be collected, 2: collected.</summary>
    public int GetPersonalKillAwardState(int npcID)
    {
        int state = FirstKillStateInfo.GetValueOrDefault(npcID);
        if (state % RedPack <= 0 || state >= Personal * 2) return 0;
        return state < Personal ? 1 : 2;
    }

    /// <summary>The red packet for all players. 0: nobody has killed the boss yet, 1: can be opened, 2: opened.</summary>
    public int GetBossKillAwardState(int npcID) =>
        !IsAlreadyFirstKill(npcID) ? 0 : FirstKillStateInfo.GetValueOrDefault(npcID) / RedPack % RedPack == 0 ? 1 : 2;

    public bool IsAlreadyFirstKill(int npcID) => firstKillTimeInfo.TryGetValue(npcID, out var first) && first.name != "";
    public FirstKillTimeInfo GetFirstKill(int npcID) => firstKillTimeInfo.GetValueOrDefault(npcID);

    public int GetNPCPointID(int npcID) => FirstPoint + (BOSSFirstKillConfig.Get(npcID)?.Sort ?? 0);
    public int GetNPCRedPackPointID(int npcID) => FirstRedPackPoint + (BOSSFirstKillConfig.Get(npcID)?.Sort ?? 0) * RedPackStep;

    /// <summary>A boss's red dot depends on that of its red packet, so the packets are updated first.</summary>
    public override void UpdateRedpoint()
    {
        foreach (int npc in npcIDConfig) m_RedPackRedpoints[npc].IsOn = GetBossKillAwardState(npc) == 1;
        foreach (int npc in npcIDConfig) m_Redpoints[npc].IsOn = GetBossKillAwardState(npc) == 1 || GetPersonalKillAwardState(npc) == 1;
    }

    /// <summary>
    /// The first boss with a reward to collect. If there is none, the first whose personal reward is open, otherwise the first of all.
    /// </summary>
    public (int index, int npcID) GetFirstNPCRedPoint()
    {
        int index = npcIDConfig.FindIndex(npc => m_Redpoints[npc].state != RedPointState.None);
        if (index < 0) index = npcIDConfig.FindIndex(npc => GetPersonalKillAwardState(npc) != 2);
        return index < 0 ? (0, npcIDConfig.FirstOrDefault()) : (index, npcIDConfig[index]);
    }
}
