namespace Vexal.UI;

/// <summary>Main tab of the guild: today's activities and the buttons to the other guild windows.</summary>
public class FairyBasicFunctionWin : Window
{
    const int SalaryAchievement = 113;
    const float LockedAlpha = 0.5f;

    Label textFairyName, textFairyLv, m_FairyRankTxt, m_SalaryText, m_LivenText, m_ErrandText, m_BossText;
    PressButton _fairyStoreBtn, SkillBtn, bossBtn, HallBtn, FairyAuBtn, LivenBtn, m_SalaryGetBtn, m_ExchangeBtn;
    GroupFade m_StoreFade, m_SkillFade, m_BossFade;

    static FairyModel Model => FairyModel.Instance;
    static UnionTaskModel GuildTasks => UnionTaskModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static WindowCenter Windows => WindowCenter.Instance;

    protected override void AddListeners()
    {
        _fairyStoreBtn.AddListener(OpenStore);
        SkillBtn.AddListener(static () => { if (Model.fairyMethodToOpen) Windows.Open<MethodToWin>(); else Model.ProcessMethodToErrorTip(); });
        bossBtn.AddListener(static () => { if (Model.fairyBossFuncOpen) Windows.Open<FairyBoss>(); else Model.ProcessFairyBossErrorTip(); });
        HallBtn.AddListener(static () => Windows.Open<HallTipsWin>());
        LivenBtn.AddListener(static () => Windows.Open<UnionTaskWin>());
        FairyAuBtn.AddListener(static () =>
        {
            CoinTaskTipModel.Instance.IsFairy = false;
            Windows.Open<FairyAuTaskWin>();
        });
        m_ExchangeBtn.AddListener(static () =>
        {
            ExchangeActiveTokenModel.Instance.MarkAsSeen();
            Windows.Open<ExchangeActiveTokenWin>();
        });
        m_SalaryGetBtn.AddListener(static () => { if (!Model.fairySalaryGet) Model.SendGetFairySalary(); });
        ListenWhileOpen(GuildTasks, nameof(UnionTaskModel.RefreshLivenScoreEvent), ShowDailyProgress);
        ListenWhileOpen(typeof(TaskModel), nameof(TaskModel.FairyTaskEvent), ShowDailyProgress);
    }

    static void OpenStore()
    {
        if (!Model.fairyStoreOpen) { Model.ProcessErrorTip(); return; }
        StoreModel.Instance.ControllerRedPoint(true);
        Windows.Open<UnionStoreWin>();
    }

    protected override void OnPreOpen()
    {
        Guild.OnRefreshFairyInfo += InitFairyInfo;
        Model.UpdateFairySalaryEvent += ShowSalary;
        InitFairyInfo();
        ShowSalary();
        ShowDailyProgress();
        HandleAchievement();
    }

    protected override void OnPreClose()
    {
        Guild.OnRefreshFairyInfo -= InitFairyInfo;
        Model.UpdateFairySalaryEvent -= ShowSalary;
    }

    void InitFairyInfo()
    {
        if (Guild.fairy is { } guild)
        {
            textFairyName.Text = guild.FamilyName;
            textFairyLv.Text = $"{guild.FamilyLV}";
            m_FairyRankTxt.Text = guild.WarRank == 0 ? Language.Get("UnDetermind") : FairyModel.GetFairyGradeLabel((int)guild.WarRank);
        }
        m_StoreFade.Alpha = Model.fairyStoreOpen ? 1 : LockedAlpha;
        m_SkillFade.Alpha = Model.fairyMethodToOpen ? 1 : LockedAlpha;
        m_BossFade.Alpha = Model.fairyBossFuncOpen ? 1 : LockedAlpha;
    }

    void ShowSalary()
    {
        m_SalaryGetBtn.Interactable = !Model.fairySalaryGet;
        m_SalaryText.Text = Model.fairySalaryGet ? Language.Get("Guild_Paid") : Language.Get("Guild_Pay", Model.fairySalary);
    }

    /// <summary>Progress of the daily guild activities.</summary>
    void ShowDailyProgress()
    {
        m_LivenText.Text = $"{GuildTasks.curLivenScore} / {GuildTasks.unionLivenScores.LastOrDefault()}";
        m_ErrandText.Text = $"{TaskAllocation.Instance.FairyAuAllNumber()} / {TaskModel.Instance.FairyAuTaskCount_Day}";
        m_BossText.Text = Language.Get("L1105", FairyBossModel.Instance.FairyBossStartHour, FairyBossModel.Instance.FairyBossEndHour);
    }

    void HandleAchievement()
    {
        if (AchievementGoto.achievementType != SalaryAchievement) return;
        AchievementGoto.achievementType = 0;
        if (Model.fairySalaryGet) SysNotifyMgr.Instance.ShowTip("Achievement_113");
        else AchievementGuideEffectPool.Require(1, m_SalaryGetBtn);
    }
}
