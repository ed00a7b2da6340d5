namespace Vexal.UI;

/// <summary>The hero's team with its members, target and invitations.</summary>
public partial class TeamModel : Model, IAfterPlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    const int LeftReason = 0, KickedReason = 1, OnlineType = 1, OfflineType = 0;
    const byte OpenMapType = 0;

    static readonly TeamMission defaultMission = new(TeamMission.CURRENTMAP_MISSION, 0);

    /// <summary>False during the login, when the server only repeats the current state. No windows or notices are shown for that.</summary>
    bool serverInited;

    public MyTeam myTeam { get; private set; } = new();

    public readonly Redpoint entranceRedpoint = new(27), applyRedpoint = new(27, 2702), applicationRedpoint = new(2702, 2701),
        invitationRedpoint = new(28), memberCountRedpoint = new(34);

    /// <summary>Available targets: map → its lines.</summary>
    public readonly Dictionary<int, List<int>> teammissions = [];
    public readonly Dictionary<int, TeamTargetPreference> targetPreferences = [];

    /// <summary>The last open map that the hero was on.</summary>
    public int lastOpenCountryMapRecorder { get; private set; }

    /// <summary>Target and levels for the next team that the hero creates.</summary>
    public TeamMission missionBuf
    {
        get;
        set
        {
            field = value;
            Signals.RaiseEach(missionLevelLimitChangeEvent);
        }
    } = defaultMission;

    public int levelMinBuf { get; set; } = 1;
    public int levelMaxBuf { get; set; } = 1;

    /// <summary>The target selected in the list of teams.</summary>
    public TeamMission currentMission { get; set; }

    public event Action? missionLevelLimitChangeEvent;
    /// <summary>The list of members was replaced or cleared.</summary>
    public event Action? myTeamRefreshEvent;
    public event Action? createTeamEvent;
    /// <summary>Pass the id of the player, even if he is no longer a member.</summary>
    public event Action<int>? teammateLeaveEvent, teammateOnOffLineEvent, teammateChangeMapEvent;
    public event Action<int>? teammateLevelUpEvent;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override void Init()
    {
        levelMaxBuf = GeneralDefine.playerMaxLevel;
        ParseTeamMission();
        DTCB309_tagGCAnswerPlayerShortInfo.OnPlayerShortInfoEvent += OnGetPlayerShortInfo;
        PlayerDatas.Instance.fairyData.OnRefreshFairyInfo += OnUpdateFairyInfo;
        StageLoad.Instance.onStageLoadFinish += OnMapLoaded;
    }

    public override void UnInit()
    {
        DTCB309_tagGCAnswerPlayerShortInfo.OnPlayerShortInfoEvent -= OnGetPlayerShortInfo;
        PlayerDatas.Instance.fairyData.OnRefreshFairyInfo -= OnUpdateFairyInfo;
        if (StageLoad.IsValid()) StageLoad.Instance.onStageLoadFinish -= OnMapLoaded;
    }

    void ParseTeamMission()
    {
        teammissions[TeamMission.NONE_MISSION] = [0];
        teammissions[TeamMission.CURRENTMAP_MISSION] = [0];
        foreach (var row in TeamTargetConfig.GetValues())
        {
            if (!teammissions.TryGetValue(row.DataMapID, out var lines)) teammissions[row.DataMapID] = lines = [];
            lines.AddRange(row.TeamTargetUseLineID ?? []);
        }
    }

    public void OnAfterPlayerDataInitialize()
    {
        isMatching = serverInited = false;
        prepareBeginTime = double.NegativeInfinity;
        teamPrepare.playerStates.Clear();
    }

    /// <summary>Open invitations and applications survive a reconnect, but the login has cleared their red points.</summary>
    public void OnPlayerLoginOk()
    {
        serverInited = true;
        OnInvitationsChanged();
        OnApplicationsChanged();
    }

    /// <summary>Clears the data of the previous hero.</summary>
    public void OnSwitchAccount()
    {
        lastOpenCountryMapRecorder = 0;
        (levelMinBuf, levelMaxBuf) = (1, GeneralDefine.playerMaxLevel);
        currentMission = missionBuf = defaultMission;
        myTeam = new();
        targetPreferences.Clear();
        theirTeams.Clear();
        invites.Clear();
        ClearInvitations();
        ClearAllApplications();
    }

    void OnMapLoaded() { if (MapConfig.Get(Hero.MapID) is { MapFBType: OpenMapType }) lastOpenCountryMapRecorder = Hero.MapID; }

    /// <summary>Level range of a dungeon. All levels if the target is no dungeon.</summary>
    static (int Min, int Max) GetLevelRange(int mapId, int line) =>
        DungeonConfig.Get(Dungeons.GetDungeonId(mapId, Math.Max(0, line))) is { } row
            ? (row.LVLimitMin, row.LVLimitMax) : (1, GeneralDefine.playerMaxLevel);

    public bool IsMissionUnLock(int mapId, int mapEx) =>
        mapId is TeamMission.NONE_MISSION or TeamMission.CURRENTMAP_MISSION || Hero.LV >= GetLevelRange(mapId, mapEx).Min;

    public void OnUpdateTeammateInfos(HB902_tagGCTeamMemberInfo team)
    {
        bool wasInTeam = myTeam.inTeam;
        myTeam.teamId = (int)team.TeamID;
        SetTarget(new((int)team.TagMapID, team.TagMapEx), team.ReqMinLV, team.ReqMaxLV);
        var mates = (team.MemberList ?? []).Select(static member => new Teammate(member)).ToArray();
        // At a login the client doesn't know the members yet, but nobody has joined.
        foreach (var mate in wasInTeam || serverInited ? mates : [])
            if (myTeam.GetIndexOfMember(mate.id) < 0) SysNotifyMgr.Instance.ShowTip("GeRen_qorth_543685", mate.mateName);
        myTeam.UpdateMembers(mates);
        if (!myTeam.iamCaptainer) ClearAllApplications();
        // Two players may have invited each other, or one has applied and was invited.
        if (invitations.RemoveAll(one => myTeam.GetIndexOfMember(one.playerId) >= 0) > 0) OnInvitationsChanged();
        if (applications.RemoveAll(one => myTeam.GetIndexOfMember(one.playerId) >= 0) > 0) OnApplicationsChanged();
        Signals.RaiseEach(myTeamRefreshEvent);
        if (!wasInTeam && myTeam.inTeam) OnTeamJoined();
        UpdateMemberCount();
    }

    void OnTeamJoined()
    {
        Signals.RaiseEach(createTeamEvent);
        var windows = WindowCenter.Instance;
        if (serverInited && !windows.IsOpen("NewBieWin") && !windows.IsOpen("TreasureNewGotWin") && !windows.IsOpen("MyTeamWin"))
            windows.Open("TeamFrameWin", false, 1);
    }

    void SetTarget(TeamMission mission, int levelMin, int levelMax)
    {
        myTeam.mission = mission;
        (myTeam.levelMin, myTeam.levelMax) = (levelMinBuf, levelMaxBuf) = (levelMin, levelMax);
        missionBuf = mission;
    }

    public void OnUpdateTeammission(HB903_tagGCTeamInfoChange change)
    {
        SetTarget(new((int)change.TagMapID, change.TagMapEx), change.ReqMinLV, change.ReqMaxLV);
        Signals.RaiseEach(missionLevelLimitChangeEvent);
    }

    public void OnUpdateTeammateInfo(HB905_tagGCTeamMemberRefreshProperty change)
    {
        if ((PlayerDataType)change.RefreshType != PlayerDataType.LV || !myTeam.TryGetMemberByPlayerId((int)change.PlayerID, out var mate)) return;
        mate.level = (int)change.Value;
        Signals.RaiseEach(teammateLevelUpEvent, mate.id);
    }

    /// <summary>The hero's team belongs to the main server. Team records of the cross-server are ignored.</summary>
    public void OnTeamClear(H0905_tagTeamClear clear)
    {
        if (clear.socketType == ServerType.CrossSever) return;
        myTeam.teamId = 0;
        ClearTeam();
        UpdateMemberCount();
    }

    void ClearTeam()
    {
        myTeam.ClearMembers();
        ClearAllApplications();
        Signals.RaiseEach(myTeamRefreshEvent);
    }

    public void OnTeammateLeave(H0906_tagPlayerLeaveTeamMsg leave)
    {
        if (leave.socketType == ServerType.CrossSever) return;
        int player = (int)leave.PlayerID;
        if (leave.PlayerID == PlayerDatas.Instance.PlayerId)
        {
            ClearTeam();
            if (leave.Reason == KickedReason) SysNotifyMgr.Instance.ShowTip("TeamKick");
        }
        else if (leave.Reason is LeftReason or KickedReason && myTeam.TryGetMemberByPlayerId(player, out var mate))
            SysNotifyMgr.Instance.ShowTip("LeaveProcession", mate.mateName);
        Signals.RaiseEach(teammateLeaveEvent, player);
        UpdateMemberCount();
    }

    public void OnTeammateOnOffLine(H0912_tagTeamMemberLoginInfo info)
    {
        if (myTeam.TryGetMemberByPlayerId((int)info.PlayerID, out var mate))
        {
            mate.online = info.Type == OnlineType;
            if (info.Type is OnlineType or OfflineType)
                SysNotifyMgr.Instance.ShowTip(mate.online ? "XW_JZ_LeaguerOnline" : "XW_JZ_LeaguerLeaveline", mate.mateName);
        }
        Signals.RaiseEach(teammateOnOffLineEvent, (int)info.PlayerID);
    }

    public void OnTeammateChangeMap(H0913_tagTeamMemberChangeMap change)
    {
        if (myTeam.TryGetMemberByPlayerId((int)change.PlayerID, out var mate)) mate.UpdateMap((int)change.MapID, change.LineID);
        Signals.RaiseEach(teammateChangeMapEvent, (int)change.PlayerID);
    }

    void UpdateMemberCount()
    {
        memberCountRedpoint.state = myTeam.inTeam ? RedPointState.Quantity : RedPointState.None;
        memberCountRedpoint.count = myTeam.memberCount;
    }
}
