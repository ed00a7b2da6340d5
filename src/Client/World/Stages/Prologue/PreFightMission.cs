using Vexal.UI;

/// <summary>
/// The prologue: a newcomer's first minutes on islands above the clouds, where the client plays all fights. The server keeps how far
/// he has come, in quests that nobody else has; a script leads through the steps, and each step waits for the next by itself.
/// </summary>
public partial class PreFightMission : Singleton<PreFightMission>
{
    /// <summary>Quest 1 says that the prologue runs; then the hero talks, breaks the stones, and meets the guardian.</summary>
    const int Running = 1, Talk = 1000, Stones = 1001, Guardian = 1002;
    const byte Accepted = 1, Done = 2;
    /// <summary>A guide for newcomers that must wait.</summary>
    const int HeldBack = 35;
    /// <summary>What the server counts.</summary>
    const uint FirstTalkOver = 1, SecondTalkOver = 2, Over = 3, GuardianShrunk = 1007;

    public class Mission
    {
        public uint id;
        public byte status;
    }

    bool m_IsServerNewPlayerMissionFinished = true, mDestroy;

    /// <summary>The server has said whether there is a prologue.</summary>
    public bool IsHandleMissionState { get; set; }
    /// <summary>Somebody fights; the script may let the hero fight on.</summary>
    public bool updateAI { get; set; }
    /// <summary>Others come only when the first stones are broken.</summary>
    public bool needCreate1002 { get; set; }
    public bool IsHeroCanCastSkill { get; set; } = true;
    /// <summary>A treasure's skill is on show, and nobody minds blows.</summary>
    public static bool faBaoSkillShow { get; set; }
    /// <summary>The guide that must not begin now; -1 for none.</summary>
    public int SpecialGuideId { get; private set; } = -1;
    /// <summary>After the guardian has shown what he can do. Once.</summary>
    public Action? OnFinishedBossSkillShow { get; set; }

    public Dictionary<uint, Mission> s_MissionDict { get; } = [];
    /// <summary>Who was called for a quest, by the numbers that they have here.</summary>
    public Dictionary<uint, List<int>> missionNpcDict { get; } = [];
    public List<RefreshNpcHandler> refreshNpcHandlerList { get; } = [];
    public Dictionary<uint, List<WalkBlock>> s_MissionImpasseDict { get; } = [];

    public PreFightMission() => DTC0102_tagCDBPlayer.switchAccountEvent += Abandon;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    static GAMgr Actors => GAMgr.Instance;
    static WindowCenter Windows => WindowCenter.Instance;
    static SFXPlayUtility Effects => SFXPlayUtility.Instance;
    static void Count(uint what) => GameNetSystem.Instance.SendInfo(new CA225_tagCMClientTaskCount { CountID = what });

    public bool IsFinished() => m_IsServerNewPlayerMissionFinished;

    /// <summary>The hero cannot be led while somebody speaks or he flies.</summary>
    static void Lock(bool on) => GA_Hero.s_MapSwitching = on;

    public void HandleNewPlayerMission(H0820_tagMissionDict record)
    {
        if (record.MissionID != Running || record.DictKey != "xinshou") return;
        if (record.DictValue == 1)
        {
            // After a broken line all is told anew, and the steps begin where the server has them.
            ForgetScene();
            ForgetMissions();
            m_IsServerNewPlayerMissionFinished = false;
        }
        else Abandon();
        IsHandleMissionState = true;
    }

    /// <summary>Its steps follow the first quests. Later the same numbers belong to the story.</summary>
    public void HandleUpdatePackage(H0827_tagMissionDesc mission)
    {
        uint id = mission.MissionID;
        if (IsFinished() || id is not (Running or Talk or Stones or Guardian)) return;
        if (id == Stones && mission.MissionState == Accepted) s_MissionDict.Remove(Guardian);
        if (s_MissionDict.TryGetValue(id, out var known))
        {
            known.status = mission.MissionState;
            if (id == Stones && known.status == Done) Step_2_KillRockFinished();
            if (id == Guardian && known.status == Done) Step_4_BossKilled();
        }
        else
        {
            if (mission.MissionState == Accepted && StageLoad.Instance.IsServerPrepareOk(ServerType.Main)) HandlerMission(id);
            s_MissionDict[id] = new() { id = id, status = mission.MissionState };
        }
    }

    /// <summary>While the prologue runs, the player has one quest, and these only say where he is with it.</summary>
    internal bool IsStep(uint mission) => mission is Stones or Guardian && !IsFinished();

    /// <summary>For the script that leads the hero on.</summary>
    public bool StatusIs(int mission, int status) => StatusOf((uint)mission) == status;

    byte? StatusOf(uint id) => s_MissionDict.GetValueOrDefault(id)?.status;

    void ForgetMissions()
    {
        foreach (var wall in s_MissionImpasseDict.Values.SelectMany(static walls => walls)) wall.Live()?.Owner.Destroy();
        missionNpcDict.Clear();
        s_MissionDict.Clear();
        s_MissionImpasseDict.Clear();
        refreshNpcHandlerList.Clear();
    }
}
