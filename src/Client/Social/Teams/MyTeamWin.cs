namespace Vexal.UI;

/// <summary>The hero's team: members, target, and the button that starts the dungeon.</summary>
public class MyTeamWin : Window
{
    const int TeamDungeonType = 2;

    MyTeammateBehaviour[] m_TeammateBehaviours = [];
    Label m_Mission, m_Levels, m_ExperienceAddition, m_MatchState;
    TimerBehaviour m_MatchingCoolDown;
    PressButton m_CreateTeam, m_AutoFind, m_ChallengeDungeon, m_AutoPrepareSetting, m_CancelAutoPrepare, m_ChangeMission, m_ApplicationList,
        m_WorldInviteInTeam, m_Invite;
    TickBox m_AutoAcceptInvitation;
    TeamInviteEntrancePanel m_TeamInviteEntrancePanel;

    static TeamModel Model => TeamModel.Instance;
    static MyTeam Team => Model.myTeam;
    static TeamMission Target => Team.inTeam ? Team.mission : Model.missionBuf;
    /// <summary>True if the hero may change the target: he has no team, or is its captain.</summary>
    static bool CanChangeTarget => !Team.inTeam || Team.iamCaptainer;

    protected override void AddListeners()
    {
        m_CreateTeam.AddListener(static () =>
            Model.RequestCreateTeam(Model.missionBuf.mapId, Model.missionBuf.mapEx, Model.levelMinBuf, Model.levelMaxBuf));
        m_ChallengeDungeon.AddListener(GroupChallengeDungeon);
        m_AutoFind.AddListener(AutoFind);
        m_ApplicationList.AddListener(static () => WindowCenter.Instance.Open<TeamApplicationWin>());
        m_WorldInviteInTeam.AddListener(static () => Model.RequestWorldInvite());
        m_Invite.AddListener(() => m_TeamInviteEntrancePanel.Owner.Active = !m_TeamInviteEntrancePanel.Owner.Active);
        m_ChangeMission.AddListener(ChangeMission);
        m_AutoAcceptInvitation.Changed.Add(static on => Model.autoAcceptInvitation = on);
        m_AutoPrepareSetting.AddListener(static () => WindowCenter.Instance.Open<TeamPrepareSettingWin>());
        m_CancelAutoPrepare.AddListener(static () => Team.autoPrepare.CancelAutoPrepare());
        ListenWhileOpen(Model, nameof(TeamModel.myTeamRefreshEvent), Show);
        ListenWhileOpen(Model, nameof(TeamModel.missionLevelLimitChangeEvent), Show);
        ListenWhileOpen(Model, nameof(TeamModel.matchingStateChangeEvent), Show);
        ListenWhileOpen(Model, nameof(TeamModel.teammateChangeMapEvent), OnMemberChanged);
        ListenWhileOpen(Model, nameof(TeamModel.teammateOnOffLineEvent), OnMemberChanged);
        ListenWhileOpen(Model, nameof(TeamModel.teammateLevelUpEvent), OnMemberChanged);
        ListenWhileOpen(Model, nameof(TeamModel.applicationsChangeEvent), Show);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.LV) Show(); });
        // The server may not have received the last press.
        RefreshAfterReconnect(() => m_AutoAcceptInvitation.IsOn = Model.autoAcceptInvitation);
    }

    protected override void OnPreOpen()
    {
        // Not with ListenWhileOpen, because another hero gets a new object.
        Team.autoPrepare.autoPrepareChangeEvent += Show;
        m_AutoAcceptInvitation.IsOn = Model.autoAcceptInvitation;
        m_TeamInviteEntrancePanel.SetActive(false);
        Show();
    }

    protected override void OnPreClose() => Team.autoPrepare.autoPrepareChangeEvent -= Show;

    void OnMemberChanged(int player) => Show();

    static bool IsTeamDungeon => DungeonModel.Instance is var dungeons
        && DungeonConfig.Get(dungeons.GetDungeonId(Team.mission.mapId, Team.mission.mapEx)) is { } row
            && MapConfig.Get(row.MapID) is { MapFBType: TeamDungeonType };

    void Show()
    {
        for (int i = 0; i < m_TeammateBehaviours.Length; i++) m_TeammateBehaviours[i].Display(i);
        // "Current map" means the captain's map, because the members may be on different ones.
        m_Mission.Text = Target.mapId != TeamMission.CURRENTMAP_MISSION ? TeamTargets.GetName(Target)
            : MapConfig.Get(Team.TryGetMember(0, out var first) && first.online ? first.mapId : PlayerDatas.Instance.baseData.MapID)?.Name ?? "";
        var (min, max) = Team.inTeam ? (Team.levelMin, Team.levelMax) : (Model.levelMinBuf, Model.levelMaxBuf);
        m_Levels.Text = MyTeam.GetLevelText(min, max);
        m_ExperienceAddition.Text = Language.Get("Team_Together", Team.nearByCount * MyTeam.ExpPercentPerMember);
        ShowButtons();
    }

    void ShowButtons()
    {
        bool isTeamDungeon = Team.inTeam && IsTeamDungeon;
        m_CreateTeam.SetActive(!Team.inTeam);
        m_ChallengeDungeon.SetActive(isTeamDungeon && Team.iamCaptainer);
        m_AutoPrepareSetting.SetActive(isTeamDungeon && !Team.iamCaptainer && !Team.autoPrepare.auto);
        m_CancelAutoPrepare.SetActive(isTeamDungeon && !Team.iamCaptainer && Team.autoPrepare.auto);
        m_AutoFind.SetActive(CanChangeTarget);
        m_MatchState.Text = Language.Get(Model.isMatching ? "StopMatching" : Team.inTeam ? "Team_FindMembers" : "TeamListAutoMatching");
        if (!Model.isMatching) m_MatchingCoolDown.Stop();
        else m_MatchingCoolDown.Begin((int)(Model.matchingEndTime - Clocks.ExactReal), null);
        m_ChangeMission.Interactable = CanChangeTarget;
        m_WorldInviteInTeam.SetActive(Team.iamCaptainer);
        m_ApplicationList.SetActive(Team.iamCaptainer || Model.applications.Count > 0);
    }

    static void GroupChallengeDungeon() =>
        GroupDungeonChallengeProcessor.Instance.GroupChallengeDungeon(Team.mission.mapId, Team.mission.mapEx, false);

    static void AutoFind()
    {
        if (Model.isMatching) Model.RequestCancelAutoMatchTeam();
        else if (Target.mapId == TeamMission.NONE_MISSION) SysNotifyMgr.Instance.ShowTip("AutoMatchingNoTarget");
        else if (Team.isFull) SysNotifyMgr.Instance.ShowTip("AutoMatchingCannotJoinTeam");
        else Model.RequestAutoMatchTeam(true);
    }

    static void ChangeMission()
    {
        if (Model.isMatching) SysNotifyMgr.Instance.ShowTip("AutoMatchingCannotChangeTarget");
        else WindowCenter.Instance.Open<TeamTargetJoinLimitWin>();
    }
}

/// <summary>A slot of the team with its member. Without a team the first slot shows the hero.</summary>
public class MyTeammateBehaviour : Component
{
    TreeObject m_TeammateInfo, m_Free, m_Matching, m_SelfSign, m_CaptainSign;
    PlayerPortrait m_Face;
    Label m_PlayerName, m_Job, m_Position;
    PressButton m_Interact, m_Exit, m_Kickout;
    TeammateInteractPanel m_InteractPanel;
    int player;

    static TeamModel Model => TeamModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void OnCreated()
    {
        m_Exit.AddListener(static () => Model.RequestExitTeam());
        m_Kickout.AddListener(() => Model.RequestKickoutTeam(player));
        m_Interact.AddListener(() => m_InteractPanel.Owner.Active = !m_InteractPanel.Owner.Active);
    }

    protected override void OnEnabled() => m_InteractPanel.SetActive(false);

    static Teammate HeroAlone => new()
    {
        id = (int)Hero.PlayerID, mateName = UIHelper.FormatPlayerText(Hero.PlayerName), realm = Hero.realmLevel, job = Hero.Job, jobLevel = 1,
        level = Hero.LV, mapId = Hero.MapID, online = true,
    };

    public void Display(int index)
    {
        bool isOccupied = Model.myTeam.TryGetMember(index, out var mate) || index == 0;
        (m_TeammateInfo.Active, m_Free.Active) = (isOccupied, !isOccupied);
        m_Matching.Active = !isOccupied && Model.isMatching;
        // Levels and places of the members change all the time. The open actions stay, unless another player has moved into the slot.
        if (mate is null || mate.id != player) m_InteractPanel.SetActive(false);
        if (isOccupied) Display(mate ?? HeroAlone);
    }

    void Display(Teammate mate)
    {
        bool isHero = mate.id == (int)Hero.PlayerID;
        player = mate.id;
        m_Face.Show(mate.job, mate.realm, mate.online);
        m_PlayerName.Text = mate.mateName;
        m_Job.Text = $"{OccupationNameConfig.GetOccupationName(mate.job)}, {Language.Get("Z1024", isHero ? Hero.LV : mate.level)}";
        m_Position.Text = isHero ? "" : Language.Get(!mate.online ? "Friend108" : mate.mapId == Hero.MapID
            ? "TeamMemberNearby" : "TeamMemberFaraway");
        (m_SelfSign.Active, m_CaptainSign.Active) = (isHero, mate.isCaptainer);
        m_Exit.SetActive(isHero && Model.myTeam.inTeam);
        m_Kickout.SetActive(!isHero && Model.myTeam.iamCaptainer);
        m_Interact.SetActive(!isHero);
        m_InteractPanel.Init(mate);
    }
}

/// <summary>Actions for a team member.</summary>
public class TeammateInteractPanel : Component
{
    const int ChatFunction = FuncIds.Friends;

    PressButton m_ViewBaseInfo, m_AddFriend, m_SetCaptainer, m_Chat;
    Teammate mate = new();

    static FriendsModel Friends => FriendsModel.Instance;

    protected override void OnCreated()
    {
        void BindAction(PressButton button, Action action) => button.AddListener(() => { action(); Owner.Active = false; });
        BindAction(m_ViewBaseInfo, () => RoleParticularModel.Instance.ViewRoleEquip(mate.id));
        BindAction(m_AddFriend, () => Friends.OnClickAddFriend((uint)mate.id));
        BindAction(m_SetCaptainer, () => TeamModel.Instance.RequestSetCaptainer(mate.id));
        m_Chat.AddListener(OpenPrivateChat);
    }

    public void Init(Teammate mate)
    {
        this.mate = mate;
        m_AddFriend.SetActive(!Friends.IsInGroup((uint)mate.id, GroupType.Friend));
        m_SetCaptainer.SetActive(TeamModel.Instance.myTeam.iamCaptainer);
    }

    void OpenPrivateChat()
    {
        if (!mate.online) { SysNotifyMgr.Instance.ShowTip("Friend_OffLine", mate.mateName); return; }
        if (!FuncOpen.Instance.IsFuncOpen(ChatFunction)) { FuncOpen.Instance.ProcessorFuncErrorTip(ChatFunction); return; }
        Friends.SetPlayerShortInfo((uint)mate.id, mate.mateName, (byte)mate.job, (ushort)mate.level, (ushort)mate.realm, 1, isJump: true);
    }
}

/// <summary>Buttons that choose which players can be invited.</summary>
public class TeamInviteEntrancePanel : Component
{
    PressButton m_Friend, m_Fairy, m_Nearby;

    protected override void OnCreated()
    {
        BindButton(m_Friend, TeamInviteType.Friend);
        BindButton(m_Fairy, TeamInviteType.Fairy);
        BindButton(m_Nearby, TeamInviteType.NearBy);
    }

    void BindButton(PressButton button, TeamInviteType from) => button.AddListener(() =>
    {
        Owner.Active = false;
        TeamModel.Instance.InvitePlayers(from);
        WindowCenter.Instance.Open<TeamInviteWin>();
    });
}
