namespace Vexal.UI;

/// <summary>Facts about a dungeon before the hero enters: its kind, opening hours, entries left, required level, rewards.</summary>
public class DungeonBreifInfo : Component
{
    /// <summary>Achievement type for dungeon entries, and the effect that marks the button for buying entries.</summary>
    const int DungeonEntriesAchievement = 99, BuyGuideEffect = 3;

    Label m_Kind, m_OpenTime, m_SurplusTimes, m_DungeonForm, m_LevelLimit, m_Description, m_Advice;
    PressButton m_AddCntBtn;
    ItemBehaviour[] m_Rewards = [];
    Label[] m_RewardCounts = [];

    Dungeon dungeon;

    static DungeonModel Model => DungeonModel.Instance;

    protected override void OnCreated() => m_AddCntBtn.AddListener(static () => WindowCenter.Instance.Open<DungeonBuyTimesWin>());

    protected override void OnEnabled()
    {
        Model.updateDungeonBuyCnt += UpdateDungeonTimes;
        Model.dungeonRecordChangeEvent += OnRecordChange;
    }

    protected override void OnDisabled()
    {
        Model.updateDungeonBuyCnt -= UpdateDungeonTimes;
        Model.dungeonRecordChangeEvent -= OnRecordChange;
    }

    void OnRecordChange(int dataMapId) => UpdateDungeonTimes();

    public void SetDungeonInfo(Dungeon dungeon)
    {
        this.dungeon = dungeon;
        if (DungeonConfig.Get(Model.GetDungeonId(dungeon)) is not { } row) return;
        int activity = DailyQuestModel.Instance.GetDailyQuestIdByDataMapId(dungeon.mapId);
        m_Kind.Text = DailyQuestConfig.Get(activity)?.QuestTypeDescribe ?? "";
        if (GetHoursToday() is { } hours) m_OpenTime.Text = hours;
        UpdateDungeonTimes();
        m_DungeonForm.Text = Language.Get(DungeonOpenTimeConfig.Get(dungeon.mapId) is { FBType: 1 } ? "DailyCopy_Alone" : "DailyCopy_Z");
        ShowLevel(row);
        m_Description.Text = row.Description;
        m_Advice.Text = GetAdvice(row);
        ShowRewards(row);
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is { Type: DungeonEntriesAchievement,
            Condition: [MapIds.FairyLand or MapIds.IceVein or MapIds.KylinHalls, ..] })
            AchievementGuideEffectPool.Require(BuyGuideEffect, m_AddCntBtn);
    }

    /// <summary>Advice for heroes whose level is low for this dungeon; otherwise empty.</summary>
    internal static string GetAdvice(DungeonConfig row)
    {
        int level = PlayerDatas.Instance.baseData.LV;
        return (row.NeedsTeam(level), row.NeedsDodging(level)) switch
        {
            (true, true) => Language.Get("Dungeon_TakeFriendsAndMove"),
            (true, false) => Language.Get("Dungeon_TakeFriends"),
            (false, true) => Language.Get("Dungeon_KeepMoving"),
            _ => "",
        };
    }

    /// <summary>Today's opening hours; null if the dungeon is closed today.</summary>
    string? GetHoursToday()
    {
        if (!Model.TryGetOpenTime(dungeon.mapId, out var hours)) return "";
        if (hours.always) return Language.Get("DailyQuest_NoTimeLimit");
        return hours.GetHourMinuteByWeek((int)TimeUtility.ServerNow.DayOfWeek) is { } periods ? string.Join(",", periods) : null;
    }

    /// <summary>All lines of the old battlefield need the level of its first line.</summary>
    void ShowLevel(DungeonConfig row)
    {
        int level = dungeon.mapId == MapIds.OldBattlefield && DungeonConfig.Get(Model.GetDungeonId(MapIds.OldBattlefield, 0)) is { } first
            ? first.LVLimitMin
            : row.LVLimitMin;
        bool isLevelTooLow = PlayerDatas.Instance.baseData.LV < level;
        m_LevelLimit.Text = UIHelper.AppendColor(isLevelTooLow ? TextColType.Red : TextColType.NavyBrown, level.ToString(), isLevelTooLow);
    }

    void ShowRewards(DungeonConfig row)
    {
        for (int i = 0; i < m_Rewards.Length; i++)
        {
            m_Rewards[i].SetActive(i < row.Rewards.Length);
            if (i >= row.Rewards.Length) continue;
            m_Rewards[i].showCount = false;
            m_Rewards[i].SetItem(row.Rewards[i], 0);
        }
        for (int i = 0; i < m_RewardCounts.Length; i++)
        {
            bool hasDescription = i < row.RewardCountDescriptions.Length;
            m_RewardCounts[i].SetActive(hasDescription);
            if (hasDescription) m_RewardCounts[i].Text = row.RewardCountDescriptions[i];
        }
    }

    public void UpdateDungeonTimes()
    {
        int total = Model.GetTotalTimes(dungeon.mapId), left = total - Model.GetEnterTimes(dungeon.mapId);
        m_SurplusTimes.Text = UIHelper.AppendColor(left < 1 ? TextColType.Red : TextColType.NavyBrown, $"{left}/{total}");
        m_AddCntBtn.SetActive(DungeonOpenTimeConfig.Get(dungeon.mapId) is { BuyTimesID: not 0 });
        m_AddCntBtn.ShowPriceOfOne(Model.GetEntryPrice(dungeon.mapId), true);
    }
}
