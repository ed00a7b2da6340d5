using Vexal.UI;

/// <summary>A chain of achievements in the Heaven Battle.</summary>
public class XMZZAchievementConfig : TableRow<XMZZAchievementConfig>
{
    public int ID;
    public int[] AchieveID;
}

// Achievements of the Heaven Battle. Each chain shows only its current one.
public partial class HeavenBattleModel
{
    public const int RedPoint_XMZZAchieve_Key = 500001;
    const int RowKeyFactor = 1000;

    readonly Redpoint XMZZAchieveRed = new(RedPoint_XMZZAchieve_Key);
    readonly Dictionary<int, Redpoint> achieveRedPointDict = [];
    List<XMZZAchievementConfig> achieveConfiglist = [];
    bool isServerPrepare;

    bool CanShowRedPoints => isServerPrepare && FuncOpen.Instance.IsFuncOpen(FuncIds.HeavenBattle)
        && Daily.GetQuestState(HeavenBattleDailyId) == DailyQuestModel.DailyQuestState.Normal;

    void SetAchieveRedPoint()
    {
        achieveConfiglist = XMZZAchievementConfig.GetValues();
        for (int i = 0; i < achieveConfiglist.Count; i++)
            achieveRedPointDict[achieveConfiglist[i].ID] = new(RedPoint_XMZZAchieve_Key, RedPoint_XMZZAchieve_Key * RowKeyFactor + i);
    }

    /// <summary>
    /// Finds the first achievement of the chain that is not completed, else the last one. Returns its index; the length of the chain if all are
    /// completed, and -1 if none exists.
    /// </summary>
    public int SetAchievement(int[] ids, out Achievement? achievement)
    {
        for (int i = 0; i < ids.Length; i++)
        {
            if (!AchieveModel.TryGetAchievement(ids[i], out achievement)) continue;
            if (!achievement.completed) return i;
            if (i == ids.Length - 1) return ids.Length;
        }
        achievement = null;
        return -1;
    }

    internal Achievement? GetCurrentAchievement(XMZZAchievementConfig row) =>
        SetAchievement(row.AchieveID, out var achievement) < 0 ? null : achievement;
    public static bool IsReachAchieve(Achievement? achievement) => achievement is { completed: false, IsReached: true };

    /// <summary>Achievements with a reward to claim come first, then unfinished ones.</summary>
    public List<XMZZAchievementConfig> GetAchievelist() =>
        [.. achieveConfiglist.OrderBy(row =>
        GetCurrentAchievement(row) switch { null => 3, { completed: true } => 2, var achievement => IsReachAchieve(achievement) ? 0 : 1 })];

    void AchieveRedPointCtrl() { if (CanShowRedPoints) foreach (var row in achieveConfiglist) UpdateRedPoint(row); }
    void RefreshAchieveState(int id)
    {
        if (CanShowRedPoints) foreach (var row in achieveConfiglist.Where(row => row.AchieveID.Contains(id))) UpdateRedPoint(row);
    }

    void UpdateRedPoint(XMZZAchievementConfig row)
    {
        achieveRedPointDict[row.ID].IsOn = IsReachAchieve(GetCurrentAchievement(row));
        SetHeavenBattleDailyRed();
    }

    /// <summary>
    /// If the hero has no entries left today, the Heaven Battle's row in the daily quests shows the red point of the achievements instead.
    /// </summary>
    void SetHeavenBattleDailyRed()
    {
        if (Daily.TryGetDailyQuest(HeavenBattleDailyId, out var quest)
            && Daily.GetDailyQuestCompletedTimes(HeavenBattleDailyId) >= Daily.GetDailyQuestTotalTimes(HeavenBattleDailyId)
            && quest.redpoint is { } dot) dot.state = XMZZAchieveRed.state;
    }
}
