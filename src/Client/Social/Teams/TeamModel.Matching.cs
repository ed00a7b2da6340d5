namespace Vexal.UI;

// Automatic matching: the server brings players with the same target together. It stops after a time limit.
public partial class TeamModel
{
    const int AssistTarget = 2;
    const byte TeamDungeonType = 2;

    Clock? matchingClock;
    /// <summary>The player has cancelled the matching, but the server hasn't confirmed it.</summary>
    bool isCancelled;

    /// <summary>By <see cref="Clocks.ExactReal"/>.</summary>
    public double matchingEndTime { get; private set; }
    public event Action? matchingStateChangeEvent;

    /// <summary>The state that the server has reported. Requests to start or stop matching don't change it.</summary>
    public bool isMatching
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!value) StartDungeonIfFull();
            Clock.Stop(matchingClock);
            (matchingClock, isCancelled) = (null, false);
            if (value)
            {
                matchingEndTime = Clocks.ExactReal + GeneralDefine.teamMatchingTimeOut;
                matchingClock = Clock.AlarmAfter(GeneralDefine.teamMatchingTimeOut, GiveUp);
            }
            Signals.RaiseEach(matchingStateChangeEvent);
        }
    }

    /// <summary>If matching has filled the team, the captain's client starts the dungeon, unless the captain has cancelled the matching.</summary>
    void StartDungeonIfFull()
    {
        var (map, line) = myTeam.mission;
        if (!isCancelled && myTeam is { isFull: true, iamCaptainer: true } && MapConfig.Get(map) is { MapFBType: TeamDungeonType })
            GroupDungeonChallengeProcessor.Instance.GroupChallengeDungeon(map, line, true);
    }

    void GiveUp()
    {
        if (!isMatching) return;
        SysNotifyMgr.Instance.ShowTip("TeamMatchingTimeOut");
        RequestCancelAutoMatchTeam();
    }

    bool CanStartMatching()
    {
        if (!myTeam.inTeam || myTeam.iamCaptainer) return true;
        SysNotifyMgr.Instance.ShowTip("DungeonGroupAutoOnlyLeader");
        return false;
    }

    /// <summary>Starts matching for this target.</summary>
    public void RequestAutoMatchTeam(TeamMission mission)
    {
        if (CrossServerUtility.IsCrossServer() || ClientCrossServerOneVsOne.isClientCrossServerOneVsOne)
            SysNotifyMgr.Instance.ShowTip("CrossMatching3");
        else if (!CanStartMatching()) return;
        else if (myTeam.isFull) SysNotifyMgr.Instance.ShowTip("AutoMatchingCannotJoinTeam");
        else
        {
            if (mission != myTeam.mission)
            {
                var (min, max) = GetLevelRange(mission.mapId, mission.mapEx);
                missionBuf = mission;
                RequestAmendTeamInfo(mission, min, max);
            }
            SendMatchRequest(mission.mapId, (ushort)mission.mapEx);
        }
    }

    /// <param name="myTeam">True for the target of the hero's team, false for the target selected in the list of teams.</param>
    public void RequestAutoMatchTeam(bool myTeam)
    {
        if (!CanStartMatching()) return;
        var mission = this.myTeam.inTeam ? this.myTeam.mission : missionBuf;
        if (!myTeam) RequestAutoMatchTeam(currentMission);
        else SendMatchRequest(mission.mapId == TeamMission.CURRENTMAP_MISSION ? TeamMission.NONE_MISSION : mission.mapId, mission.Line);
    }

    public void RequestAssistAutoMatch() { if (!myTeam.inTeam && !isMatching) SendMatchRequest(AssistTarget, 0); }

    static void SendMatchRequest(int map, ushort line) => Send(new CB907_tagCGAutoMatchTeam { TagMapID = (uint)map, TagMapEx = line });

    public void RequestCancelAutoMatchTeam()
    {
        isCancelled = true;
        Send(new CB908_tagCGCancelMatchTeam());
    }
}
