using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>One member of the hero's team.</summary>
public partial class Teammate
{
    public int id, realm, job, jobLevel, level, mapId, lineId;
    public bool isCaptainer, online;
    public string mateName = "";
}

/// <summary>The hero's own team. He is in one as long as it has members.</summary>
public partial class MyTeam
{
    readonly List<Teammate> members = [];
    int m_TeamId;

    public int teamId { get => inTeam ? m_TeamId : 0; set => m_TeamId = value; }
    public bool inTeam => members.Count > 0;
    /// <summary>Whom the team takes.</summary>
    [StandIn("Social/Teams")] public int levelMin => 1;
    [StandIn("Social/Teams")] public int levelMax => GeneralDefine.playerMaxLevel;
    public int onlineCount => members.Count(static one => one.online);
    public bool HasOffline => members.Exists(static one => !one.online);
    public int memberCount => members.Count;
    public bool iamCaptainer => TryGetMemberByPlayerId((int)PlayerDatas.Instance.PlayerId, out var me) && me.isCaptainer;

    public bool TryGetMember(int index, [NotNullWhen(true)] out Teammate? mate) => (mate = members.ElementAtOrDefault(index)) is not null;
    public bool TryGetMemberByPlayerId(int playerId, [NotNullWhen(true)] out Teammate? mate) => (mate = members.Find(one => one.id == playerId)) is not null;
    public int GetIndexOfMember(int playerId) => members.FindIndex(one => one.id == playerId);

    /// <summary>The captain comes first.</summary>
    public void UpdateMembers(IEnumerable<Teammate> mates)
    {
        Teammate[] sorted = [.. mates.OrderByDescending(one => one.isCaptainer)];
        members.Clear();
        members.AddRange(sorted);
    }

    public void ClearMembers() => members.Clear();
}
