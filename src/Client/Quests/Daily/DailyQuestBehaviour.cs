using static DailyQuestType;
using DailyQuestState = Vexal.UI.DailyQuestModel.DailyQuestState;

namespace Vexal.UI;

/// <summary>A row for one daily activity: rewards, remaining times, duration, and a button that leads there.</summary>
public class DailyQuestBehaviour : Component
{
    const int ByAction = 1, ByDungeon = 2, UnlimitedTimes = 60000, GuidePattern = 5;
    const int TeamDungeon = 2;

    Label m_Title, m_Times, m_PracticePoint, m_Note, m_GotoTxt;
    ImageEx m_Icon;
    PressButton m_Goto, m_Details;
    TreeObject m_Complete, m_Locked, m_TimeMiss, m_New;
    RedpointBehaviour m_RedpointBehaviour;
    ItemBehaviour[] m_Gives;

    DailyQuestConfig? dailyQuestConfig;
    DailyQuestState state;
    string buttonText = "";
    AchievementGuideEffect? m_AchievementEffect;

    static DailyQuestModel Model => DailyQuestModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;

    public void Init(int id)
    {
        Dispose();
        Owner.Active = (dailyQuestConfig = DailyQuestConfig.Get(id)) is not null;
        if (dailyQuestConfig is null) return;
        // Guides find the rows by these names.
        Owner.Name = $"DailyQuestBehaviour_{id}";
        m_Title.Text = dailyQuestConfig.Title;
        m_Icon.SetSprite(dailyQuestConfig.Icon);
        m_Goto.SetListener(GotoDailyQuest);
        m_Details.SetListener(ShowDetails);
        m_RedpointBehaviour.redpointId = Model.TryGetDailyQuest(id, out var quest) ? quest.redpoint?.id ?? 0 : 0;
        ShowRewards(dailyQuestConfig.RewardID);
        DisplayProgressAndActiveValue();
        CheckAchievementGuide();
        Model.dailyQuestProgressUpdateEvent += OnProgressUpdate;
        Dungeons.updateDungeonBuyCnt += DisplayProgressAndActiveValue;
        Dungeons.dungeonRecordChangeEvent += OnDungeonRecordChange;
        // Activities with fixed hours open and close while the player looks at them.
        DailyQuestActionTimer.Instance.RefreshDailyQuestState += DisplayProgressAndActiveValue;
    }

    public void Dispose()
    {
        RecycleGuide();
        Owner.Name = "DailyQuestBehaviour_0";
        Model.dailyQuestProgressUpdateEvent -= OnProgressUpdate;
        Dungeons.updateDungeonBuyCnt -= DisplayProgressAndActiveValue;
        Dungeons.dungeonRecordChangeEvent -= OnDungeonRecordChange;
        DailyQuestActionTimer.Instance.RefreshDailyQuestState -= DisplayProgressAndActiveValue;
    }

    void OnProgressUpdate(int action) => RefreshIfAffected(ByAction, action);
    void OnDungeonRecordChange(int map) => RefreshIfAffected(ByDungeon, map);

    void RefreshIfAffected(int kind, int id)
    {
        if (dailyQuestConfig is { } quest && (quest.RelatedType, quest.RelatedID) == (kind, id)) DisplayProgressAndActiveValue();
    }

    void ShowRewards(int[] itemIds)
    {
        for (int i = 0; i < m_Gives.Length; i++)
        {
            m_Gives[i].SetActive(i < itemIds.Length);
            if (i < itemIds.Length) m_Gives[i].SetItem(new(itemIds[i], 0));
        }
    }

    public void DisplayProgressAndActiveValue()
    {
        if (dailyQuestConfig is not { ID: var id } quest) return;
        int done = Model.GetDailyQuestCompletedTimes(id), total = Model.GetDailyQuestTotalTimes(id);
        state = Model.GetQuestState(id);
        bool open = state is DailyQuestState.Normal or DailyQuestState.CanBuyTimes, canAssist = state == DailyQuestState.Completed
            && AssistPoints > 0;
        bool isAvailable = open || canAssist || state == DailyQuestState.Completed && id == DungeonAssist;
        m_Times.SetActive(total is > 0 and not UnlimitedTimes && state != DailyQuestState.Locked);
        m_Times.Text = Language.Get(id == KillMonster ? "DailyQuestMonster" : "DailyQuestTimes", Math.Max(0, total - done), total);
        m_Times.Colour = UIHelper.GetUIColor(done < total ? TextColType.DarkGreen : TextColType.Gray, true);
        m_Locked.Active = state == DailyQuestState.Locked;
        m_Complete.Active = state == DailyQuestState.Completed && !isAvailable;
        m_TimeMiss.Active = state == DailyQuestState.OutTime && done == 0 && IsOver;
        m_New.Active = Model.IsNewDailyQuest(id);
        m_Goto.SetActive(isAvailable);
        bool givesPoints = open && Model.GetDailyQuestActiveValue(id) < quest.TotalActiveValue;
        m_PracticePoint.Text = canAssist ? Language.Get("AssitPerTime", AssistPoints) : givesPoints ? DescribePoints(quest, total) : "";
        m_PracticePoint.SetActive(m_PracticePoint.Text != "");
        m_Note.Text = state switch
        {
            DailyQuestState.Locked => DailyQuestModel.GetDailyQuestUnLockDescription(id),
            DailyQuestState.OutTime => OpenTimeText,
            _ when LanguageConfig.Has($"DailyQuestTakes_{id}") =>
                Language.Get("DailyQuest_NoteAndTime", quest.QuestTypeDescribe, Language.Get($"DailyQuestTakes_{id}")),
            _ => quest.QuestTypeDescribe,
        };
        UpdateGotoTitle();
    }

    /// <summary>Points for assisting other teams in this dungeon. A player can earn them after his own entries are used up.</summary>
    int AssistPoints =>
        dailyQuestConfig is { RelatedType: ByDungeon, RelatedID: var map } && DungeonConfig.Get(Dungeons.GetDungeonId(map, 0)) is { } first
        && MapConfig.Get(first.MapID)?.MapFBType == TeamDungeon ? DungeonOpenTimeConfig.Get(map)?.HelpPoint ?? 0 : 0;

    HourMinute? TodayOpenTime =>
        Model.TryGetOpenTime(dailyQuestConfig!.ID, out var hours) && hours.TryGetTodayNearestOpenTime(out var period) ? period : null;
    bool IsOver => TodayOpenTime?.AfterOpenTime(TimeUtility.Hour, TimeUtility.Minute) ?? false;

    /// <summary>Today's opening time, or the weekdays if the activity is closed today.</summary>
    string OpenTimeText => TodayOpenTime is { } period ? Language.Get("DailyQuestWin_OpenTime") + period.ToOpenTime()
        : Model.TryGetOpenTime(dailyQuestConfig!.ID, out var hours) ? hours.ToOpenTimeString() : "";

    /// <summary>
    /// Points for each time, or for several times. If the day's limit of points is reached before the entries are used up, the text names it.
    /// </summary>
    /// <param name="total">How often the hero can do the activity today.</param>
    static string DescribePoints(DailyQuestConfig quest, int total) => quest switch
    {
        { OnceActivity: 0 } => "",
        { ID: BlastStove } => Language.Get("DailyQuestLiandan", quest.OnceActivity),
        { ID: RuneTower } => Language.Get("PointPerFloor", quest.OnceActivity),
        { ID: KillMonster } => Language.Get("DailyQuestPerTime", quest.OnceActivity),
        { ID: not (HazyRegion or ActivityPlace), OnceActivityTime: > 1 } =>
            Language.Get(quest.ID == CrossServerPk ? "DailyQuestPerMatches" : "DailyQuestPerQuests", quest.OnceActivity, quest.OnceActivityTime),
        _ when quest.TotalActiveValue <= quest.OnceActivity => Language.Get("DailyQuestPerTime", quest.OnceActivity),
        _ when total * quest.OnceActivity > quest.TotalActiveValue =>
            Language.Get("DailyQuestPerTimeUpTo", quest.OnceActivity, quest.TotalActiveValue),
        _ => Language.Get("DailyQuestEachTime", quest.OnceActivity),
    };

    protected override void OnStep() => UpdateGotoTitle();

    /// <summary>During the cooldown of a dungeon the button shows the time left.</summary>
    void UpdateGotoTitle()
    {
        var text = dailyQuestConfig is { RelatedType: ByDungeon, RelatedID: var map } && state == DailyQuestState.Normal
            && Dungeons.IsEnterCountDown(map) ? TimeUtility.SecondsToMS(Dungeons.GetEnterCoolDown(map)!.suplursSeconds) : Language.Get(state switch
            {
                DailyQuestState.Completed when dailyQuestConfig?.ID == DungeonAssist => "GoodEquip_See",
                DailyQuestState.CanBuyTimes => "DailyQuestWin_BuyTimes",
                _ => "DailyQuestWin_Goto",
            });
        if (text != buttonText) m_GotoTxt.Text = buttonText = text;
    }

    void GotoDailyQuest()
    {
        RecycleGuide();
        WindowJumpMgr.Instance.ClearJumpData();
        int id = dailyQuestConfig!.ID;
        if (state != DailyQuestState.CanBuyTimes || id is RuneTowerSweep or ActivityPlace) Model.GotoDailyQuest(id);
        else if (id == HazyRegion) MainScreenButton.OpenWindow("HazyRegionBuyTimesWin");
        else
        {
            Dungeons.currentDungeon = new(dailyQuestConfig.RelatedID, 0);
            WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        }
        Model.AddHasShowNewDailyQuest(id);
        m_New.Active = false;
    }

    void ShowDetails()
    {
        Model.currentDailyQuest = dailyQuestConfig!.ID;
        WindowCenter.Instance.Open<DailyQuestExplainWin>();
    }

    /// <summary>Highlights the button if an achievement has led the player to this activity.</summary>
    void CheckAchievementGuide()
    {
        if (Model.wannaLookDailyQuest != dailyQuestConfig!.ID) return;
        Model.wannaLookDailyQuest = 0;
        m_AchievementEffect = AchievementGuideEffectPool.Require(GuidePattern, m_Goto);
        m_AchievementEffect?.effect?.SetMask();
    }

    void RecycleGuide()
    {
        AchievementGuideEffectPool.RecycleFrom(m_Goto, m_AchievementEffect);
        m_AchievementEffect = null;
    }
}
