namespace Vexal.UI;

public enum TeammatePrepareState { UnPrepared, Prepared, Rejected }

/// <summary>State of a ready check: which members are ready for the dungeon that the captain has chosen.</summary>
public partial class TeamPrepare
{
    public int mapId, mapEx;
    public bool isError;
    public readonly Dictionary<int, TeammatePrepareState> playerStates = [];

    public bool isPreparing => !IsAllOk() && !isError && !IsReject();
    public bool IsAllOk() => playerStates.Values.All(static state => state == TeammatePrepareState.Prepared);
    public bool IsReject() => playerStates.ContainsValue(TeammatePrepareState.Rejected);
    public TeammatePrepareState GetPlayerPrepareSate(int playerId) => playerStates.GetValueOrDefault(playerId);
    public bool OnlyCaptainerPrepared(int captainerId) => GetPlayerPrepareSate(captainerId) == TeammatePrepareState.Prepared
        && playerStates.Values.Count(static state => state == TeammatePrepareState.Prepared) == 1;

    public void UpdatePrepareState(HB911_tagGCTeamEnterFBPrepare record)
    {
        (mapId, mapEx, isError) = ((int)record.TagMapID, record.TagMapEx, record.IsPrepareErr == 1);
        playerStates.Clear();
        foreach (var member in record.MemStateList ?? []) playerStates[(int)member.PlayerID] = (TeammatePrepareState)member.PrepareState;
    }
}

// The captain starts a ready check. When all members are ready, the server moves them into the dungeon.
public partial class TeamModel
{
    const string ReadyWindow = "TeamPrepareWin";

    public TeamPrepare teamPrepare { get; } = new();
    /// <summary>Start of the last ready check by <see cref="Clocks.ExactReal"/>, or minus infinity if there is none.</summary>
    public double prepareBeginTime { get; private set; } = double.NegativeInfinity;

    public event Action? memberPrepareStateChangeEvent;

    public void RequestPrepareEnterDungeon(bool prepare)
    {
        var duels = CrossServerOneVsOneModel.Instance;
        if (duels.IsMatching) duels.SendCrossMatch(0);
        Send(new CB909_tagCGTeamMemberPrepare { PrepareState = (byte)(prepare ? TeammatePrepareState.Prepared : TeammatePrepareState.Rejected) });
    }

    public void OnUpdateDungeonPrepareState(HB911_tagGCTeamEnterFBPrepare record)
    {
        // A player whose client hasn't downloaded all assets yet can't enter.
        if (!AssetVersionUtility.IsUnpriorAssetDownLoadOk())
        {
            RequestPrepareEnterDungeon(false);
            return;
        }
        teamPrepare.UpdatePrepareState(record);
        if (!teamPrepare.isError) Signals.RaiseEach(memberPrepareStateChangeEvent);
        if (!teamPrepare.isPreparing)
        {
            prepareBeginTime = double.NegativeInfinity;
            if (!teamPrepare.IsAllOk() || teamPrepare.isError) WindowCenter.Instance.Close(ReadyWindow);
        }
        else if (myTeam.TryGetMember(0, out var captain) && teamPrepare.OnlyCaptainerPrepared(captain.id)
            && !WindowCenter.Instance.IsOpen(ReadyWindow))
        {
            prepareBeginTime = Clocks.ExactReal;
            WindowCenter.Instance.Open(ReadyWindow);
        }
    }
}
