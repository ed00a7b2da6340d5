using Vexal.UI;

// Conditions under which a guide starts.
public partial class NewBieCenter
{
    const int FairyLandActivity = 6, TrialActivity = 9, RuneItemType = 30, TicketCategory = 2;

    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static PlayerBaseData Data => PlayerDatas.Instance.baseData;

    /// <summary>No guide starts while the hero is dead, because the revival window must stay usable.</summary>
    public bool CheckGuideCondition(int id) => Hero is not { ActorInfo.serverDie: true }
        && GuideConfig.Get(id) is { } row && (row.PreGuideId == 0 || IsGuideCompleted(row.PreGuideId))
        && IsConditionMet(row.TriggerType, row.Condition);

    /// <summary>Checks a start condition. Its kind is a number of the table Guide; <see cref="GuideTriggerType"/> names some of them.</summary>
    bool IsConditionMet(int trigger, int value) => trigger switch
    {
        1 or 51 => FuncOpen.Instance.IsFuncOpen(value),
        2 => Data.LV >= value,
        3 => !GetModel<TreasureModel>().newGotShowing && GetTreasureState(value) == TreasureState.Collected,
        4 => GetModel<BetterEquipGetModel>() is var better && better.GetShowEquipPlace() is 1 or 2 && better.GetShowItemQuality() >= value,
        5 => GetShownPreciousItem() == value,
        6 => GetTreasureState(value) == TreasureState.Collecting,
        11 => Data.MapID == value,
        12 => FuncOpen.Instance.IsFuncOpen(value) && GetModel<RuneModel>().GetRuneTotalCount(RuneItemType) > 0,
        14 => IsComposeEnough(value),
        15 or 998 => true,
        16 => IsTreasureCollectSoul(value),
        18 => GetModel<TaskModel>().currentMission == value && GetModel<PrayerModel>().CanFreeCoinPrayer() && IsBlockedByLevel(value),
        19 => Data.VIPLv == 0,
        20 => GetModel<DailyQuestModel>().GetQuestState(FairyLandActivity) == DailyQuestModel.DailyQuestState.CanBuyTimes,
        21 => !GetModel<TeamModel>().myTeam.inTeam,
        22 => GetModel<DailyQuestModel>().GetDailyQuestCompletedTimes(TrialActivity) > 2,
        100 or 101 or 102 => GetModel<TaskModel>() is var tasks && tasks.currentMission == value && tasks.currentMissionState == trigger - 100,
        106 or 206 => IsBlockedByLevel(value),
        110 or 210 => GetModel<TaskModel>().GetTaskStatus(value) == TaskModel.TaskStatus.Normal,
        201 or 202 => GetModel<TaskModel>().SideQuestState(value) == trigger - 200,
        _ => false,
    };

    static TreasureState? GetTreasureState(int treasure) => GetModel<TreasureModel>().TryGetTreasure(treasure, out var found) ? found.state : null;
    static int GetShownPreciousItem() => GetModel<PackModel>().GetItemByGuid(GetModel<PreciousItemGetModel>().currentShowItem.guid ?? "") is { } item
        ? (int)item.itemId : 0;

    /// <summary>True if the level of the hero or of a treasure is too low for the quest.</summary>
    internal static bool IsBlockedByLevel(int quest) =>
        GetModel<TaskModel>().GetTaskStatus(quest) is TaskModel.TaskStatus.CardLevel or TaskModel.TaskStatus.TreasureCardLevel;

    /// <summary>True if the hero lacks a dungeon ticket but has the materials to craft it.</summary>
    public bool IsComposeEnough(int secondType)
    {
        var composeModel = GetModel<ComposeWinModel>();
        int ticket = composeModel.GetTicketId(TicketCategory, secondType, 0);
        return ticket != 0 && ticket == GetModel<DungeonModel>().GetLackItem(DungeonSuppliesLackWin.lackType).id
            && GetModel<PackModel>().GetItemCountByID(PackType.Item, ticket, true) == 0 && composeModel.IsComposeTicketByType(secondType);
    }

    /// <summary>Always false, because treasure souls no longer exist. Their guides never start.</summary>
    public bool IsTreasureCollectSoul(int treasureId) => false;
}
