using Vexal.UI;

// Whether the hero can enter a dungeon, what it costs, and the requests for it.
public partial class DungeonModel
{
    const int TeamMapType = 2;

    readonly PriceChangeGuard entryPrice = new(), sweepPrice = new();

    /// <summary>Returns whether the hero can enter the dungeon now. Otherwise <c>error</c> is a <see cref="DungeonEntryError"/>.</summary>
    public bool TestChallange(Dungeon dungeon, out int error)
    {
        error = GetEnterError(dungeon);
        return error == 0;
    }

    int GetEnterError(Dungeon dungeon)
    {
        int map = dungeon.mapId;
        var row = DungeonConfig.Get(GetDungeonId(dungeon));
        if (row is null || IsEnterCountDown(map)) return DungeonEntryError.WaitingTime;
        if (Data.baseData.LV < row.LVLimitMin) return DungeonEntryError.LevelTooLow;
        // Servers can open the old battlefield without a daily limit. The wall has none until the hero has taken part.
        if (map == MapIds.OldBattlefield && DungeonOpenTimeConfig.Get(map) is not { DayTimes: > 0 }
            || map == MapIds.GuardSky && !FairyModel.Instance.completeGuardSky) return 0;
        int entered = GetEnterTimes(map);
        if (GetTotalTimes(map) - entered < 1 && DungeonOpenTimeConfig.Get(map) is not { HelpPoint: not 0 }) return DungeonEntryError.NoEntriesLeft;
        if (GetTicketCost(map, dungeon.lineId) is { id: not 0 } ticket
            && PackModel.Instance.GetItemCountByID(PackType.Item, ticket.id, includeAuction: true) < ticket.count) return DungeonEntryError.NoTickets;
        return CrossServerUtility.IsCrossServerBoss() ? DungeonEntryError.OnCrossServer : 0;
    }

    /// <summary>Tickets for the next entry. The id is 0 if it is free.</summary>
    public Item GetTicketCost(int dataMapId, int lineId) =>
        DungeonConfig.Get(GetDungeonId(dataMapId, lineId))?.GetTicketCost(GetEnterTimes(dataMapId)) ?? default;

    public Item GetSweepCost(Dungeon dungeon) =>
        DungeonConfig.Get(GetDungeonId(dungeon)) is { } row ? new(row.SweepItemID, row.SweepCostCnt) : default;

    public void SingleChallenge(int dataMapId, int lineId) => SingleChallenge(new(dataMapId, lineId));

    /// <summary>Entering a team dungeon alone means leaving the team, so the player is asked first.</summary>
    public void SingleChallenge(Dungeon dungeon)
    {
        var team = TeamModel.Instance;
        if (!team.myTeam.inTeam || MapConfig.Get(DungeonConfig.Get(GetDungeonId(dungeon))?.MapID ?? 0) is not { MapFBType: TeamMapType })
        {
            Enter(dungeon);
            return;
        }
        Confirm(Language.Get("PlayerExitTeamSolo"), () =>
        {
            team.RequestExitTeam();
            Clock.AlarmAfter(1, () => Enter(dungeon));
        });
    }

    void Enter(Dungeon dungeon)
    {
        currentDungeon = dungeon;
        CheckGroupEnter(dungeon);
    }

    public void GroupChallenge(int dataMapId, int lineId) => GroupChallenge(new(dataMapId, lineId));

    public void GroupChallenge(Dungeon dungeon)
    {
        var team = TeamModel.Instance;
        if (!team.myTeam.inTeam) Confirm(Language.Get("FBEnter_NoTeam"), () =>
        {
            team.RequestCreateTeam(dungeon.mapId, dungeon.lineId, team.myTeam.levelMin, team.myTeam.levelMax);
            WindowCenter.Instance.Open("TeamFrameWin", false, 0);
        });
        else if (!team.myTeam.iamCaptainer) SysNotifyMgr.Instance.ShowTip("DungeonGroupOnlyTeamLeader");
        else if (team.myTeam.memberCount == 1)
            ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), GroupChallengeOnlyOneTip(dungeon.mapId), isYes => { if (isYes) CheckGroupEnter(dungeon); else CancelGroupEnter(dungeon); });
        else if (team.myTeam.HasOfflineMember) Confirm(Language.Get("OfflinePlayerNotice"), () => CheckGroupEnter(dungeon));
        else CheckGroupEnter(dungeon);
    }

    static void Confirm(string question, Action onConfirmed) =>
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, isYes => { if (isYes) onConfirmed(); });

    public string GroupChallengeOnlyOneTip(int dataMapId) => Language.Get("FBEnter_OnlyYou");
    public void CheckGroupEnter(Dungeon dungeon) => RequestChallangeDungeon(dungeon.mapId, dungeon.lineId);

    /// <summary>The player doesn't want to enter alone, so the team window opens to find members.</summary>
    public void CancelGroupEnter(Dungeon dungeon)
    {
        if (WindowCenter.Instance.IsOpen("TeamFrameWin")) return;
        var team = TeamModel.Instance;
        team.currentMission = team.missionBuf = new(dungeon.mapId, dungeon.mapId == MapIds.RealmFight ? 1 : dungeon.lineId);
        WindowCenter.Instance.Open("TeamFrameWin", false, team.myTeam.inTeam ? 1 : 0);
    }

    public void RequestChallangeDungeon(int dataMapId, int lineId)
    {
        var row = DungeonConfig.Get(GetDungeonId(dataMapId, lineId));
        if (row is not null && !AssetVersionUtility.IsSceneAssetValid(row.MapID, lineId))
        {
            InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.Whole);
            return;
        }
        if (CrossServerOneVsOneModel.Instance.IsMatching)
        {
            SysNotifyMgr.Instance.ShowTip("CrossMatching8", row?.MapID ?? dataMapId);
            return;
        }
        if (CrossServerLogin.Instance.IsEnterCrossServerPreparing()) return;
        if (CrossServerUtility.IsCrossServer())
        {
            SysNotifyMgr.Instance.ShowTip("CrossMap10");
            return;
        }
        MapTransferUtility.Instance.Clear();
        // The client simulates this dungeon, so the server isn't asked.
        if (row?.MapID == MapIds.SoloDemonJar) ClientDungeonStageUtility.GotoNormalClientDungeon(row.MapID, dataMapId, lineId);
        else Send(new C0321_tagCEnterFbGameEvent { MapID = (ushort)dataMapId, LineID = (ushort)lineId });
    }

    public void RequestSweep(Dungeon dungeon)
    {
        currentDungeon = dungeon;
        if (sweepPrice.TryBegin())
            Send(new CA505_tagCMBeginFBWipeOut { MapID = (uint)dungeon.mapId, LineID = (ushort)dungeon.lineId, Cnt = 1, IsFinish = 1 });
    }

    public void ExitCurrentDungeon() => Send(new C0310_tagCExitFB());
    public void RequestBuyEnterCount(int dataMapId) { if (entryPrice.TryBegin()) Send(new CA575_tagCMBuyEnterCount { FBID = (uint)dataMapId }); }
    public void RequestClearEnterCD(int dataMapId) => Send(new CA210_tagCMClearFBCD { MapID = (uint)dataMapId });
    /// <summary>Continues with the line after the one that was won.</summary>
    public void ChallengeNextDungeonLevel() => Send(new CA508_tagCMDoFBAction { ActionType = 1, ActionInfo = (uint)(dungeonResult.lineID + 1) });

    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);
}

/// <summary>Why the hero can't enter a dungeon, see <see cref="DungeonModel.TestChallange"/>.</summary>
static class DungeonEntryError
{
    internal const int WaitingTime = 1, LevelTooLow = 2, NoEntriesLeft = 4, NoTickets = 5, OnCrossServer = 6;
}
