namespace Vexal.UI;

// Requests to the server about teams. The team changes only when the server confirms.
public partial class TeamModel
{
    const byte AcceptAnswer = 1, RejectInvitation = 0, RejectApplication = 2, CaptainRank = 2;
    const int BigRealmDungeon = 311101;

    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    /// <summary>Creates a team. The server derives the accepted levels from the target, whatever range was chosen.</summary>
    public void RequestCreateTeam(int mapId, int lineId, int levelMin, int levelMax)
    {
        (levelMin, levelMax) = GetLevelRange(mapId == TeamMission.CURRENTMAP_MISSION ? Hero.MapID : mapId, lineId);
        Send(new CB901_tagCGCreateTeam
        {
            TagMapID = (ushort)mapId, TagMapEx = new TeamMission(mapId, lineId).Line, ReqMinLV = (ushort)levelMin, ReqMaxLV = (ushort)levelMax,
        });
    }

    public void RequestAmendTeamInfo(TeamMission mission, int levelMin, int levelMax) => Send(new CB903_tagCGChangeTeamInfo
    {
        TagMapID = (ushort)(mission.mapId == TeamMission.CURRENTMAP_MISSION ? Hero.MapID : mission.mapId), TagMapEx = mission.Line,
        ReqMinLV = (ushort)levelMin, ReqMaxLV = (ushort)levelMax,
    });

    public void RequestExitTeam() => Send(new C0907_tagCLeaveTeam());
    public void RequestKickoutTeam(int playerId) => Send(new C0902_tagCLeaderKickPlayer { PlayerID = (uint)playerId });
    public void RequestSetCaptainer(int playerId) => Send(new C0906_tagCTeamChangeMemberState { PlayerID = (uint)playerId, MemberLV = CaptainRank });
    public void RequestApplyForJoin(int playerId) => Send(new C0909_tagCRequestJoinTeam { PlayerID = (uint)playerId });
    public void RequestApplyForJoinByTeam(int teamId) => Send(new CB911_tagCGRequestJoinTeam { TeamID = (uint)teamId });
    [PublicApi] public void RequestQueryPlayerInTeam(int playerId) => Send(new CB306_tagCGViewPlayerShortInfo { PlayerID = (uint)playerId });

    public void RequestQueryTeamList()
    {
        var (map, line) = currentMission;
        if (map == TeamMission.CURRENTMAP_MISSION) Send(new C090B_tagCRefreshSceneTeam());
        else Send(new CB906_tagCGQueryTagMapTeam { TagMapID = (uint)map, TagMapEx = currentMission.Line, IsTagEx = (byte)(line == -1 ? 0 : 1) });
    }

    /// <summary>Applies to join another team. If the hero is in a team, the player must confirm that he leaves it.</summary>
    /// <param name="isTeam">True if the id is that of the team, false if it is that of a member.</param>
    public void ApplyLeavingOwnTeam(int id, bool isTeam = false)
    {
        if (!myTeam.inTeam) Apply();
        else if (!IsOwnTeam()) ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("PlayerJoinTeam_1"), ok =>
        {
            // While the question was open, the hero may have left his team or joined this one.
            if (!ok || IsOwnTeam()) return;
            if (myTeam.inTeam) RequestExitTeam();
            Apply();
        });

        void Apply() { if (isTeam) RequestApplyForJoinByTeam(id); else RequestApplyForJoin(id); }

        bool IsOwnTeam()
        {
            bool isOwn = myTeam.inTeam && (isTeam ? myTeam.teamId == id : myTeam.GetIndexOfMember(id) != -1);
            if (isOwn) SysNotifyMgr.Instance.ShowTip("AlreadyInTeam");
            return isOwn;
        }
    }

    /// <summary>Invites a player. If the hero has no team, one is created first.</summary>
    public void RequestInviteJoinTeam(int playerId)
    {
        if (!myTeam.inTeam) RequestCreateTeam(missionBuf.mapId, missionBuf.mapEx, levelMinBuf, levelMaxBuf);
        Send(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = (uint)playerId });
        invites.RemoveAll(one => one.playerId == playerId);
        Signals.RaiseEach(teamInvitesUpdateEvent, currentInviteType);
    }

    /// <summary>Invites players on the world channel. The server also invites some players above the level limit directly.</summary>
    public void RequestWorldInvite()
    {
        if (!myTeam.iamCaptainer) return;
        var target = myTeam.mission.mapId is TeamMission.NONE_MISSION or TeamMission.CURRENTMAP_MISSION
            ? new(lastOpenCountryMapRecorder == 0 ? Hero.MapID : lastOpenCountryMapRecorder, 0) : myTeam.mission;
        int dungeon = Dungeons.GetDungeonId(target.mapId, target.mapEx);
        var name = DungeonConfig.Get(dungeon)?.FBName ?? MapConfig.Get(target.mapId)?.Name ?? "";
        var levels = myTeam.levelMin == myTeam.levelMax ? $"{myTeam.levelMin}" : $"{myTeam.levelMin}--{myTeam.levelMax}";
        if (dungeon != 0) InviteByLevel(dungeon);
        ChatCtrl.Inst.SendInvite(Language.Get(dungeon == BigRealmDungeon ? "RealmTeamWorldInvite" : "WorldInvite", name, levels));
        SysNotifyMgr.Instance.ShowTip("SendWorldMessage");
    }

    static void InviteByLevel(int dungeon)
    {
        if (RecordReading.TryParse(GeneralDefine.teamWorldCall)?[$"{dungeon}"] is not { } levels) return;
        Send(new CB90A_tagCGInvitePlayerJoinTeamByLV { LVLimit = Numbers.ReadOr<ushort>($"{levels.First}"),
            InviteCnt = (byte)GeneralDefine.teamWorldCallInviteCount });
    }

    public void RequestAcceptInvitation(int playerId)
    {
        if (FindInvitation(playerId)) AnswerInvitation(playerId, AcceptAnswer);
    }

    public void RequestRejectInvitation(int playerId) => AnswerInvitation(playerId, RejectInvitation);

    void AnswerInvitation(int playerId, byte answer)
    {
        Send(new C0903_tagCTeamReq { PlayerID = (uint)playerId, Type = answer });
        invitations.RemoveAll(one => one.playerId == playerId);
        OnInvitationsChanged();
    }

    public void RequestAcceptApplication(int playerId) => AnswerApplication(playerId, AcceptAnswer);
    public void RequestRejectApplication(int playerId) => AnswerApplication(playerId, RejectApplication);

    void AnswerApplication(int playerId, byte answer)
    {
        Send(new C090A_tagCRequestJoinTeamReply { PlayerID = (uint)playerId, Type = answer });
        applications.RemoveAll(one => one.playerId == playerId);
        OnApplicationsChanged();
    }

    /// <summary>Both settings are decimal digits of one value: 0 accepts automatically, 1 asks the player.</summary>
    public bool autoAcceptInvitation
    {
        get => Hero.teamAutoOperateFlag % 10 == 0;
        set { if (value != autoAcceptInvitation) SendChecks(invitation: !value, application: !autoAcceptApplication); }
    }

    public bool autoAcceptApplication
    {
        get => Hero.teamAutoOperateFlag / 10 % 10 == 0;
        set => SendChecks(invitation: !autoAcceptInvitation, application: !value);
    }

    static void SendChecks(bool invitation, bool application) =>
        Send(new CB904_tagCMChangeTeamCheckState { InviteCheck = (byte)(invitation ? 1 : 0), JoinReqCheck = (byte)(application ? 1 : 0) });
}
