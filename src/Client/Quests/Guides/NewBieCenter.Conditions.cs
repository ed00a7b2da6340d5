using Vexal.UI;

// Conditions under which a guide starts.
public partial class NewBieCenter
{
    const int FreeFights = 6, Helping = 9, RunesOfRunePack = 30, Tickets = 2;

    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static PlayerBaseData Data => PlayerDatas.Instance.baseData;

    /// <summary>No guide starts while the hero is dead, because the revival window must stay usable.</summary>
    public bool CheckGuideCondition(int id) => Hero is not { ActorInfo.serverDie: true }
        && GuideConfig.Get(id) is { } row && (row.PreGuideId == 0 || IsGuideCompleted(row.PreGuideId))
        && IsDue(row.TriggerType, row.Condition);

    bool IsDue(int trigger, int what) => trigger switch
    {
        1 or 51 => FuncOpen.Instance.IsFuncOpen(what) && UIFuncOpen.IsBuilt(what),
        2 => Data.LV >= what,
        3 => !Of<TreasureModel>().newGotShowing && StateOf(what) == TreasureState.Collected,
        4 => Of<BetterEquipGetModel>() is var better && better.GetShowEquipPlace() is 1 or 2 && better.GetShowItemQuality() >= what,
        5 => PreciousThing() == what,
        6 => StateOf(what) == TreasureState.Collecting,
        11 => Data.MapID == what,
        12 => FuncOpen.Instance.IsFuncOpen(what) && Of<RuneModel>().GetRuneTotalCount(RunesOfRunePack) > 0,
        14 => IsComposeEnough(what),
        15 or 998 => true,
        16 => IsTreasureCollectSoul(what),
        18 => Of<TaskModel>().currentMission == what && Of<PrayerModel>().CanFreeCoinPrayer() && IsHeldUp(what),
        19 => Data.VIPLv == 0,
        20 => Of<DailyQuestModel>().GetQuestState(FreeFights) == DailyQuestModel.DailyQuestState.CanBuyTimes,
        21 => !Of<TeamModel>().myTeam.inTeam,
        22 => Of<DailyQuestModel>().GetDailyQuestCompletedTimes(Helping) > 2,
        100 or 101 or 102 => Of<TaskModel>() is var tasks && tasks.currentMission == what && tasks.currentMissionState == trigger - 100,
        106 or 206 => IsHeldUp(what),
        110 or 210 => Of<TaskModel>().GetTaskStatus(what) == TaskModel.TaskStatus.Normal,
        201 or 202 => Of<TaskModel>().SideQuestState(what) == trigger - 200,
        _ => false,
    };

    static TreasureState? StateOf(int treasure) => Of<TreasureModel>().TryGetTreasure(treasure, out var found) ? found.state : null;
    static int PreciousThing() => Of<PackModel>().GetItemByGuid(Of<PreciousItemGetModel>().currentShowItem.guid ?? "") is { } item
        ? (int)item.itemId : 0;

    /// <summary>True if the level of the hero or of a treasure is too low for the quest.</summary>
    internal static bool IsHeldUp(int quest) =>
        Of<TaskModel>().GetTaskStatus(quest) is TaskModel.TaskStatus.CardLevel or TaskModel.TaskStatus.TreasureCardLevel;

    /// <summary>True if the hero lacks a dungeon ticket but has the materials to craft it.</summary>
    public bool IsComposeEnough(int secondType)
    {
        var making = Of<ComposeWinModel>();
        int ticket = making.GetTicketId(Tickets, secondType, 0);
        return ticket != 0 && ticket == Of<DungeonModel>().GetLackItem(DungeonSuppliesLackWin.lackType).id
            && Of<PackModel>().GetItemCountByID(PackType.Item, ticket, true) == 0 && making.IsComposeTicketByType(secondType);
    }

    /// <summary>Always false, because treasure souls no longer exist. Their guides never start.</summary>
    public bool IsTreasureCollectSoul(int treasureId) => false;
}
