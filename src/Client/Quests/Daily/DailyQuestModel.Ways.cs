namespace Vexal.UI;

// Where each activity is done.
public partial class DailyQuestModel
{
    const int Trial = 9, WordTowers = 21, HangUp = 28;

    /// <summary>Those that are a window: its name, its page, and whether the day's window goes.</summary>
    static readonly Dictionary<int, (string Window, int Page, bool Leaves)> windows = new()
    {
        [2] = ("IceCrystalVeinWin", 0, false), [4] = ("AlchemyBaseWin", 0, true), [13] = ("UnionPanel", 4, true), [Wishes] = ("WelfareWin", 1, true),
        [16] = ("FindPreciousFrameWin", 1, true), [17] = ("FindPreciousFrameWin", 0, true), [19] = ("TowerWin", 1, true),
        [21] = ("TowerWin", 1, true),
        [24] = ("FindPreciousFrameWin", 2, true), [25] = ("FindPreciousFrameWin", 3, true), [26] = ("FindPreciousFrameWin", 4, true),
        [27] = ("LootPreciousFrameWin", 1, true), [29] = ("DungeonAssistWin", 0, false), [31] = ("CrossServerWin", 0, true),
        [32] = ("LootPreciousFrameWin", 3, false),
        [34] = ("LootPreciousFrameWin", 1, true), [35] = ("HazyRegionFrameWin", 0, true), [36] = ("TowerWin", 0, true),
        [37] = ("AuctionHouseWin", 0, true),
        [38] = ("FindPreciousFrameWin", FindPreciousFrameWin.Doors, true), [39] = ("CrossServerWin", 1, true), [41] = ("ActivityPlaceWin", 0, false),
    };

    public void GotoDailyQuest(int id)
    {
        RuneTowerWin.guideSweep = id == ReadAgain;
        if (windows.TryGetValue(id, out var way)) Lead(way.Window, way.Page, way.Leaves);
        else Go(id);
        WindowJumpMgr.Instance.ClearJumpData();
    }

    void Go(int id)
    {
        switch (id)
        {
            case 1: WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.BountyInterface); break;
            case 18: WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.UnionTask); break;
            case 3 or 40: Dungeons.SingleChallenge(MapIds.GuildFeast, 0); break;
            case 5: GotoMultipleDifficultyDungeon(id); break;
            case 6 or 30: GotoNormalDungeon(id, 0); break;
            case GuardSky when !Of<FairyModel>().SatisfyGuardSkyFairyLv():
                SysNotifyMgr.Instance.ShowTip("GuardSkyOpenLvError", Of<FairyModel>().guardSkyOpenFairyLv);
                break;
            case GuardSky when Of<FairyModel>().completeGuardSky: SysNotifyMgr.Instance.ShowTip("TheEmperor1"); break;
            case GuardSky: GotoNormalDungeon(id, 0); break;
            case 8: GoAlthoughDone(id, DayRemind.DUNGEON_DEMON_TIP, "TodayDungeonComplete", () => GotoNormalDungeon(id, 0)); break;
            case 11: GoAlthoughDone(id, DayRemind.DUNGEON_RELIC_TIP, "TodayDungeonComplete", () => GotoNormalDungeon(id, 0)); break;
            case Trial:
                GoAlthoughDone(id, DayRemind.DUNGEON_TRIAL_TIP, "TodayTrialComplete", () => Prepare(id, 0, "TrialDungeonSelectWin", true));
                break;
            case 10: GotoNormalDungeon(id, Dungeons.GetBelongToLine(id)); break;
            case Dice when VersionConfig.Get().isBanShu: break;
            case Dice:
                currentDailyQuest = id;
                Prepare(id, 0, "TaiChilDungeonEntranceWin", false);
                break;
            case 14: Prepare(id, 0, "HeavenBattleWin", false); break;
            case HangUp:
                var maps = Of<MapModel>();
                maps.wannaLookLocalMap = MapEventPointConfig.Get(maps.GetRecommendHangPoint())?.DataMapID ?? 0;
                Lead("LocalMapWin", 0, true);
                break;
            default: TessikCallLua.GotoLuaDailyQuest(id); break;
        }
    }

    /// <summary>There is somewhere to go. A place that nobody has built yet offers nothing.</summary>
    internal static bool HasPlace(int id) => UILoader.HasWindow(id switch
    {
        Trial => "TrialDungeonSelectWin", Dice => "TaiChilDungeonEntranceWin", HeavenBattle => "HeavenBattleWin", Wishes => "PrayerWin",
        ReadAgain or WordTowers => "RuneTowerWin", 1 => "TaskWin", 18 => "FairyAuTaskWin", Arena => "CrossServerOneVsOneWin",
        _ => windows.GetValueOrDefault(id).Window ?? nameof(DailyQuestWin),
    });

    static void Lead(string window, int page, bool leaves)
    {
        if (leaves && UILoader.HasWindow(window)) WindowCenter.Instance.Close<DailyQuestWin>();
        HudDoor.Lead(window, page);
    }

    static void Prepare(int id, int line, string window, bool leaves)
    {
        Dungeons.currentDungeon = new(DailyQuestConfig.Get(id)?.RelatedID ?? 0, line);
        Lead(window, 0, leaves);
    }

    public void GotoNormalDungeon(int dailyQuestId, int lineId) => Prepare(dailyQuestId, lineId, nameof(NormalDungeonEntranceWin), false);

    public void GotoMultipleDifficultyDungeon(int dailyQuestId)
    {
        Dungeons.selectedKylinDungeon = default;
        Prepare(dailyQuestId, 0, nameof(MultipleDifficultyDungeonWin), false);
    }

    /// <summary>Nothing is left for him there today, so he is asked once whether he wants to go all the same.</summary>
    void GoAlthoughDone(int id, string reminder, string question, Action go)
    {
        if (GetDailyQuestCompletedTimes(id) < GetDailyQuestTotalTimes(id) || DayRemind.Instance.GetDayRemind(reminder))
        {
            go();
            return;
        }
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), Language.Get(question), Language.Get("TodayNoNotify"), (isYes, never) =>
        {
            if (never) DayRemind.Instance.SetDayRemind(reminder, 1);
            if (isYes) go();
        });
    }
}
