namespace Vexal.UI;

// The entrance's buttons: alone, with a team, or as a sweep, which gives the rewards without a fight.
public partial class NormalDungeonEntranceWin
{
    const int TeamMap = 2;

    void StartAlone()
    {
        if (Current.mapId == FloorDungeon)
        {
            if (Model.GetEnterTimes(FloorDungeon) >= Model.GetTotalTimes(FloorDungeon))
            {
                ShowError(DungeonEntryError.NoEntriesLeft);
                return;
            }
            ChooseFloor();
        }
        bool canEnter = Model.TestChallange(Current, out int error);
        if ((canEnter || error == DungeonEntryError.NoTickets) && CanPayWithDiamonds(Current.mapId)) CheckUseMoneyDungeon();
        else if (canEnter) Model.SingleChallenge(Current);
        else ShowError(error);
    }

    /// <summary>
    /// True if missing tickets of this dungeon can be paid in diamonds. A separate window asks for that. Free entries don't need it.
    /// </summary>
    static bool CanPayWithDiamonds(int dataMapId) =>
        dataMapId is MapIds.IceVein or MapIds.FairyLand && GeneralDefine.dungeonCanUseMoneyIds.Contains(dataMapId)
        && Model.GetTicketCost(dataMapId, Current.lineId).count > 0;

    static void CheckUseMoneyDungeon()
    {
        int map = Current.mapId;
        var team = TeamModel.Instance;
        if (!team.myTeam.inTeam || MapConfig.Get(map) is not { MapFBType: TeamMap })
        {
            OpenTicketWindow(map);
            return;
        }
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("PlayerExitTeamSolo"), isYes =>
        {
            if (!isYes) return;
            team.RequestExitTeam();
            Clock.AlarmAfter(1, () => OpenTicketWindow(map));
        });
    }

    static void OpenTicketWindow(int map)
    {
        DungeonSuppliesLackWin.lackType = map == MapIds.IceVein ? DungeonSuppliesLackWin.LackType.SingleIceCrystal
            : DungeonSuppliesLackWin.LackType.FairyLand;
        WindowCenter.Instance.Open<DungeonSuppliesLackWin>();
    }

    static void FindTeam()
    {
        TeamModel.Instance.RequestAutoMatchTeam(new TeamMission(Current.mapId, Current.lineId));
        MainScreenButton.OpenWindow("TeamFrameWin", 1);
    }

    static bool CheckCanEnter()
    {
        if (Model.TestChallange(Current, out int error)) return true;
        ShowError(error);
        return false;
    }

    static bool CanBuyEntry() => DungeonOpenTimeConfig.Get(Current.mapId) is { BuyTimesID: not 0 and var privilege }
        && Model.GetBoughtTimes(Current.mapId) < VipModel.Instance.GetVipPrivilegeCnt(privilege);

    /// <summary>Shows the tip for an error of <see cref="DungeonModel.TestChallange"/>. If tickets are missing, it shows where to get them.</summary>
    static void ShowError(int error)
    {
        if (error == DungeonEntryError.NoTickets) ItemTipUtility.Show(Config?.TicketID ?? 0);
        else if (error == DungeonEntryError.NoEntriesLeft)
            SysNotifyMgr.Instance.ShowTip(CanBuyEntry() ? "Dungeon_BuyMore" : "GeRen_qorth_268121");
        else if (error == DungeonEntryError.LevelTooLow) SysNotifyMgr.Instance.ShowTip("Dungeon_NeedsLevel", Config?.LVLimitMin);
        else if (error switch
        {
            DungeonEntryError.WaitingTime => "DungeoninCoolTime",
            DungeonEntryError.OnCrossServer => "CrossMap10",
            _ => null,
        } is { } tipKey)
            SysNotifyMgr.Instance.ShowTip(tipKey);
    }

    static void Sweep()
    {
        var (level, limit) = (PlayerDatas.Instance.baseData.LV, Config?.SweepLVLimit ?? 0);
        bool passed = Model.GetGrade(Current) >= 1;
        if (Model.GetDataMapIdByMapId((int)PlayerDatas.Instance.baseData.MapID) == Current.mapId) SysNotifyMgr.Instance.ShowTip("SweepFB_1");
        else if (!passed && level >= limit) SysNotifyMgr.Instance.ShowTip("Unlock_BJMopUp1");
        else if (level < limit) SysNotifyMgr.Instance.ShowTip(passed ? "Unlock_BJMopUp3" : "Unlock_BJMopUp2", limit);
        else if (Model.IsEnterCountDown(Current.mapId)) SysNotifyMgr.Instance.ShowTip("DungeoninCoolTime");
        else DungeonSweepWin.AskOrSweep(Current);
    }
}
