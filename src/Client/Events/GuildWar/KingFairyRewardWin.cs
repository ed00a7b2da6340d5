namespace Vexal.UI;

/// <summary>Rewards for the winning streaks of the champion guild in the guild war. Its leader can assign them to members from here.</summary>
public class KingFairyRewardWin : Window
{
    Label m_WinStreakCount;
    ScrollerController m_ScrollerControl;
    PressButton m_Allot;

    static KingFairyModel Model => KingFairyModel.Instance;

    protected override void AddListeners()
    {
        m_Allot.AddListener(static () => WindowCenter.Instance.Open<KingFairyAllotWin>());
        m_ScrollerControl.OnRefreshCell += static (_, cell) => ((KingFairyCtnRewardCell)cell).Display(cell.index);
        ListenWhileOpen(Model, nameof(KingFairyModel.UpdateKingFairyEvent), Refresh);
    }

    protected override void OnPreOpen() => Refresh();

    void Refresh()
    {
        int wins = Model.kingFairyData.multipleWinCnt;
        m_ScrollerControl.Refresh();
        int next = Model.NextMultipleWinAward() ? wins + 1 : 0;
        if (next > 0) m_ScrollerControl.AddCell(ScrollerDataType.Header, -next);
        foreach (int count in GetRewardedStreaks(KingFairyModel.Rules, wins, Model.multipleWinLimitCnt))
            if (count != next) m_ScrollerControl.AddCell(ScrollerDataType.Header, count);
        m_ScrollerControl.Restart();
        m_WinStreakCount.Text = Language.Get("FamilyMatchLianWinTimes", Model.hasKingFairy ? wins : "-");
        m_Allot.SetCaption(Language.Get("League_GiveTo", Model.kingFairyData.finalCnt));
        m_Allot.SetActive(Model.IsSelfLeader && Model.kingFairyData.allotCnt > 0);
    }

    /// <summary>The winning streaks that bring a reward. If the current streak has reached the limit, one more is listed.</summary>
    static IEnumerable<int> GetRewardedStreaks(FairyLeagueRules rules, int wins, int limit)
    {
        int step = Math.Max(1, rules.multipleWinIntervalGet);
        for (int count = rules.multipleWinStartGet; count <= (wins >= limit ? limit + step : limit); count += step) yield return count;
    }
}

/// <summary>One winning streak with its reward. A negative count stands for the current streak plus one win.</summary>
public class KingFairyCtnRewardCell : CellView
{
    Label m_WinStreakTimes;
    CommonItemBaisc[] m_Items = [];

    public void Display(int count)
    {
        m_Items.ShowItems(KingFairyModel.Rules.GetReachedStreakAward(Math.Abs(count)) ?? []);
        m_WinStreakTimes.Text = count < 0 ? Language.Get("FamilyMatchFinisLianWin", -count) : Language.Get("FamilyMatchLianWinReward", count);
    }
}
