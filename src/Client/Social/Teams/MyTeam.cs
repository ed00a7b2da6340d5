using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>A member of the hero's team.</summary>
public partial class Teammate
{
    const int CaptainRank = 2, OnlineState = 1;

    public int id, realm, job, jobLevel, level, mapId, lineId;
    public bool isCaptainer, online;
    public string mateName = "";

    public Teammate() { }
    public Teammate(HB902_tagGCTeamMemberInfo.tagMember member) => UpdateMate(member);

    public void UpdateMate(HB902_tagGCTeamMemberInfo.tagMember member)
    {
        id = (int)member.PlayerID;
        isCaptainer = member.MemberLV == CaptainRank;
        mateName = UIHelper.FormatPlayerText(member.Name);
        realm = member.RealmLV;
        job = member.Job;
        jobLevel = member.JobLevel;
        level = member.LV;
        online = member.PlayerState == OnlineState;
        UpdateMap((int)member.MapID, member.LineID);
    }

    public void UpdateMap(int map, int line) => (mapId, lineId) = (map, line);
}

/// <summary>The hero's team. He is in a team if it has members.</summary>
public partial class MyTeam
{
    public const int MaxMembers = 4;

    readonly List<Teammate> members = [];
    int m_TeamId;
    TeamMission m_Mission = new(TeamMission.CURRENTMAP_MISSION, 0);

    public readonly TeamAutoPrepare autoPrepare = new();

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public int teamId { get => inTeam ? m_TeamId : 0; set => m_TeamId = value; }
    /// <summary>Levels that the team accepts.</summary>
    public int levelMin { get; set; } = 1;
    public int levelMax { get; set; } = GeneralDefine.playerMaxLevel;
    public bool inTeam => members.Count > 0;
    public int memberCount => members.Count;
    public bool isFull => members.Count >= MaxMembers;
    public bool HasOfflineMember => members.Exists(static one => !one.online);
    public bool iamCaptainer => TryGetMemberByPlayerId((int)PlayerDatas.Instance.PlayerId, out var me) && me.isCaptainer;
    /// <summary>Percentage by which each team member on the same map raises the experience from monsters.</summary>
    public const int ExpPercentPerMember = 10;
    public int nearByCount => members.Count(static one => one.id != (int)PlayerDatas.Instance.PlayerId && one.mapId == Hero.MapID);

    /// <summary>The automatic ready state only holds for one target, so it may end when the target changes.</summary>
    public TeamMission mission
    {
        get => m_Mission;
        set
        {
            if (m_Mission == value) return;
            m_Mission = value;
            if (autoPrepare is { auto: true, cancelWhenTargetChange: true }) autoPrepare.CancelAutoPrepare();
        }
    }

    /// <summary>The levels that a team accepts. Without an upper limit only the lowest one is named.</summary>
    internal static string GetLevelText(int min, int max) =>
        max < GeneralDefine.playerMaxLevel ? Language.Get("Team_Levels", min, max) : Language.Get("Team_LevelsFrom", min);

    public int GetOnlineMemberCount() => members.Count(static one => one.online);
    public bool TryGetMember(int index, [NotNullWhen(true)] out Teammate? mate) => (mate = members.ElementAtOrDefault(index)) is not null;
    public bool TryGetMemberByPlayerId(int playerId, [NotNullWhen(true)] out Teammate? mate) =>
        (mate = members.Find(one => one.id == playerId)) is not null;
    public int GetIndexOfMember(int playerId) => members.FindIndex(one => one.id == playerId);
    [PublicApi] public int GetAnyNearByMember() => members.Find(static one => one.mapId == Hero.MapID && one.lineId == Hero.FBID)?.id ?? 0;

    /// <summary>The captain comes first.</summary>
    public void UpdateMembers(IEnumerable<Teammate> mates)
    {
        var (first, wasInTeam) = (members.FirstOrDefault()?.id ?? 0, inTeam);
        Teammate[] sorted = [.. mates.OrderByDescending(static one => one.isCaptainer)];
        members.Clear();
        members.AddRange(sorted);
        bool otherCaptain = first != (members.FirstOrDefault()?.id ?? 0);
        if (!wasInTeam && inTeam || otherCaptain && autoPrepare is { auto: true, cancelWhenCaptainerChange: true }) autoPrepare.CancelAutoPrepare();
    }

    public void ClearMembers() => members.Clear();
}

/// <summary>Settings for the automatic ready state: the hero confirms for a dungeon without being asked.</summary>
public class TeamAutoPrepare
{
    public int mapId { get; private set; }
    public int mapEx { get; private set; }
    public bool cancelWhenTargetChange { get; private set; } = true;
    public bool cancelWhenCaptainerChange { get; private set; }

    public event Action? autoPrepareChangeEvent;

    public bool auto
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(autoPrepareChangeEvent);
        }
    }

    public void SetAutoPreapare(int mapId, int mapEx, bool cancelWhenTargetChange, bool cancelWhenCaptainerChange)
    {
        Set(mapId, mapEx, cancelWhenTargetChange, cancelWhenCaptainerChange);
        auto = true;
    }

    public void CancelAutoPrepare()
    {
        Set(0, 0, true, false);
        auto = false;
    }

    void Set(int map, int line, bool endsWithTarget, bool endsWithCaptain) =>
        (mapId, mapEx, cancelWhenTargetChange, cancelWhenCaptainerChange) = (map, line, endsWithTarget, endsWithCaptain);

    /// <summary>True if the automatic ready state applies to this ready check.</summary>
    internal bool AppliesTo(TeamPrepare check) => auto && (!cancelWhenTargetChange || (mapId, mapEx) == (check.mapId, check.mapEx));
}
