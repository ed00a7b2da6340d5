namespace Vexal.UI;

/// <summary>Lists all achievements: claimable rewards first, then those in progress, then claimed ones.</summary>
public class AchievementsWin : Window
{
    ScrollerController m_Deeds;
    Label m_Sum;
    PressButton m_TakeAll;
    int shownClaimable;

    static AchievementModel Model => AchievementModel.Instance;
    static IEnumerable<Achievement> Claimable => Model.All.Where(static one => !one.completed && one.IsReached);

    protected override void AddListeners()
    {
        m_Deeds.OnRefreshCell += static (_, cell) => Show((TaskRow)cell);
        m_TakeAll.AddListener(static () => { foreach (var achievement in Claimable.ToArray()) Model.GetAchievementReward(achievement.id); });
    }

    protected override void OnPreOpen()
    {
        Model.achievementProgressUpdateEvent += OnProgress;
        Model.achievementCompletedEvent += OnClaimed;
        Fill();
    }

    protected override void OnPreClose()
    {
        Model.achievementProgressUpdateEvent -= OnProgress;
        Model.achievementCompletedEvent -= OnClaimed;
    }

    /// <summary>A reward can make another one claimable, for example by experience for the next level.</summary>
    void OnProgress(int id) { if (Claimable.Count() != shownClaimable) Fill(); else m_Deeds.m_Scorller.RefreshVisible(); }
    void OnClaimed(int id) => Fill();

    void Fill()
    {
        var achievements = Model.All.ToList();
        achievements.Sort(static (a, b) => Achievement.Compare(a, b, 0));
        m_Deeds.Refresh();
        foreach (var achievement in achievements) m_Deeds.AddCell(ScrollerDataType.Header, achievement.id);
        m_Deeds.Restart();
        m_Sum.Text = Language.Get("Deeds_Sum", achievements.Count(static one => one.completed || one.IsReached), achievements.Count);
        shownClaimable = Claimable.Count();
        m_TakeAll.SetActive(shownClaimable > 0);
    }

    /// <summary>Copper, experience and attributes are shown as text, because the numbers are too long for an item cell.</summary>
    static string FormatExtraRewards(Achievement achievement, SuccessConfig row)
    {
        int copper = achievement.rewardCurrency.Where(static one => one.id == Achievement.Copper).Sum(static one => one.count);
        string rewards = row.AwardAttribute is [var id, var value, ..] && PlayerPropertyConfig.Get(id) is { } attribute
            ? Language.Get("Deeds_MoreForGood", copper, achievement.rewardExp, attribute.Name, value)
            : Language.Get("Deeds_More", copper, achievement.rewardExp);
        return $"\n<size=14><color=#9fb4be>{rewards}</color></size>";
    }

    static void Show(TaskRow cell)
    {
        int id = cell.index;
        if (!Model.TryGetAchievement(id, out var achievement) || SuccessConfig.Get(id) is not { } row) return;
        cell.Show(AchievementModel.ParseAchievementDescription(id) + FormatExtraRewards(achievement, row), achievement.progress, row.NeedCnt,
            achievement.GetCellItems(),
            achievement.completed,
            () => Model.GetAchievementReward(id), row.NeedGoto == 0 ? null : () => Model.GotoCompleteAchievement(id));
    }
}
