namespace Vexal.UI;

/// <summary>List of other teams by their target. It is requested again every few seconds.</summary>
public class TeamListWin : Window
{
    const float RefreshSeconds = 5;

    FoldList m_MissionList;
    ScrollerController m_TeamList;
    TreeObject m_ContainerNoTeam;
    PressButton m_Refresh, m_AutoFind, m_CreateTeam, m_ExitTeam;
    Label m_MatchState;
    float autoRefreshTimer;
    /// <summary>False until the server has sent a list. An empty one then doesn't mean that there are no teams.</summary>
    bool hasArrived;

    static TeamModel Model => TeamModel.Instance;

    protected override void AddListeners()
    {
        // The entry of a dungeon with several lines stands for all of them, also when it is pressed after one of its lines.
        m_MissionList.OnChoose = m_MissionList.OnFold = map => SelectTarget(new(map, TeamTargets.HasLines(map) ? TeamTargets.Any : 0));
        m_MissionList.OnChooseBelow = line => SelectTarget(Model.currentMission with { mapEx = line });
        m_TeamList.OnRefreshCell += static (_, cell) => ((TeamBriefInfoBehaviour)cell).Display(Model.theirTeams[cell.index]);
        m_Refresh.AddListener(RefreshCurrentTeamList);
        m_AutoFind.AddListener(AutoMatchTeam);
        m_CreateTeam.AddListener(static () =>
            Model.RequestCreateTeam(Model.currentMission.mapId, Model.currentMission.mapEx, Model.levelMinBuf, Model.levelMaxBuf));
        m_ExitTeam.AddListener(static () => Model.RequestExitTeam());
    }

    protected override void OnPreOpen()
    {
        Model.currentMission = Model.missionBuf.mapId != TeamMission.NONE_MISSION ? Model.missionBuf : new(TeamMission.CURRENTMAP_MISSION, 0);
        hasArrived = false;
        ShowTargets();
        m_MissionList.ScrollToSelected();
        ShowTeamList();
        RefreshCurrentTeamList();
        OnMatchStateChange();
        Model.theirTeamListRefreshEvent += OnTeamList;
        Model.myTeamRefreshEvent += ShowButtons;
        Model.matchingStateChangeEvent += OnMatchStateChange;
    }

    protected override void OnPreClose()
    {
        Model.theirTeamListRefreshEvent -= OnTeamList;
        Model.myTeamRefreshEvent -= ShowButtons;
        Model.matchingStateChangeEvent -= OnMatchStateChange;
    }

    protected override void LateUpdate() { if ((autoRefreshTimer -= Clocks.Step) < 0) RefreshCurrentTeamList(); }

    void ShowTargets() => m_MissionList.Show(TeamTargets.GetEntries(browsing: true), Model.currentMission.mapId, Model.currentMission.mapEx);

    void RefreshCurrentTeamList()
    {
        autoRefreshTimer = RefreshSeconds;
        Model.RequestQueryTeamList();
    }

    void SelectTarget(TeamMission mission)
    {
        Model.currentMission = mission;
        ShowTargets();
        Model.RequestQueryTeamList();
        m_TeamList.JumpIndex(0);
        ShowButtons();
    }

    void OnTeamList()
    {
        hasArrived = true;
        ShowTeamList();
    }

    void ShowTeamList()
    {
        m_ContainerNoTeam.Active = hasArrived && Model.theirTeams.Count == 0;
        m_TeamList.Fill(Model.theirTeams.Count);
    }

    void ShowButtons()
    {
        bool inTeam = Model.myTeam.inTeam;
        m_CreateTeam.SetActive(!inTeam);
        m_ExitTeam.SetActive(inTeam);
        m_AutoFind.SetActive(!inTeam && Model.currentMission.mapEx != TeamTargets.Any);
    }

    void OnMatchStateChange()
    {
        m_MatchState.Text = Language.Get(Model.isMatching ? "StopMatching" : "TeamListAutoMatching");
        ShowButtons();
    }

    static void AutoMatchTeam()
    {
        if (Model.isMatching) Model.RequestCancelAutoMatchTeam();
        else if (Model.currentMission.mapId == TeamMission.NONE_MISSION) SysNotifyMgr.Instance.ShowTip("AutoMatchingNoTarget");
        else Model.RequestAutoMatchTeam(false);
    }
}

/// <summary>Targets of teams, as entries for the lists of two windows.</summary>
static class TeamTargets
{
    internal const int Any = -1;

    static TeamModel Model => TeamModel.Instance;

    /// <param name="browsing">True for the list of other teams, which has no entry for "no target".</param>
    internal static List<FoldList.Entry> GetEntries(bool browsing) =>
    [
        .. from aim in Model.teammissions
            where (!browsing || aim.Key != TeamMission.NONE_MISSION) && Model.IsMissionUnLock(aim.Key, aim.Value[0]) && IsOpenNow(aim.Key)
            let lines = aim.Value.Count < 2
                ? null : aim.Value.FindAll(line => Model.IsMissionUnLock(aim.Key, line)).ConvertAll(line =>
                new FoldList.Entry(line, GetName(new(aim.Key, line))))
            select new FoldList.Entry(aim.Key, lines is null ? GetName(new(aim.Key, aim.Value[0]))
                : TeamTargetConfig.Get(aim.Key)?.FBName ?? "", lines),
    ];

    static bool IsOpenNow(int map) => !DailyQuestModel.Instance.TryGetOpenTime(
        DailyQuestModel.Instance.GetDailyQuestIdByDataMapId(map), out var hours) || hours.InOpenTime();

    internal static bool HasLines(int map) => Model.teammissions.GetValueOrDefault(map) is { Count: > 1 };

    internal static string GetName(TeamMission mission) => mission.mapId switch
    {
        TeamMission.NONE_MISSION => Language.Get("No_Target"),
        TeamMission.CURRENTMAP_MISSION => Language.Get("RightHereMap"),
        var map => DungeonConfig.Get(DungeonModel.Instance.GetDungeonId(map,
            Math.Max(0, mission.mapEx)))?.FBName ?? TeamTargetConfig.Get(map)?.FBName ?? MapConfig.Get(map)?.Name ?? Language.Get("RightHereMap"),
    };
}

/// <summary>Another team: captain, number of members and accepted levels.</summary>
public class TeamBriefInfoBehaviour : CellView
{
    PlayerPortrait m_Face;
    Label m_PlayerName, m_MemberCount, m_Levels;
    PressButton m_ApplyFor;
    int captainId;

    static TeamModel Model => TeamModel.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_ApplyFor.AddListener(() => Model.ApplyLeavingOwnTeam(captainId));
    }

    public void Display(TheirTeam team)
    {
        captainId = team.captainer;
        m_Face.Show(0, team.realm);
        (m_PlayerName.Text, m_MemberCount.Text) = (team.captainerName, $"{team.memberCount} / {MyTeam.MaxMembers}");
        m_Levels.Text = MyTeam.GetLevelText(team.levelMin, team.levelMax);
        m_ApplyFor.SetActive(Model.myTeam.GetIndexOfMember(captainId) < 0 && team.memberCount < MyTeam.MaxMembers);
    }
}

/// <summary>Portrait of a player with the icon of his realm.</summary>
public class PlayerPortrait : Component
{
    ImageEx m_Head;
    Picture m_Realm;

    /// <param name="job">0 if the job is unknown.</param>
    public void Show(int job, int realm, bool isOnline = true)
    {
        m_Head.SetSprite(job == 0 ? "Person" : GeneralDefine.GetOtherJobHeadPortrait(job, 0));
        m_Head.gray = !isOnline;
        m_Realm.SetActive(RealmConfig.Get(realm) is { Lv: > 0 });
        if (RealmConfig.Get(realm) is { Lv: > 0 } row) m_Realm.SetSprite(row.Img);
    }
}
