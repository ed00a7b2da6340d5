using static DailyQuestType;

namespace Vexal.UI;

// Leads to the place of each activity.
public partial class DailyQuestModel
{
    /// <summary>Activities that are a window: its name, its tab, and whether the daily window closes.</summary>
    static readonly Dictionary<int, (string Window, int Page, bool Leaves)> windows = new()
    {
        [IceCrystal] = ("IceCrystalVeinWin", 0, false), [BlastStove] = ("AlchemyBaseWin", 0, true), [FairyLeague] = ("UnionPanel", 4, true),
        [Prayer] = ("WelfareWin", 1, true), [WorldBoss] = ("FindPreciousFrameWin", 1, true), [DemonJar] = ("FindPreciousFrameWin", 0, true),
        [RuneTowerSweep] = ("TowerWin", 1, true), [RuneTower] = ("TowerWin", 1, true), [BossHome] = ("FindPreciousFrameWin", 2, true),
        [PersonalBoss] = ("FindPreciousFrameWin", 3, true), [ElderGods] = ("FindPreciousFrameWin", 4, true),
        [FairyGrabBoss] = ("LootPreciousFrameWin", 1, true), [DungeonAssist] = ("DungeonAssistWin", 0, false),
        [CrossServerPk] = ("CrossServerWin", 0, true), [AllianceBoss] = ("LootPreciousFrameWin", 3, false),
        [RidingPetActivity] = ("LootPreciousFrameWin", 1, true), [HazyRegion] = ("HazyRegionFrameWin", 0, true), [SkyTower] = ("TowerWin", 0, true),
        [Auction] = ("AuctionHouseWin", 0, true), [SablecrestBoss] = ("FindPreciousFrameWin", FindPreciousFrameWin.SablecrestBossTab, true),
        [CrossServerBoss] = ("CrossServerWin", 1, true), [ActivityPlace] = ("ActivityPlaceWin", 0, false),
    };

    public void GotoDailyQuest(int id)
    {
        RuneTowerWin.guideSweep = id == RuneTowerSweep;
        if (windows.TryGetValue(id, out var target)) OpenWindow(target.Window, target.Page, target.Leaves);
        else GotoOther(id);
        WindowJumpMgr.Instance.ClearJumpData();
    }

    void GotoOther(int id)
    {
        switch (id)
        {
            case Bounty: WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.BountyInterface); break;
            case GuildTask: WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.UnionTask); break;
            case FairyFeast or FairyChuanGong: Dungeons.SingleChallenge(MapIds.GuildFeast, 0); break;
            case Kirin: GotoMultipleDifficultyDungeon(id); break;
            case FairyLand or GatherSoul: GotoNormalDungeon(id, 0); break;
            case GuardSky when !GetModel<FairyModel>().SatisfyGuardSkyFairyLv():
                SysNotifyMgr.Instance.ShowTip("GuardSkyOpenLvError", GetModel<FairyModel>().guardSkyOpenFairyLv);
                break;
            case GuardSky when GetModel<FairyModel>().completeGuardSky: SysNotifyMgr.Instance.ShowTip("TheEmperor1"); break;
            case GuardSky: GotoNormalDungeon(id, 0); break;
            case Demon: GotoWithConfirmation(id, DayRemind.DUNGEON_DEMON_TIP, "TodayDungeonComplete", () => GotoNormalDungeon(id, 0)); break;
            case Nuwa: GotoWithConfirmation(id, DayRemind.DUNGEON_RELIC_TIP, "TodayDungeonComplete", () => GotoNormalDungeon(id, 0)); break;
            case Trial:
                GotoWithConfirmation(id, DayRemind.DUNGEON_TRIAL_TIP, "TodayTrialComplete",
                    () => OpenDungeonWindow(id, 0, "TrialDungeonSelectWin", true));
                break;
            case AncientBattleGround: GotoNormalDungeon(id, Dungeons.GetBelongToLine(id)); break;
            case WyTaiChi when VersionConfig.Get().isBanShu: break;
            case WyTaiChi:
                currentDailyQuest = id;
                OpenDungeonWindow(id, 0, "TaiChilDungeonEntranceWin", false);
                break;
            case HeavenBattle: OpenDungeonWindow(id, 0, "HeavenBattleWin", false); break;
            case KillMonster:
                GetModel<MapModel>().SelectHuntingMap();
                OpenWindow("LocalMapWin", 0, true);
                break;
            default: TessikCallLua.GotoLuaDailyQuest(id); break;
        }
    }

    static void OpenWindow(string window, int page, bool closesDailyWindow)
    {
        if (closesDailyWindow) WindowCenter.Instance.Close<DailyQuestWin>();
        MainScreenButton.OpenWindow(window, page);
    }

    static void OpenDungeonWindow(int id, int line, string window, bool closesDailyWindow)
    {
        Dungeons.currentDungeon = new(DailyQuestConfig.Get(id)?.RelatedID ?? 0, line);
        OpenWindow(window, 0, closesDailyWindow);
    }

    public void GotoNormalDungeon(int dailyQuestId, int lineId) => OpenDungeonWindow(dailyQuestId, lineId, nameof(NormalDungeonEntranceWin), false);

    public void GotoMultipleDifficultyDungeon(int dailyQuestId)
    {
        Dungeons.selectedKylinDungeon = default;
        OpenDungeonWindow(dailyQuestId, 0, nameof(MultipleDifficultyDungeonWin), false);
    }

    /// <summary>
    /// Asks the player for confirmation if the activity is already completed today. He can turn the question off for the rest of the day.
    /// </summary>
    void GotoWithConfirmation(int id, string reminder, string question, Action onConfirmed)
    {
        if (GetDailyQuestCompletedTimes(id) < GetDailyQuestTotalTimes(id) || DayRemind.Instance.GetDayRemind(reminder))
        {
            onConfirmed();
            return;
        }
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), Language.Get(question), Language.Get("TodayNoNotify"), (isYes, dontAskAgain) =>
        {
            if (dontAskAgain) DayRemind.Instance.SetDayRemind(reminder, 1);
            if (isYes) onConfirmed();
        });
    }
}
