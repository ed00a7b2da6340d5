namespace Vexal.UI;

/// <summary>Lists all achievements: claimable rewards first, then those in progress, then claimed ones.</summary>
public class AchievementsWin : Window
{
    const int Copper = 3;

    ScrollerController m_Deeds;
    Label m_Sum;
    PressButton m_TakeAll;

    static AchievementModel Model => AchievementModel.Instance;
    static IEnumerable<Achievement> Claimable => Model.All.Where(static one => !one.completed && one.IsReached);

    protected override void AddListeners()
    {
        m_Deeds.OnRefreshCell += static (_, cell) => Show((TaskRow)cell);
        m_TakeAll.AddListener(static () => { foreach (var deed in Claimable.ToArray()) Model.GetAchievementReward(deed.id); });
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

    void OnProgress(int id) => m_Deeds.m_Scorller.RefreshVisible();
    void OnClaimed(int id) => Fill();

    void Fill()
    {
        var deeds = Model.All.ToList();
        deeds.Sort(static (a, b) => Achievement.Compare(a, b, 0));
        m_Deeds.Refresh();
        foreach (var deed in deeds) m_Deeds.AddCell(ScrollerDataType.Header, deed.id);
        m_Deeds.Restart();
        m_Sum.Text = Language.Get("Deeds_Sum", deeds.Count(static one => one.completed || one.IsReached), deeds.Count);
        m_TakeAll.SetActive(Claimable.Any());
    }

    /// <summary>Copper and experience are shown as text, because the numbers are too long for an item cell.</summary>
    static string FormatExtraRewards(Achievement deed)
    {
        int copper = deed.rewardCurrency.Where(static one => one.id == Copper).Sum(static one => one.count);
        return $"\n<size=14><color=#9fb4be>{Language.Get("Deeds_More", copper, deed.rewardExp)}</color></size>";
    }

    static Item[] GetRewardItems(Achievement deed) =>
    [
        .. deed.rewardItem.Select(static one => new Item(one.id, one.count)),
        .. deed.rewardCurrency.Where(static one => one.id != Copper)
            .Select(static one => new Item(GeneralDefine.moneyDisplayIds.GetValueOrDefault(one.id, one.id), one.count)),
    ];

    static void Show(TaskRow line)
    {
        int id = line.index;
        if (!Model.TryGetAchievement(id, out var deed) || SuccessConfig.Get(id) is not { } row) return;
        line.Show(AchievementModel.ParseAchievementDescription(id) + FormatExtraRewards(deed), deed.progress, row.NeedCnt, GetRewardItems(deed),
            deed.completed,
            () => Model.GetAchievementReward(id), row.NeedGoto == 0 ? null : () => Model.GotoCompleteAchievement(id));
    }
}
