using Vexal.UI;
using State = Vexal.UI.DailyQuestModel.DailyQuestState;

/// <summary>
/// Prepares the windows to which an achievement leads. They read the achievement from here and highlight the next step. Some need a preselected
/// boss, item or activity. If the activity is not available now, a notice says why.
/// </summary>
public static class AchievementGoto
{
    /// <summary>Achievement types for which a window highlights a fixed control.</summary>
    public const int GodWeapon = 8, MountDomesticated = 10, SignInAchievement = 16, RandomWorldChat = 20, MarketPutOn = 21, CreateOrJoinFairy = 31,
        RolePoint = 41, RuneLevelUp = 45, RealmLevelUp = 50, SpiritPetAdvanced = 58, LifeGemLevel = 60, AtkGemLevel = 61, RuneResolve = 68,
        RealmDungeonHelp = 79, CoinPrayer = 81, RandomFairyChat = 93, MethodToUpgrade1 = 100, RealmDungeon = 103, RealmSit = 104,
        EquipmentDonated = 106,
        EquipRune1 = 108, SpiritPetDan = 108, EquipRune2 = 109, ExcuteSkill = 109, FairySalary = 113, ExpPrayer = 123;

    static readonly int[] fixedTypes = [8, 10, 16, 20, 21, 31, 35, 41, 44, 45, 50, 58, 60, 61, 68, 79, 93, 100, 103, 104, 106, 108, 109, 113];
    static readonly int[] typesWithoutPreselection = [37, 42, 51, 66, 92, 95, 97, 110, 114];

    /// <summary>The achievement that the player is being guided to, or 0 for none. Windows reset it once they have shown their hint.</summary>
    public static int guideAchievementId { get; set; }
    /// <summary>Its type, for hints that always highlight the same control.</summary>
    public static int achievementType { get; set; }

    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static void ShowTip(string tipKey) => SysNotifyMgr.Instance.ShowTip(tipKey);

    internal static void ProcessAchievementGotoGuide(SuccessConfig row)
    {
        int first = row.Condition.FirstOrDefault();
        if (Array.IndexOf(fixedTypes, row.Type) >= 0) achievementType = row.Type;
        bool isGuided = row.Type switch
        {
            4 or 54 => SelectActivity(DailyQuestType.Trial, null, "Achievement_54"),
            7 => SelectActivity(DailyQuestType.Kirin, "Achievement_49"),
            46 or 62 => SelectActivity(DailyQuestType.FairyLand, "Achievement_46"),
            63 or 128 => SelectActivity(DailyQuestType.Nuwa, "Achievement_63", locked: "Achievement_63_2"),
            125 => SelectActivity(DailyQuestType.IceCrystal, "Achievement_125"),
            36 or 136 => GotoKillNpc(first),
            81 => GotoDungeonInspire(first),
            49 => GotoKylin_49(first),
            99 => GotoBuyDungeonTimes(first),
            69 => SelectRecipe(row),
            94 => SelectBagItem(row, first),
            96 => SelectStoreItem(first),
            115 => GotoStove(),
            129 => SelectDivineBeast(first),
            _ => achievementType != 0 || Array.IndexOf(typesWithoutPreselection, row.Type) >= 0,
        };
        if (isGuided) guideAchievementId = row.ID;
    }

    /// <summary>Selects the activity in the daily list. Returns false and shows a notice if it isn't available now.</summary>
    static bool SelectActivity(int id, string? canBuy, string done = "AchievementDungeonCompleted", string? locked = null)
    {
        var day = GetModel<DailyQuestModel>();
        day.wannaLookDailyQuest = id;
        var state = day.GetQuestState(id);
        var tipKey = state switch { State.CanBuyTimes => canBuy, State.Completed => done, State.Locked => locked, _ => null };
        if (tipKey is not null) ShowTip(tipKey);
        return state == State.Normal;
    }

    /// <summary>Handles bosses in dungeons. Returns false for all others, to which the hero simply walks.</summary>
    static bool GotoKillNpc(int npc)
    {
        if (!GAStaticDefine.TryGetMapNPCLocation(npc, out var location) || MapConfig.Get(location.mapId) is not { MapFBType: not 0 }) return false;
        int map = GetModel<DungeonModel>().GetDataMapIdByMapId(location.mapId);
        if (map == MapIds.DemonJar) return SelectDemonJarBoss(npc);
        if (map != MapIds.IceVein) return false;
        var day = GetModel<DailyQuestModel>();
        day.wannaLookDailyQuest = DailyQuestType.IceCrystal;
        var state = day.GetQuestState(DailyQuestType.IceCrystal);
        if (state == State.Completed) ShowTip("Achievement_36_2");
        return state is State.Normal or State.CanBuyTimes;
    }

    static bool SelectDemonJarBoss(int npc)
    {
        var (jar, bosses) = (GetModel<DemonJarModel>(), GetModel<FindPreciousModel>());
        (jar.selectedBoss, jar.lockSelectedBoss) = (npc, true);
        bool unlocked = bosses.IsBossUnlock(npc), alive = bosses.IsBossAlive(npc);
        if (!unlocked) ShowTip("DemonJar_Text2"); else if (!alive) ShowTip("Achievement_36_1");
        return unlocked && alive;
    }

    static bool GotoDungeonInspire(int map)
    {
        if (map == MapIds.FairyLand)
        {
            var day = GetModel<DailyQuestModel>();
            day.wannaLookDailyQuest = DailyQuestType.FairyLand;
            var state = day.GetQuestState(DailyQuestType.FairyLand);
            if (state == State.CanBuyTimes) ShowTip("Achievement_81_1");
            return state == State.Normal;
        }
        var (jar, bosses) = (GetModel<DemonJarModel>(), GetModel<FindPreciousModel>());
        if (map != MapIds.DemonJar || jar.GetRecommendBoss() is not (> 0 and var npc)) return false;
        (jar.selectedBoss, jar.lockSelectedBoss) = (npc, true);
        if (bosses.IsBossAlive(npc)) return true;
        if (!bosses.IsBossUnlock(npc)) ShowTip("DemonJar_Text2");
        ShowTip("Achievement_81_2");
        return false;
    }

    static bool GotoKylin_49(int degree)
    {
        var dungeons = GetModel<DungeonModel>();
        dungeons.currentDungeon = dungeons.selectedKylinDungeon = new(MapIds.KylinHalls, degree - 1);
        return true;
    }

    static bool GotoBuyDungeonTimes(int map)
    {
        var dungeons = GetModel<DungeonModel>();
        bool canBuyMore = dungeons.GetBoughtTimes(map) < dungeons.GetBuyTimesLimit(map);
        if (!canBuyMore) ShowTip("Achievement_99");
        return canBuyMore;
    }

    /// <summary>Achievements that count any recipe have no condition, so nothing is preselected.</summary>
    static bool SelectRecipe(SuccessConfig row)
    {
        if (row.Condition2.Length == 0) return true;
        int[] kinds = [.. row.Condition2.Split('|').Select(static part => Numbers.ReadOr<int>(part))];
        int page = row.Jump switch { 18 => 2, 20 => 4, 21 => 5, _ => 1 };
        GetModel<ComposeWinModel>().SetJumpToModel(page, kinds.ElementAtOrDefault(0), kinds.ElementAtOrDefault(1));
        return true;
    }

    static bool SelectBagItem(SuccessConfig row, int item)
    {
        const int bag = 5;
        if (row.Jump == bag) GetModel<PackModel>().SetLookIndex(GetModel<PackModel>().GetItemGUIDByID(item, true), 5);
        return true;
    }

    static bool SelectStoreItem(int item)
    {
        if (item > 0) GetModel<StoreModel>().SetJumpToModel(item);
        return true;
    }

    /// <summary>Without an alchemy stove, the treasure that unlocks it is selected.</summary>
    static bool GotoStove()
    {
        const int stoveTreasure = 301;
        if (GetModel<AlchemyModel>().stoveLevel < 1)
            (GetModel<TreasureModel>().currentCategory, GetModel<TreasureModel>().selectedTreasure) = (TreasureCategory.Fairy, stoveTreasure);
        return true;
    }

    static bool SelectDivineBeast(int id)
    {
        GetModel<DogzModel>().presentSelectDogz = id;
        return true;
    }
}
