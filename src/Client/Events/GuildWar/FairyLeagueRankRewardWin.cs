namespace Vexal.UI;

/// <summary>Rewards for each place in the league, as each member who took part gets them.</summary>
public class FairyLeagueRankRewardWin : Window
{
    ScrollerController m_ScrollerControl;
    /// <summary>The world level that decides the rewards: the current one, or during a league day the one at which the groups were drawn.</summary>
    int worldLevel;

    static FairyLeagueModel Model => FairyLeagueModel.Instance;

    protected override void AddListeners()
    {
        m_ScrollerControl.OnRefreshCell += (_, cell) => ((FairyLeagueRankAwardCell)cell).Display(worldLevel, cell.index);
    }

    protected override void OnPreOpen()
    {
        worldLevel = Model.fairyLeagueStage == FairyLeagueStage.Prepare ? (int)PlayerDatas.Instance.worldLv : Model.afterGroupWorldLevel;
        m_ScrollerControl.Refresh();
        for (int rank = 1; rank <= Model.Rules.fairyLeagueRankAwardMaxRank; rank++) m_ScrollerControl.AddCell(ScrollerDataType.Header, rank);
        m_ScrollerControl.Restart();
    }
}

/// <summary>One place in the league with its reward.</summary>
public class FairyLeagueRankAwardCell : CellView
{
    Label m_Rank;
    CommonItemBaisc[] m_Items = [];
    Picture m_Bottom;

    public void Display(int worldLevel, int rank)
    {
        const int guildsPerGroup = FairyLeagueRules.GuildsPerGroup;
        m_Rank.Text = Language.Get("FairyLeageuNew_3", FairyModel.GetFairyGradeLabel(rank), (rank - 1) % guildsPerGroup + 1);
        m_Items.ShowItems(KingFairyModel.Rules.GetFairyLeagueRankReward(worldLevel, rank) ?? []);
        m_Bottom.SetActive(rank % 2 == 0);
    }
}
