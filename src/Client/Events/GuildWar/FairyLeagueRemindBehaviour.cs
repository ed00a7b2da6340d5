namespace Vexal.UI;

/// <summary>Card that reminds the player shortly before the second round, if his guild has an opponent.</summary>
public class FairyLeagueRemindBehaviour : PushPanel
{
    const int SecondRound = 1;
    const double RequestIntervalSeconds = 5;

    Label m_Timer;
    PressButton m_Goto;

    bool requireRemind;
    DateTime startTime = Clocks.Now;
    double lastRequestTime;

    static FairyLeagueModel Model => FairyLeagueModel.Instance;

    /// <summary>A high priority, because the reminder is useful for only two minutes and other cards can wait.</summary>
    public override int Priority => 10;

    public override void Init()
    {
        m_Goto.SetListener(Goto);
        GlobalTimeEvent.Instance.secondEvent += OnPerSecond;
        Model.OnRefreshFairyLeagueEvent += UpdateDisplay;
        Model.onFairyLeagueBattleEvent += UpdateDisplay;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChangeEvent;
        PlayerDatas.Instance.fairyData.OnRefreshFairyInfo += UpdateDisplay;
        PlayerDatas.Instance.playerDataRefreshEvent += PlayerDataRefreshInfoEvent;
        UpdateDisplay();
    }

    public override void UnInit()
    {
        GlobalTimeEvent.Instance.secondEvent -= OnPerSecond;
        Model.OnRefreshFairyLeagueEvent -= UpdateDisplay;
        Model.onFairyLeagueBattleEvent -= UpdateDisplay;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChangeEvent;
        PlayerDatas.Instance.fairyData.OnRefreshFairyInfo -= UpdateDisplay;
        PlayerDatas.Instance.playerDataRefreshEvent -= PlayerDataRefreshInfoEvent;
        requireRemind = false;
    }

    void OnFuncStateChangeEvent(int function) { if (function == FuncIds.GuildWar) UpdateDisplay(); }
    /// <summary>ExAttr5 changes when the hero enters or leaves a cross-server map.</summary>
    void PlayerDataRefreshInfoEvent(PlayerDataType type) { if (type == PlayerDataType.ExAttr5) UpdateDisplay(); }

    static void Goto() => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.UnionFunc4);

    bool SatisfyRemindCondition() => Model is { fairyLeagueStage: FairyLeagueStage.Grouping, fairyLeagueSession: SecondRound };

    void UpdateDisplay()
    {
        requireRemind = SatisfyRemindCondition() && Model.RequireFairyLeagueRemind(SecondRound) && TryGetStartTime(out startTime)
            && !CrossServerUtility.IsCrossServer();
        Owner.Active = requireRemind;
        if (requireRemind) DisplayTimer();
    }

    static FairyLeagueWeekTime.Session? LastSession =>
        Model.currentWeekTime is { } week ? week.rings.ElementAtOrDefault(week.currentRing)?.sessions[^1] : null;

    static bool TryGetStartTime(out DateTime time)
    {
        time = Clocks.Now;
        if (LastSession?.GetStage(FairyLeagueStage.Fight) is not { } fight) return false;
        time = TimeUtility.GetTodayStartTime().AddMinutes(fight.Start);
        return true;
    }

    void DisplayTimer() => m_Timer.Text = TimeUtility.SecondsToDHMSCHS((int)Math.Max(0, (startTime - TimeUtility.ServerNow).TotalSeconds));

    /// <summary>Updates the countdown. When the second round is drawn, it requests the new matches from the server.</summary>
    void OnPerSecond()
    {
        if (requireRemind)
        {
            DisplayTimer();
            return;
        }
        if (Clocks.ExactReal - lastRequestTime < RequestIntervalSeconds) return;
        lastRequestTime = Clocks.ExactReal;
        if (Model.fairyLeagueStage != FairyLeagueStage.Grouping || LastSession?.GetStage(FairyLeagueStage.Grouping) is not { } draw) return;
        if (TimeUtility.Hour == draw.startHour && TimeUtility.Minute == draw.startMinute) Model.CheckFairyLeagueData();
    }
}
