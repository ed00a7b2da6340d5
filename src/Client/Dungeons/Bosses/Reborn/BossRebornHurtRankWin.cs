namespace Vexal.UI;

/// <summary>Damage ranking during the fight with the boss that the players have revived together.</summary>
public class BossRebornHurtRankWin : Window
{
    /// <summary>Beyond this distance from the boss the window closes, and the quest list comes back.</summary>
    const float MaxBossDistance = 30;

    ScrollerController m_RankList;
    Label MyValue, MyRank, m_Title;
    uint bossInstanceId;

    static DungeonModel Dungeons => DungeonModel.Instance;

    protected override void AddListeners()
    {
        m_RankList.OnRefreshCell += static (_, cell) => ((BossRebornHurtRankCell)cell).Display(cell.index);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.UpdateBossHurtRankEvent), RefreshRankList);
    }

    protected override void OnPreOpen() => ShowForm();
    protected override void OnAfterOpen() => PlayerMainDate.RaiseDemonJarRankChange();
    protected override void OnAfterClose() => PlayerMainDate.RaiseDemonJarRankChange();

    protected override void LateUpdate()
    {
        if (GAMgr.Instance.GetBySID(bossInstanceId) is not { } boss || PlayerDatas.Instance.hero is { } hero
            && Vector3.Distance(hero.Pos, boss.Pos) > MaxBossDistance)
            CloseImmediately();
    }

    void ShowHeroRank(in BossHurtRankInfo ranking)
    {
        bossInstanceId = ranking.npcObjID;
        SetMineInfo(ranking.hurtRankSelf, ranking.hurtValueSelf);
    }

    void SetMineInfo(int rank, ulong hurt)
    {
        MyValue.Text = UIHelper.ReplaceLargeNum(hurt);
        MyRank.Text = rank == 0 ? Language.Get("L1045") : Language.Get("L1092", rank);
    }

    void ShowForm()
    {
        var rank = Dungeons.BossHurtRank;
        m_Title.Text = Language.Get("BossHurt_Boss", rank.BossName);
        m_RankList.Refresh();
        for (int i = 0; i < rank.bossHurtInfo.Count; i++) m_RankList.AddCell(ScrollerDataType.Header, i);
        m_RankList.Restart();
        ShowHeroRank(rank);
    }

    void RefreshRankList()
    {
        var rank = Dungeons.BossHurtRank;
        if (m_RankList.GetNumberOfCells() != rank.bossHurtInfo.Count) { ShowForm(); return; }
        m_RankList.m_Scorller.RefreshVisible();
        ShowHeroRank(rank);
    }
}

/// <summary>One row of the ranking.</summary>
public class BossRebornHurtRankCell : CellView
{
    Label m_PlayerName, m_Rank, m_HurtValue;

    public void Display(int index)
    {
        var ranking = DungeonModel.Instance.BossHurtRank.bossHurtInfo;
        if (index >= ranking.Count) return;
        m_Rank.Text = $"{index + 1}";
        m_PlayerName.Text = UIHelper.FormatPlayerText(ranking[index].HurtName);
        m_HurtValue.Text = UIHelper.ReplaceLargeNum(ranking[index].totalHurt);
    }
}
