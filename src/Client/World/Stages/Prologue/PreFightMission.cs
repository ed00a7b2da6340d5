using Vexal.UI;

/// <summary>
/// The prologue for new players, on islands in the clouds. The client simulates all fights. The server stores the progress as quests that exist
/// only here. A Lua script starts the next step when its condition is met.
/// </summary>
public partial class PreFightMission : Singleton<PreFightMission>
{
    /// <summary>
    /// Quest ids. The first one says that the prologue is running. The others are its steps: talk, break the stones, fight the guardian.
    /// </summary>
    const int Running = 1, Talk = 1000, Stones = 1001, Guardian = 1002;
    const byte Accepted = 1, Done = 2;
    /// <summary>Id of a beginners' guide that mustn't start during the prologue.</summary>
    const int BlockedGuide = 35;
    /// <summary>Values that the client reports to the server.</summary>
    const uint FirstTalkOver = 1, SecondTalkOver = 2, PrologueOver = 3, GuardianShrunk = 1007;

    public class Mission
    {
        public uint id;
        public byte status;
    }

    bool m_IsServerNewPlayerMissionFinished = true, mDestroy;

    /// <summary>The server has sent whether there is a prologue.</summary>
    public bool IsHandleMissionState { get; set; }
    /// <summary>A fight is running, so the script may let the hero fight automatically.</summary>
    public bool updateAI { get; set; }
    /// <summary>These monsters only appear after the first stones have been broken.</summary>
    public bool needCreate1002 { get; set; }
    public bool IsHeroCanCastSkill { get; set; } = true;
    /// <summary>The treasure's skill is being shown, so monsters ignore hits.</summary>
    public static bool faBaoSkillShow { get; set; }
    /// <summary>The guide that mustn't start now; -1 if there is none.</summary>
    public int SpecialGuideId { get; private set; } = -1;
    /// <summary>Called once, after the guardian's skill has been shown.</summary>
    public Action? OnFinishedBossSkillShow { get; set; }

    public Dictionary<uint, Mission> s_MissionDict { get; } = [];
    /// <summary>Instance ids of the monsters of each quest.</summary>
    public Dictionary<uint, List<int>> missionNpcDict { get; } = [];
    public List<RefreshNpcHandler> refreshNpcHandlerList { get; } = [];
    public Dictionary<uint, List<WalkBlock>> s_MissionImpasseDict { get; } = [];

    public PreFightMission()
    {
        DTC0102_tagCDBPlayer.switchAccountEvent += CancelPrologue;
        // The next step would open windows over the login screen. After the next login the prologue continues at the step that the server has stored.
        GameNetSystem.logOutEvent += CancelPrologue;
    }

    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    static GAMgr Actors => GAMgr.Instance;
    static WindowCenter Windows => WindowCenter.Instance;
    static SFXPlayUtility Effects => SFXPlayUtility.Instance;
    static void ReportEvent(uint value) => GameNetSystem.Instance.SendInfo(new CA225_tagCMClientTaskCount { CountID = value });

    public bool IsFinished() => m_IsServerNewPlayerMissionFinished;

    /// <summary>Stops the player from moving the hero, during dialogues and flights.</summary>
    static void LockHero(bool on) => GA_Hero.s_MapSwitching = on;

    /// <summary>The next scene begins. After it the hero doesn't go on to where the player had sent him before.</summary>
    static void StopHero()
    {
        MapTransferUtility.Instance.Clear();
        if (Hero is not { } hero) return;
        if (hero.State == E_ActorState.AutoRun) hero.StopPathFind();
        hero.IdleImmediate();
    }

    public void HandleNewPlayerMission(H0820_tagMissionDict record)
    {
        if (record.MissionID != Running || record.DictKey != "xinshou") return;
        if (record.DictValue == 1)
        {
            // After a reconnect the server sends all quests again, and the prologue continues at the stored step. It begins with its dialogue, so the
            // one that is still open must not start the next step. The new treasure is shown again when the fight gets there.
            mDestroy = true;
            Windows.CloseImmediately(DialogueWindow);
            Windows.CloseImmediately(TreasureWindow);
            Windows.windowAfterCloseEvent -= OnWindowClose;
            Windows.CloseImmediately(SelectionWindow);
            TreasureModel.Instance.newGotTreasureId = 0;
            ClearScene();
            ClearMissions();
            m_IsServerNewPlayerMissionFinished = false;
        }
        else CancelPrologue();
        IsHandleMissionState = true;
    }

    /// <summary>Handles the quests that are steps of the prologue. After the prologue, the same ids belong to the main story.</summary>
    public void HandleUpdatePackage(H0827_tagMissionDesc mission)
    {
        uint id = mission.MissionID;
        if (IsFinished() || id is not (Running or Talk or Stones or Guardian)) return;
        if (id == Stones && mission.MissionState == Accepted) s_MissionDict.Remove(Guardian);
        if (s_MissionDict.TryGetValue(id, out var existing))
        {
            existing.status = mission.MissionState;
            if (id == Stones && existing.status == Done) Step_2_KillRockFinished();
            if (id == Guardian && existing.status == Done) Step_4_BossKilled();
        }
        else
        {
            if (mission.MissionState == Accepted && StageLoad.Instance.IsServerPrepareOk(ServerType.Main)) HandlerMission(id);
            s_MissionDict[id] = new() { id = id, status = mission.MissionState };
        }
    }

    /// <summary>These quests are only steps, so they aren't shown in the quest list.</summary>
    internal bool IsStep(uint mission) => mission is Stones or Guardian && !IsFinished();

    /// <summary>Called by the Lua script of the prologue.</summary>
    public bool StatusIs(int mission, int status) => GetStatus((uint)mission) == status;

    byte? GetStatus(uint id) => s_MissionDict.GetValueOrDefault(id)?.status;

    void ClearMissions()
    {
        foreach (var wall in s_MissionImpasseDict.Values.SelectMany(static walls => walls)) wall.IfAlive()?.Owner.Destroy();
        missionNpcDict.Clear();
        s_MissionDict.Clear();
        s_MissionImpasseDict.Clear();
        refreshNpcHandlerList.Clear();
    }
}
