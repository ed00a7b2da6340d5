using State = Vexal.UI.DailyQuestModel.DailyQuestState;

namespace Vexal.UI;

// Leads the player to where an achievement can be done: sets up the hints there, then opens a window, walks to an NPC or shows a tip.
public partial class AchievementModel
{
    const int HuntingTipItemId = 2103, CopperTipItemId = 2100, EquipTipItemId = 2108, BagRow = 5;
    const byte AnyLine = 255;

    /// <summary>Quality → item whose tip says where equipment of that quality comes from.</summary>
    static readonly Dictionary<int, int> equipQualityItemIdTables = new() { [1] = 2110, [2] = 2111, [3] = 2112, [4] = 2113, [5] = 2114 };

    static PackModel playerPack => PackModel.Instance;
    static TaskModel taskmodel => TaskModel.Instance;
    static DailyQuestModel dailyQuestModel => DailyQuestModel.Instance;
    static WindowCenter Windows => WindowCenter.Instance;

    public void GotoCompleteAchievement(int achievementId)
    {
        if (SuccessConfig.Get(achievementId) is not { } row) return;
        AchievementGoto.guideAchievementId = AchievementGoto.achievementType = 0;
        AchievementGoto.ProcessAchievementGotoGuide(row);
        if (row.Jump != 0) GotoCompleteByJump(row.Jump);
        else Navigate(row);
    }

    public void GotoCompleteByJump(int jump) => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)jump);

    static void Navigate(SuccessConfig row)
    {
        int first = row.Condition.FirstOrDefault(), quality = row.Condition.ElementAtOrDefault(1);
        switch (row.Type)
        {
            case 1 when PlayerDatas.Instance.baseData.LV >= GeneralDefine.achievementEarlierStageLevel: ItemTipUtility.Show(HuntingTipItemId); break;
            case 1: ContinueMainQuest(); break;
            case 3: GotoQuest(row); break;
            case 4 or 86: OpenHuntingGround(); break;
            case 5 or 29 or 139: GotoBounty(); break;
            case 13: ItemTipUtility.Show(CopperTipItemId); break;
            case 36 or 136:
                OpenMainInterface();
                MapTransferUtility.Instance.MoveToNPC(first, 0, false);
                break;
            case 37: GotoPosition(row); break;
            case 38: ShowPieceInBag(GetHighestSorceEquipByPlace([first]), 0, isGuided: false); break;
            case 39 when GetBetterEquipByPlace() is { Length: > 0 } better: ShowPieceInBag(better, 0, isGuided: true, row.ID); break;
            case 39 when PlayerDatas.Instance.baseData.LV < GeneralDefine.achievementEarlierStageLevel: ContinueMainQuest(); break;
            case 39: ItemTipUtility.Show(GetQualityTipItemId(quality)); break;
            case 82: ShowPieceInBag(GetBetterEquipByPlace([3, 4, 5, 6, 7]), first, isGuided: true, row.ID); break;
            case 83: ShowPieceInBag(GetBetterEquipByPlace([1, 2]), first, isGuided: true, row.ID); break;
            case 84: ShowPieceInBag(GetBetterEquipByPlace([9, 10]), first, isGuided: false); break;
            case 85: ShowPieceInBag(GetBetterEquipByPlace([8]), first, isGuided: false); break;
            case 90: ShowPieceInBag(GetBetterEquipByPlace([11]), 0, isGuided: false); break;
            case 109: GotoSkill(row); break;
            case 116: ItemTipUtility.Show(first); break;
            default: OpenMainInterface(); break;
        }
    }

    static void OpenMainInterface()
    {
        Windows.Close("TreasureBaseWin");
        Windows.Close<DailyQuestWin>();
        Windows.Open<MainInterfaceWin>();
    }

    static void ContinueMainQuest()
    {
        OpenMainInterface();
        taskmodel.ContinueQuest(taskmodel.currentMission);
    }

    static void GotoQuest(SuccessConfig row)
    {
        const int unknown = -1;
        int quest = row.Condition.FirstOrDefault();
        OpenMainInterface();
        if (taskmodel.GetQuestState(quest) != unknown) { taskmodel.ContinueQuest(quest); return; }
        int[] npcAndLevel = [.. row.Condition2.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(static part => Numbers.ReadOr<int>(part))];
        if (npcAndLevel.Length == 0 || npcAndLevel[0] == 0) return;
        if (npcAndLevel.Length > 1 && PlayerDatas.Instance.baseData.LV < npcAndLevel[1])
            SysNotifyMgr.Instance.ShowTip("AchievementLVLimit", npcAndLevel[1]);
        else MapTransferUtility.Instance.MoveToNPC(npcAndLevel[0], 0, false);
    }

    static void OpenHuntingGround()
    {
        Windows.Close("TreasureBaseWin");
        MapModel.Instance.SelectHuntingMap();
        Windows.Open<LocalMapWin>();
    }

    static void GotoBounty()
    {
        const int function = FuncIds.Bounties, bounty = 1;
        if (!FuncOpen.Instance.IsFuncOpen(function)) FuncOpen.Instance.ProcessorFuncErrorTip(function);
        else if (dailyQuestModel.GetQuestState(bounty) == State.Completed) SysNotifyMgr.Instance.ShowTip("AchievementDungeonCompleted");
        else if (MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID)) SysNotifyMgr.Instance.ShowTip("InDungeon_CantGo");
        else
        {
            OpenMainInterface();
            taskmodel.DailyBountyMove();
        }
    }

    /// <summary>The first condition is the map. If it is no valid map, the hero's current one is used.</summary>
    static void GotoPosition(SuccessConfig row)
    {
        if (row.Condition2.Split(',') is not [var x, var y, ..]) return;
        int map = MapConfig.Has(row.Condition.FirstOrDefault()) ? row.Condition[0] : (int)PlayerDatas.Instance.baseData.MapID;
        OpenMainInterface();
        MapTransferUtility.Instance.MoveToMapPos(map, Numbers.ReadOr<int>(x), Numbers.ReadOr<int>(y), AnyLine);
    }

    static int GetQualityTipItemId(int quality) => equipQualityItemIdTables.GetValueOrDefault(quality, EquipTipItemId);

    /// <summary>Opens the bag at that piece. If there is none, shows a tip on where such pieces come from.</summary>
    static void ShowPieceInBag(string guid, int quality, bool isGuided, int achievementId = 0)
    {
        if (guid.Length == 0) { ItemTipUtility.Show(GetQualityTipItemId(quality)); return; }
        if (isGuided) AchievementGoto.guideAchievementId = achievementId;
        playerPack.SetLookIndex(guid, BagRow);
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.KnapSackFunc1Type2);
    }

    static void GotoSkill(SuccessConfig row)
    {
        Windows.Close("TreasureBaseWin");
        int skill = SkillConfig.FindSkillByJob(row.Condition, PlayerDatas.Instance.baseData.Job);
        if (skill == 0) return;
        var skills = SkillModel.Instance;
        bool isOnMainInterface = skill == skills.GetXpSkillID() || PlayerDatas.Instance.skill.ContainsQuickSkill(skill) >= 0;
        if (isOnMainInterface) Windows.Open<MainInterfaceWin>(); else Windows.Open<SkillWin>(false, 1);
    }

    /// <summary>Pieces in the bag that the hero could wear, each with the score of the piece that he wears in that slot.</summary>
    static IEnumerable<(ItemModel Item, int Worn)> GetWearablePieces(List<int>? slots)
    {
        var logic = ItemLogicUtility.Instance;
        foreach (var item in playerPack.GetItems(PackType.Item, new()) ?? [])
            if (item.config is { EquipPlace: > 0 } row && (slots?.Contains(row.EquipPlace) ?? true) && !logic.IsOverdue(item.guid)
                && logic.IsJobCompatibleItem(row.ID))
                yield return (item,
                    playerPack.GetItemByIndex(PackType.Equip, EquipPlaceMapConfig.GetServerPlace(row.LV, row.EquipPlace))?.score ?? 0);
    }

    public static string GetHighestSorceEquipByPlace(List<int> slots) =>
        GetWearablePieces(slots).LastOrDefault(static one => one.Item.score > 0).Item?.guid ?? "";
    public static string GetBetterEquipByPlace() =>
        GetWearablePieces(null).Where(static one => one.Item.score > one.Worn).MaxBy(static one => one.Item.score).Item?.guid ?? "";
    public static string GetBetterEquipByPlace(List<int> slots) =>
        GetWearablePieces(slots).LastOrDefault(static one => one.Item.score > one.Worn).Item?.guid ?? "";
}
