namespace Vexal.UI;

/// <summary>Result of a duel: the winner of each round, the points, and the button to leave.</summary>
public class CrossServerSettlementWin : Window
{
    Label m_Title, m_RoundsText, m_SessionTxt, m_SegmentTxt1, m_SegmentTxt2, m_SorceText, m_DropOutBtnText, m_Rank, m_PointsInRank, m_Left;
    Label[] m_RoundWin = [];
    TreeObject m_BackWin, m_BackFailure, m_SessionObj, m_SegmentObj;
    Picture m_RankImg;
    ModelView m_OwnFigure, m_OtherFigure;
    SlideBar m_Score;
    PressButton m_DropOutBtn;

    /// <summary>
    /// True if the client simulates this duel. Read when the window opens, because the simulation may already have ended when the player leaves,
    /// and he must not be sent to another server then.
    /// </summary>
    bool isClient;
    float timer;

    static CrossServerOneVsOneModel Model => CrossServerOneVsOneModel.Instance;
    static CrossServerOneVsOnePlayerInfo OwnInfo => CrossServerOneVsOnePlayerInfo.Instance;

    protected override void AddListeners()
    {
        m_DropOutBtn.AddListener(Leave);
        ListenWhileOpen(OwnInfo, nameof(CrossServerOneVsOnePlayerInfo.UpdatePlayerInfoEvent), ShowRank);
    }

    protected override void OnPreOpen()
    {
        var result = Model.pkResultInfo;
        (isClient, timer) = (ClientCrossServerOneVsOne.isClientCrossServerOneVsOne, 0);
        (m_BackWin.Active, m_BackFailure.Active) = (result.IsWon, !result.IsWon);
        m_Title.Text = Language.Get(result.IsWon ? "Duel_Won" : "Duel_Lost");
        ShowRounds(result);
        ShowScore(result);
        ShowRank();
        ShowFigures(result.IsWon);
    }

    void ShowRounds(CrossServerOneVsOnePkResult result)
    {
        bool hasPlayerLeft = result.TryGetOffLine(out _);
        result.GetWinAndFailNum(out int won, out int lost);
        m_RoundsText.Text = hasPlayerLeft ? Language.Get(result.IsWon ? "CrossServer_Z6" : "CrossServer_Z7")
            : $"{UIHelper.FormatPlayerText(PlayerDatas.Instance.baseData.PlayerName)}  {won} : {lost}  {Texts.Escape(result.VsPlayerName)}";
        for (int i = 0; i < m_RoundWin.Length; i++)
        {
            bool shown = !hasPlayerLeft && i < result.RoundCount,
                isHeroWin = result.RoundWinnerIDs?.ElementAtOrDefault(i) == PlayerDatas.Instance.PlayerId;
            m_RoundWin[i].SetActive(shown);
            (m_RoundWin[i].Text, m_RoundWin[i].Colour) =
                (Language.Get(isHeroWin ? "CrossServer113" : "CrossServer114", i + 1), Theme.Colour(isHeroWin ? "goldHi" : "dim"));
        }
    }

    void ShowScore(CrossServerOneVsOnePkResult result)
    {
        int oldRank = CrossServerOneVsOneRewardModel.PkDanLvNow;
        m_SessionObj.Active = result.WinStreak > 1;
        m_SessionTxt.Text = Language.Get("CrossServer_Z4", result.WinStreak, result.AddScore - Model.Rules.PointsForWin);
        m_SorceText.Text = Language.Get("CrossServer_Z2", result.AddScore);
        m_SegmentObj.Active = oldRank != 0 && oldRank != result.DanLV;
        (m_SegmentTxt1.Text, m_SegmentTxt2.Text) =
            (CrossServerArenaConfig.Get(oldRank)?.Name ?? "", CrossServerArenaConfig.Get(result.DanLV)?.Name ?? "");
    }

    void ShowRank()
    {
        var rank = CrossServerArenaConfig.Get(OwnInfo.DanLV);
        (m_Rank.Text, m_Rank.Colour) = (rank?.Name ?? "", UIHelper.GetDanLVColor(OwnInfo.DanLV, true));
        m_RankImg.SetSprite(rank?.IconKey ?? "");
        bool isHighestRank = OwnInfo.TryGetMaxRank(out int pointsInRank);
        m_Score.SetActive(!isHighestRank);
        int reached = OwnInfo.Score - OwnInfo.RankStartScore;
        if (!isHighestRank) (m_PointsInRank.Text, m_Score.Value) = (Language.Get("Duel_Next", pointsInRank - reached), (float)reached / pointsInRank);
        m_Left.Text = Language.Get("Duel_LeftToday", OwnInfo.GetDayRemainNum());
    }

    void ShowFigures(bool won)
    {
        DuelFigures.ShowOwn(m_OwnFigure);
        DuelFigures.ShowOther(m_OtherFigure);
        DuelFigures.Dance(won ? m_OwnFigure : m_OtherFigure);
        DuelFigures.Sit(won ? m_OtherFigure : m_OwnFigure);
    }

    protected override void LateUpdate()
    {
        if (!IsShown || (timer -= Clocks.Step) >= 0) return;
        timer = 1;
        var left = DungeonModel.Instance.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap) - TimeUtility.ServerNow;
        m_DropOutBtnText.Text = Language.Get("DungeonVictoryWin_Btn_Exit_1", Math.Max(0, (int)left.TotalSeconds));
        if (left <= TimeSpan.Zero) Leave();
    }

    void Leave()
    {
        if (isClient) ClientCrossServerOneVsOne.StopClientCrossServerOneVsOne(); else CrossServerOneVsOneRewardModel.ExitCrossRealm();
        CloseClick();
    }

    protected override void OnPreClose()
    {
        CrossServerOneVsOneRewardModel.SetPkType();
        BuffModel.Instance.PkType = CrossServerOneVsOneRewardModel.PkType;
    }
}
