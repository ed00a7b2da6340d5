using Vexal.UI;
using Kind = GuideTriggerType;

/// <summary>What starts a hint. The same condition decides when the hint is outdated.</summary>
public enum GuideTriggerType
{
    Treasure = 3, TreasureDungeon = 6, Map = 11, TreasureCollectSoul = 16, QuestCanAccept = 100, MainLineQuestCanDo, MainLineQuestCanAward,
    MainLineQuestLimit = 106, MainLineQuestContinue = 110,
    BranchQuestCando = 201, BranchQuestCanAward, BranchQuestLimit = 206, BranchQuestContinue = 210,
}

/// <summary>
/// Hints that don't block other input. Each points at one control, and several can be shown at once. <see cref="FunctionalGuideTrigger"/>s in the
/// windows start and show them. A hint ends when its control is clicked, when its condition no longer holds or when its time is up.
/// </summary>
public partial class FunctionalGuideCenter : Singleton<FunctionalGuideCenter>
{
    readonly List<int> underwayGuides = [], unfoldAreas = [];
    readonly Dictionary<int, float> guideStartTimes = [];
    readonly LogicUpdate update = new(LogicUpdate.MinStepSeconds);

    public event Action<int>? beginGuideEvent, finishGuideEevent, removeGuideEvent;

    static Kind GetTriggerType(GuideConfig row) => (Kind)row.TriggerType;
    static NewBieCenter Records => NewBieCenter.Instance;
    static TaskModel Tasks => TaskModel.Instance;
    static TreasureModel Treasures => TreasureModel.Instance;

    public FunctionalGuideCenter()
    {
        TaskModel.tryGetTaskAwardEvent += () =>
            RemoveGuides(static row => GetTriggerType(row) is >= Kind.QuestCanAccept and <= Kind.MainLineQuestContinue
            or Kind.BranchQuestLimit or Kind.BranchQuestContinue);
        TaskModel.Event_MainlineTask += (quest, state) => RemoveGuides(row => row.Condition == quest
            && (GetTriggerType(row) == Kind.MainLineQuestCanDo && state >= 2 || GetTriggerType(row) == Kind.QuestCanAccept && state >= 1));
        TaskModel.CardLevelChange += quest =>
            RemoveGuides(row => row.Condition == quest && GetTriggerType(row) is Kind.MainLineQuestLimit or Kind.BranchQuestLimit);
        TaskModel.SideQuestChangeEvent += quest => RemoveGuides(row => row.Condition == quest
            && GetTriggerType(row) is Kind.BranchQuestCando or Kind.BranchQuestCanAward && Tasks.SideQuestState(quest) != row.TriggerType - 200);
        Treasures.treasureStateChangeEvent += _ => RemoveGuides(static row => GetTriggerType(row) == Kind.TreasureDungeon
            && Treasures.TryGetTreasure(row.Condition, out var treasure) && treasure.state != TreasureState.Collecting);
        Tasks.taskDescriptionRefresh += quest => RemoveGuides(row => row.Condition == quest && GetTriggerType(row) == Kind.MainLineQuestCanDo
            && Tasks.TryGetTaskData(quest, out var task) && task.descIndex != row.SupplementCondition);
        DTC0102_tagCDBPlayer.switchAccountEvent += Reset;
        update.Start(EndExpired);
    }

    /// <summary>Drops the hints of the previous hero without raising events.</summary>
    void Reset()
    {
        underwayGuides.Clear();
        guideStartTimes.Clear();
        unfoldAreas.Clear();
    }

    /// <summary>In reverse order, so that removing a hint doesn't move the ones still to be checked.</summary>
    void RemoveGuides(Func<GuideConfig, bool> condition)
    {
        for (int i = underwayGuides.Count - 1; i >= 0; i--)
            if (i < underwayGuides.Count && GuideConfig.Get(underwayGuides[i]) is { } row && condition(row)) RemoveGuide(row.ID);
    }

    void EndExpired()
    {
        for (int i = underwayGuides.Count - 1; i >= 0; i--)
            if (i < underwayGuides.Count && underwayGuides[i] is var id && GuideConfig.Get(id) is { AutoCompleteTime: not 0 } row
                && Clocks.Game > guideStartTimes.GetValueOrDefault(id, Clocks.Game) + row.AutoCompleteTime) RemoveGuide(id);
    }

    public void CheckGuides(int[]? guides)
    {
        foreach (int guide in guides ?? [])
            if (!Records.IsGuideCompleted(guide) && !ExistUnderwayGuide(guide) && CheckGuideCondition(guide)) StartGuide(guide);
    }

    public bool CheckGuideCondition(int guideId)
    {
        if (GuideConfig.Get(guideId) is not { } row || row.PreGuideId != 0 && !Records.IsGuideCompleted(row.PreGuideId)) return false;
        int conditionId = row.Condition;
        var tasks = Tasks;
        return GetTriggerType(row) switch
        {
            Kind.Treasure => !Treasures.newGotShowing && HasState(conditionId, TreasureState.Collected),
            Kind.TreasureDungeon => HasState(conditionId, TreasureState.Collecting),
            Kind.Map => PlayerDatas.Instance.baseData.MapID == conditionId,
            Kind.MainLineQuestCanDo => tasks.currentMission == conditionId
                && (row.SupplementCondition == 0 ? tasks.currentMissionState == 1 : tasks.TryGetTaskData(conditionId, out var task)
                    && task.descIndex == row.SupplementCondition),
            Kind.MainLineQuestCanAward => tasks.SideQuestsDic.TryGetValue(conditionId, out var sideQuest) && sideQuest.MissionState == 2
                || tasks.currentMission == conditionId && tasks.currentMissionState == 2,
            Kind.MainLineQuestLimit or Kind.BranchQuestLimit => NewBieCenter.IsBlockedByLevel(conditionId),
            Kind.MainLineQuestContinue or Kind.BranchQuestContinue => tasks.SideQuestState(conditionId) == 1
                && tasks.GetTaskStatus(conditionId) == TaskModel.TaskStatus.Normal,
            Kind.BranchQuestCando => tasks.SideQuestState(conditionId) == 1,
            Kind.BranchQuestCanAward => tasks.SideQuestState(conditionId) == 2,
            _ => false,
        };
    }

    static bool HasState(int treasure, TreasureState state) => Treasures.TryGetTreasure(treasure, out var found) && found.state == state;

    /// <summary>Starts a hint without checking its condition.</summary>
    public void StartGuide(int id)
    {
        RemoveAllUnderWayGuide();
        underwayGuides.Add(id);
        guideStartTimes[id] = Clocks.Game;
        UpdateUnfoldAreas();
        Signals.RaiseEach(beginGuideEvent, id);
    }

    void UpdateUnfoldAreas()
    {
        unfoldAreas.Clear();
        foreach (int guide in underwayGuides)
            foreach (int area in GuideConfig.Get(guide)?.UnfoldAreas ?? [])
                if (!unfoldAreas.Contains(area)) unfoldAreas.Add(area);
    }

    public List<int> GetUnderwayGuides() => [.. underwayGuides];
    public bool ExistAnyUnderwayGuide() => underwayGuides.Count > 0;
    public bool ExistUnderwayGuide(int guidId) => underwayGuides.Contains(guidId);
    public bool IsAreaNeedUnflod(int area) => unfoldAreas.Contains(area);

    /// <summary>Ends the hints that must disappear when another guide starts.</summary>
    public void RemoveAllUnderWayGuide() => RemoveGuides(static row => row.RemoveWhenOtherGuide == 1);

    /// <summary>Called when the player has followed the hint, or when its control wasn't found.</summary>
    public void FinishGuide(int id)
    {
        RecordCompletedGuide(id);
        Signals.RaiseEach(finishGuideEevent, id);
    }

    /// <summary>Called when the condition of the hint no longer holds.</summary>
    public void RemoveGuide(int guideId)
    {
        RecordCompletedGuide(guideId);
        Signals.RaiseEach(removeGuideEvent, guideId);
    }

    void RecordCompletedGuide(int guideId)
    {
        if (underwayGuides.Remove(guideId))
        {
            guideStartTimes.Remove(guideId);
            UpdateUnfoldAreas();
        }
        Records.MarkCompleted(guideId);
    }
}
