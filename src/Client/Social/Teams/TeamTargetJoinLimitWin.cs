namespace Vexal.UI;

/// <summary>Changes the target of the team and the levels that it accepts.</summary>
public class TeamTargetJoinLimitWin : Window
{
    FoldList m_MissionList;
    Label m_MinLevel, m_MaxLevel, m_ActivityTime;
    RepeatedButton m_ReduceMinLevel, m_AddMinLevel, m_ReduceMaxLevel, m_AddMaxLevel;
    PressButton m_AmendMinLevel, m_AmendMaxLevel, m_Confirm;
    TreeObject m_ContainerNumKeyBoard;
    NumKeyBoard m_NumKeyBoard;

    TeamMission mission;
    int min, max, lowest = 1, highest;
    bool isEditingMax;

    static TeamModel Model => TeamModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;

    /// <summary>The dungeon of the target. For "current map" it is the hero's map.</summary>
    Dungeon TargetDungeon => new(mission.mapId == TeamMission.CURRENTMAP_MISSION ? PlayerDatas.Instance.baseData.MapID
        : mission.mapId, Math.Max(0, mission.mapEx));
    int PreferenceKey => Dungeons.GetDungeonId(TargetDungeon) is not 0 and var dungeon ? dungeon : TargetDungeon.mapId * 100 + TargetDungeon.lineId;

    protected override void AddListeners()
    {
        m_MissionList.OnChoose = map => SelectTarget(new(map, Model.teammissions[map][0]));
        m_MissionList.OnChooseBelow = line => SelectTarget(mission with { mapEx = line });
        m_ReduceMinLevel.AddListener(() => SetMin(min - 1));
        m_AddMinLevel.AddListener(() => SetMin(min + 1));
        m_ReduceMaxLevel.AddListener(() => SetMax(max - 1));
        m_AddMaxLevel.AddListener(() => SetMax(max + 1));
        m_AmendMinLevel.AddListener(() => OpenKeyBoard(false));
        m_AmendMaxLevel.AddListener(() => OpenKeyBoard(true));
        m_Confirm.AddListener(ConfirmTargetAndLimit);
        m_NumKeyBoard.onConfirm.Add(OnNumKeyBoardSubmit);
    }

    protected override void OnPreOpen()
    {
        m_ContainerNumKeyBoard.Active = false;
        SelectTarget(Model.missionBuf);
        m_MissionList.ScrollToSelected();
    }

    void SelectTarget(TeamMission target)
    {
        mission = target;
        m_MissionList.Show(TeamTargets.GetEntries(browsing: false), mission.mapId, mission.mapEx);
        int maxLevel = GeneralDefine.playerMaxLevel;
        (lowest, highest) = (1, maxLevel);
        if (mission.mapId != TeamMission.NONE_MISSION && DungeonConfig.Get(Dungeons.GetDungeonId(TargetDungeon)) is { } row)
            (lowest, highest) = (Math.Max(1, row.LVLimitMin), row.LVLimitMax < row.LVLimitMin ? maxLevel : Math.Min(maxLevel, row.LVLimitMax));
        var preference = Model.targetPreferences.TryGetValue(PreferenceKey, out var known) ? known : new(lowest, highest);
        (min, max) = (preference.minLevel, preference.maxLevel);
        ShowLevels();
        ShowTimes();
    }

    void ShowTimes() => m_ActivityTime.Text = !Dungeons.TryGetOpenTime(mission.mapId, out var hours) || hours.always
        ? Language.Get("DailyQuest_NoTimeLimit")
        : string.Join(",", hours.GetHourMinuteByWeek((int)TimeUtility.ServerNow.DayOfWeek) ?? []);

    void ShowLevels() => (m_MinLevel.Text, m_MaxLevel.Text) = ($"{min}", $"{max}");

    void SetMin(int level)
    {
        min = Math.Clamp(level, lowest, max);
        ShowLevels();
    }

    void SetMax(int level)
    {
        max = Math.Clamp(level, min, Math.Max(min, highest));
        ShowLevels();
    }

    void OpenKeyBoard(bool max)
    {
        isEditingMax = max;
        m_ContainerNumKeyBoard.Active = true;
        (m_NumKeyBoard.min, m_NumKeyBoard.max) = max ? ((uint)min, (uint)highest) : ((uint)lowest, (uint)this.max);
        m_NumKeyBoard.Value = $"{(max ? this.max : min)}";
    }

    void OnNumKeyBoardSubmit(bool confirmed)
    {
        m_ContainerNumKeyBoard.Active = false;
        if (!confirmed || !Numbers.TryRead(m_NumKeyBoard.Value, out int level)) return;
        if (isEditingMax) SetMax(level); else SetMin(level);
    }

    void ConfirmTargetAndLimit()
    {
        Model.targetPreferences[PreferenceKey] = new(min, max);
        if (Model.myTeam.inTeam) Model.RequestAmendTeamInfo(mission, min, max);
        else
        {
            (Model.levelMinBuf, Model.levelMaxBuf) = (min, max);
            Model.missionBuf = mission;
        }
        CloseClick();
    }
}
