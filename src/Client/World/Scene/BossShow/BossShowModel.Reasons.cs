using Vexal.UI;

// What starts an entrance, and which of them the player has seen.
public partial class BossShowModel
{
    const string BOSS_SHOW_KEY = "BossShow";
    /// <summary>Places seen for the first time are kept with the guides; theirs begin here, 31 to a word.</summary>
    const int FirstState = 186, Word = 31;

    readonly List<uint> m_DungeonStates = [];

    /// <summary>The server wants it to be seen, and waits for its end. Whoever reads in a great window is not torn away from it.</summary>
    public void StartBossShow(int npcId)
    {
        if (Has(npcId, ByServer) && !Reads) Start(Map, npcId, forServer: true); else TellEnd(npcId);
    }

    /// <summary>A boss has come into view.</summary>
    public void OnNpcAppear(int npcId)
    {
        if (Has(npcId, ByAppearance) && !Reads && !Fights) Start(Map, npcId);
    }

    /// <summary>Out in the country one beast does not take the eyes off another; a dungeon knows when its own come.</summary>
    static bool Fights => MapConfig.Get(Map) is { MapFBType: 0 }
        && Data.hero?.SelectTarget is GActorFight { ActorInfo: { serverDie: false } rival } && rival.RealHp < rival.RealMaxHp;

    static bool Reads => WindowCenter.Instance.ExistAnyFullScreenOrMaskWin();
    static bool Has(int npcId, int kind) => !BossShowing && ActorShowConfig.GetActorShowModel(Map, npcId, out var row) && row.type == kind;

    /// <summary>The first of a map for exactly that line.</summary>
    public void StartBossShow(int mapId, int lineId)
    {
        if (!BossShowing && ActorShowConfig.GetValues().Find(row => row.MapID == mapId && row.line == lineId) is { } found) Start(Map, found.NpcID);
    }

    /// <summary>Some belong to a step of a quest.</summary>
    public void ReceivePackage(H0827_tagMissionDesc mission)
    {
        var step = new Int3((int)mission.MissionID, mission.MissionState, mission.DiscriptionIndex);
        if (step == taskInfo) return;
        taskInfo = step;
        if (!DTC0403_tagPlayerLoginLoadOK.finishedLogin || ActorShowConfig.GetValues().Find(row => row.BindMissionID == step) is not { } bound) return;
        Start(bound.MapID, bound.NpcID);
        Data.hero?.StopAll();
    }

    /// <summary>A dungeon may open with one; the same map again does not.</summary>
    void OnStageLoadFinish()
    {
        int before = cacheMapId;
        cacheMapId = StageLoad.Instance.currentStage is DungeonStage ? Map : 0;
        if (cacheMapId == 0 || before == cacheMapId || before == 0) return;
        foreach (var row in ActorShowConfig.GetValues())
        {
            if (row.MapID != Map) continue;
            if (row.type == ByScene) { StartSceneShow(row); return; }
            if (row.type != ByDungeon || row.line != AllLines && row.line != reqDungeonLineId) continue;
            Start(Map, row.NpcID);
            return;
        }
    }

    /// <summary>Once for each hero; friends who came together are not made to wait for it.</summary>
    void StartSceneShow(ActorShowConfig row)
    {
        if (GetState(row.NpcID)) return;
        SetState(row.NpcID, true);
        int together = TeamModel.Instance.myTeam.GetOnlineMemberCount();
        if (Times(row.MapID) is { FBType: not Free } && together >= 2) SendGuideComplete(row.NpcID, 1);
        else Start(Map, row.NpcID);
    }

    static void SendGuideComplete(int index, int state) =>
        GameNetSystem.Instance.SendInfo(new CA222_tagCMSetGuideOK { GuideIndex = (byte)index, IsOK = (byte)state });

    /// <summary>The words of the guides; the last of them are ours.</summary>
    public void UpdateState(uint[]? words)
    {
        for (int i = FirstState / Word; i < (words?.Length ?? 0); i++)
        {
            int at = i - FirstState / Word;
            if (at < m_DungeonStates.Count) m_DungeonStates[at] = words![i]; else m_DungeonStates.Add(words![i]);
        }
    }

    public bool GetState(int index) =>
        index >= FirstState && index / Word - FirstState / Word is var at && at < m_DungeonStates.Count && (m_DungeonStates[at] >> index % Word & 1) != 0;

    public void SetState(int index, bool flag)
    {
        if (index < FirstState) return;
        int at = index / Word - FirstState / Word;
        while (m_DungeonStates.Count <= at) m_DungeonStates.Add(0);
        uint bit = 1u << index % Word;
        m_DungeonStates[at] = flag ? m_DungeonStates[at] | bit : m_DungeonStates[at] & ~bit;
    }

    /// <summary>Rows without a step are new every time.</summary>
    static bool HasSeen(ActorShowConfig row)
    {
        if (row.step == 0) return false;
        var key = $"BossShowStep_{Data.PlayerId}_{row.MapID}_{row.NpcID}";
        bool seen = LocalSave.GetBool(key, false);
        LocalSave.SetBool(key, true);
        return seen;
    }

    static string KeyOf(int missionId) => $"{BOSS_SHOW_KEY}{Data.PlayerId}{missionId}";
    /// <summary>Whether the entrance of a quest has been seen.</summary>
    [Spare] public bool GetMisstionShow(int missionId) => LocalSave.GetBool(KeyOf(missionId), false);
    public void SetMisstionShow(int missionId, bool seen) => LocalSave.SetBool(KeyOf(missionId), seen);
}
