using Vexal.UI;

// What starts a boss entrance, and which ones the player has already seen.
public partial class BossShowModel
{
    const string BOSS_SHOW_KEY = "BossShow";
    /// <summary>
    /// The server stores seen entrances as bits, behind those of the guides. The first bit has this index, and each number holds 31 bits.
    /// </summary>
    const int FirstBit = 186, BitsPerNumber = 31;

    readonly List<uint> m_DungeonStates = [];

    /// <summary>
    /// The server requests an entrance and waits until it has ended. In the open country the entrance waits for a busy player. In a dungeon it is
    /// skipped while a large window is open.
    /// </summary>
    public void StartBossShow(int npcId)
    {
        if (!HasShow(npcId, ByServer) || IsJustSeen(npcId)) SendEnd(npcId);
        else if (IsPlayerBusy(npcId)) WaitForPlayer(npcId);
        else if (BossShowing || IsLargeWindowOpen) SendEnd(npcId);
        else Start(Map, npcId, forServer: true);
    }

    /// <summary>Seconds after an entrance in which a reconnect can take place.</summary>
    const float RepetitionSeconds = 60;
    /// <summary>Real time at which the last entrance that the server had requested was still playing.</summary>
    float lastShownAt = float.NegativeInfinity;

    /// <summary>
    /// True if the player sees this entrance now or has just seen it. If the connection has broken meanwhile, the server doesn't know that and
    /// requests it again.
    /// </summary>
    bool IsJustSeen(int npcId) => npcId == NpcID && (BossShowing && serverNotify || Clocks.Real - lastShownAt < RepetitionSeconds);

    /// <summary>The bosses whose entrances wait for the player.</summary>
    readonly HashSet<int> waitingShows = [];

    static bool IsOpenCountry => MapConfig.Get(Map) is { MapFBType: 0 };

    /// <summary>
    /// True if an entrance in the open country would take something out of the player's hands: it hides the interface, it interrupts a fight, and a
    /// hero who only passes the boss, or talks to somebody near him, would stop.
    /// </summary>
    static bool IsPlayerBusy(int npcId) => IsOpenCountry && (BossShowing || IsFighting || PlayerActivity.IsTyping
        || PlayerActivity.IsReading || NewBieCenter.Instance.inGuiding || !HasComeFor(npcId) || !IsInView(npcId));

    /// <summary>True if the player or a quest has sent the hero to this boss, or if the player has selected him.</summary>
    static bool HasComeFor(int npcId) => PlayerActivity.IsHeroOnTheWay ? MapTransferUtility.Instance.NpcID == npcId
        : Data.hero is { SelectTarget: GActorNpcFight { NpcConfig: { } chosen } } && chosen.NPCID == npcId;

    static bool IsInView(int npcId) => Data.hero is { } hero && GAMgr.Instance.GetCloserNPC(hero.Pos, npcId) is not null;

    void WaitForPlayer(int npcId)
    {
        if (waitingShows.Count == 0) GlobalTimeEvent.Instance.secondEvent += CheckWaitingShows;
        waitingShows.Add(npcId);
    }

    /// <summary>If the hero leaves the map, the entrance is left out. The server requests it again when he comes back.</summary>
    void CheckWaitingShows()
    {
        foreach (int npcId in waitingShows.ToArray())
        {
            bool isOnMap = Data.hero is not null && HasShow(npcId, ByServer);
            if (isOnMap && IsPlayerBusy(npcId)) continue;
            waitingShows.Remove(npcId);
            if (isOnMap) Start(Map, npcId, forServer: true);
        }
        if (waitingShows.Count == 0) GlobalTimeEvent.Instance.secondEvent -= CheckWaitingShows;
    }

    /// <summary>Called when an NPC comes into view.</summary>
    public void OnNpcAppear(int npcId)
    {
        if (!BossShowing && HasShow(npcId, ByAppearance) && !IsLargeWindowOpen && !IsFighting) Start(Map, npcId);
    }

    /// <summary>
    /// True if the hero is fighting a wounded enemy on an open map. Then no entrance interrupts him. In dungeons entrances always play.
    /// </summary>
    static bool IsFighting => IsOpenCountry
        && Data.hero?.SelectTarget is GActorFight { ActorInfo: { serverDie: false } rival } && rival.RealHp < rival.RealMaxHp;

    static bool IsLargeWindowOpen => WindowCenter.Instance.ExistAnyFullScreenOrMaskWin();
    static bool HasShow(int npcId, int kind) => ActorShowConfig.GetActorShowModel(Map, npcId, out var row) && row.type == kind;

    /// <summary>Starts the first entrance that the table has for this map and line.</summary>
    public void StartBossShow(int mapId, int lineId)
    {
        if (!BossShowing && ActorShowConfig.GetValues().Find(row => row.MapID == mapId && row.line == lineId) is { } found) Start(Map, found.NpcID);
    }

    /// <summary>Some entrances start with a step of a quest.</summary>
    public void ReceivePackage(H0827_tagMissionDesc mission)
    {
        var step = new Int3((int)mission.MissionID, mission.MissionState, mission.DiscriptionIndex);
        if (step == taskInfo) return;
        taskInfo = step;
        if (ActorShowConfig.GetValues().Find(row => row.BindMissionID == step) is not { } row || GetMisstionShow(step.x)) return;
        // The server sends the same step again at each login, and when the hero reaches a new level. He may be far away then.
        SetMisstionShow(step.x, true);
        if (!DTC0403_tagPlayerLoginLoadOK.finishedLogin || row.MapID != Map) return;
        Start(row.MapID, row.NpcID);
    }

    /// <summary>An entrance can play at the start of a dungeon. It doesn't play again if the same map is loaded once more.</summary>
    void OnStageLoadFinish()
    {
        // The player has logged out while the boss's map was loading.
        if (StageLoad.Instance.currentStage is LoginStage) StopBossShow();
        int previousMap = cacheMapId;
        cacheMapId = StageLoad.Instance.currentStage is DungeonStage ? Map : 0;
        if (cacheMapId == 0 || previousMap == cacheMapId || previousMap == 0) return;
        foreach (var row in ActorShowConfig.GetValues())
        {
            if (row.MapID != Map) continue;
            if (row.type == ByScene) { StartSceneShow(row); return; }
            if (row.type != ByDungeon || row.line != AllLines && row.line != reqDungeonLineId) continue;
            Start(Map, row.NpcID);
            return;
        }
    }

    /// <summary>Plays once for each hero. It is skipped in a team, so that the others needn't wait.</summary>
    void StartSceneShow(ActorShowConfig row)
    {
        if (GetState(row.NpcID)) return;
        SetState(row.NpcID, true);
        int onlineMembers = TeamModel.Instance.myTeam.GetOnlineMemberCount();
        if (GetDungeonRules(row.MapID) is { FBType: not Free } && onlineMembers >= 2) SendGuideComplete(row.NpcID, 1);
        else Start(Map, row.NpcID);
    }

    static void SendGuideComplete(int index, int state) =>
        GameNetSystem.Instance.SendInfo(new CA222_tagCMSetGuideOK { GuideIndex = (byte)index, IsOK = (byte)state });

    /// <summary>Reads the guide bits that the server has sent. The last numbers belong to the entrances.</summary>
    public void UpdateState(uint[]? states)
    {
        for (int i = FirstBit / BitsPerNumber; i < (states?.Length ?? 0); i++)
        {
            int stateIndex = i - FirstBit / BitsPerNumber;
            if (stateIndex < m_DungeonStates.Count) m_DungeonStates[stateIndex] = states![i]; else m_DungeonStates.Add(states![i]);
        }
    }

    public bool GetState(int index) =>
        index >= FirstBit && index / BitsPerNumber - FirstBit / BitsPerNumber is var stateIndex && stateIndex < m_DungeonStates.Count
        && (m_DungeonStates[stateIndex] >> index % BitsPerNumber & 1) != 0;

    public void SetState(int index, bool flag)
    {
        if (index < FirstBit) return;
        int stateIndex = index / BitsPerNumber - FirstBit / BitsPerNumber;
        while (m_DungeonStates.Count <= stateIndex) m_DungeonStates.Add(0);
        uint bit = 1u << index % BitsPerNumber;
        m_DungeonStates[stateIndex] = flag ? m_DungeonStates[stateIndex] | bit : m_DungeonStates[stateIndex] & ~bit;
    }

    /// <summary>Returns whether the player has seen this entrance before, and stores that he has. Rows without a step always count as new.</summary>
    static bool RecordAsSeen(ActorShowConfig row)
    {
        if (row.step == 0) return false;
        var key = $"BossShowStep_{Data.PlayerId}_{row.MapID}_{row.NpcID}";
        bool seen = LocalSave.GetBool(key, false);
        LocalSave.SetBool(key, true);
        return seen;
    }

    static string GetSaveKey(int missionId) => $"{BOSS_SHOW_KEY}{Data.PlayerId}{missionId}";
    /// <summary>True if the player has seen the entrance of a quest.</summary>
    public bool GetMisstionShow(int missionId) => LocalSave.GetBool(GetSaveKey(missionId), false);
    public void SetMisstionShow(int missionId, bool seen) => LocalSave.SetBool(GetSaveKey(missionId), seen);
}
