namespace Vexal.UI;

/// <summary>Entrance of the dice game: opening hours, conditions, and the start button.</summary>
public class TaiChilDungeonEntranceWin : Window
{
    const int LevelTooLow = 1, NoTimes = 2;

    TaiChiBreifInfo m_BreifInfo;
    PressButton m_SingleStart;

    protected override void AddListeners() => m_SingleStart.AddListener(ChallengeDungeon);

    protected override void OnPreOpen() => m_BreifInfo.SetDungeonInfo(DungeonModel.Instance.currentDungeon);

    static void ChallengeDungeon()
    {
        var state = DailyQuestModel.Instance.GetQuestState(TaiChiModel.TaiChiDailyTaskID);
        if (TaiChiModel.CheckEnterError(out int error)) ProcessEnterDungeonError(error);
        else if (state == DailyQuestModel.DailyQuestState.Normal) WindowCenter.Instance.Open<WytjGameWin>();
        else SysNotifyMgr.Instance.ShowTip("Dice_Closed");
    }

    static void ProcessEnterDungeonError(int error)
    {
        if (error == NoTimes) ServerTipDetails.DisplayNormalTip(Language.Get("CopyLimit_Z"));
        if (error == LevelTooLow) ServerTipDetails.DisplayNormalTip(Language.Get("Trial_AsksLevel", TaiChiModel.RequiredLevel));
    }
}

/// <summary>Opening hours of the dice game, number of games left today, and possible rewards.</summary>
public class TaiChiBreifInfo : Component
{
    Label m_OpenTime, m_SurplusTimes, m_DungeonForm, m_LevelLimit, m_Description;
    ItemBehaviour[] m_Rewards;

    static DailyQuestModel DailyQuests => DailyQuestModel.Instance;

    protected override void OnEnabled() => TaiChiModel.Instance.RefreshTaiChiModel += UpdateDungeonTimes;
    protected override void OnDisabled() => TaiChiModel.Instance.RefreshTaiChiModel -= UpdateDungeonTimes;

    void UpdateDungeonTimes()
    {
        int total = DailyQuests.GetDailyQuestTotalTimes(TaiChiModel.TaiChiDailyTaskID),
            left = total - DailyQuests.GetDailyQuestCompletedTimes(TaiChiModel.TaiChiDailyTaskID);
        m_SurplusTimes.Text = $"{left}/{total}";
        m_SurplusTimes.Colour = UIHelper.GetUIColor(left < 1 ? TextColType.Red : TextColType.NavyBrown);
    }

    public void SetDungeonInfo(Dungeon _)
    {
        if (DailyQuestConfig.Get(TaiChiModel.TaiChiDailyTaskID) is not { } row || FuncOpenLVConfig.Get(row.UnLockFuncID) is not { } functionRow)
            return;
        m_OpenTime.Text = DailyQuests.TryGetOpenTime(DailyQuests.currentDailyQuest, out var hours) ? hours.ToOpenTimeString() : "";
        UpdateDungeonTimes();
        m_DungeonForm.Text = Language.Get("DailyCopy_Alone");
        m_LevelLimit.Text = $"{functionRow.LimitLV}";
        m_LevelLimit.Colour = PlayerDatas.Instance.baseData.LV < functionRow.LimitLV ? UIHelper.GetUIColor(TextColType.Red, true)
            : UIHelper.GetUIColor(TextColType.NavyBrown);
        m_Description.Text = Language.Get("WytjActivityDes", TaiChiModel.Instance.sumFreeNum);
        for (int i = 0; i < m_Rewards.Length; i++)
        {
            m_Rewards[i].SetActive(i < row.RewardID.Length);
            if (i >= row.RewardID.Length) continue;
            m_Rewards[i].showCount = true;
            m_Rewards[i].SetItem(row.RewardID[i], 0, 0);
        }
    }
}
