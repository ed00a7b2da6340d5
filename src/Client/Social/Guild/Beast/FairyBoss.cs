namespace Vexal.UI;

/// <summary>The guild boss: food that the guild needs to summon it, countdown, and the entrance.</summary>
public class FairyBoss : Window, IGuildMemberWindow
{
    /// <summary>The event that the countdown runs to.</summary>
    public enum FairyBossTime { None, BeforeOpen, PrepareOpen, Open, PrepareClose }

    const float m_DelayTime = 0.5f;
    const uint PreparingState = 1, Closing = 2;

    Label textBossName, textChallengeTime, textFoodChallengeCnt, textFairyFoodNum, textAtkCnt, m_WeekCntRemind, m_TimeTip, m_TimeCoolDown;
    TexturePicture model;
    TreeObject openText, enterText;
    PressButton beginBtn, previewBtn, m_GetWayBtn, m_HandIn;
    CommonItemBaisc m_FairyFood;

    FairyBossTime stage;
    DateTime m_StartTime;
    float m_Time;

    static FairyBossModel Model => FairyBossModel.Instance;
    static PackModel Packs => PackModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static bool IsBossSummoned => Guild.IsBossOpen != 0;
    static bool CanSummon => Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanOpenBoss);
    static bool IsWithinHours => TimeUtility.Hour >= Model.FairyBossStartHour && TimeUtility.Hour < Model.FairyBossEndHour;
    static void Tip(string key) => ServerTipDetails.DisplayNormalTip(Language.Get(key));
    static void ShowSources() => ItemTipUtility.Show(Model.fairyBossFood);

    protected override void AddListeners()
    {
        previewBtn.AddListener(static () => WindowCenter.Instance.Open<FairyBossAwardWin>());
        m_GetWayBtn.AddListener(ShowSources);
        m_FairyFood.button.SetListener(ShowSources);
        m_HandIn.AddListener(static () => Model.HandInFairyFood());
        beginBtn.AddListener(OnBeginBtn);
    }

    protected override void OnPreOpen()
    {
        Guild.OnRefreshFairyBoss += OnRefreshFairyBoss;
        Guild.OnRefreshFairyInfo += OnRefreshFairyBoss;
        Guild.OnRefreshFairyMine += OnRefreshFairyMine;
        TimeMgr.Instance.OnHourEvent += OnRefreshFairyBoss;
        Packs.refreshItemCountEvent += OnPackChanged;
        textBossName.Text = Model.fairyBossInfo;
        textChallengeTime.Text = Language.Get("L1105", Model.FairyBossStartHour, Model.FairyBossEndHour);
        textFoodChallengeCnt.Text = $"{Model.OpenFairyBossNeed}";
        OnRefreshFairyBoss();
        UI3DModelExhibition.Instance.ShowNPC(Model.fairyBossNpcId, Vector3.Zero, model);
        DisplayFairyFood();
    }

    protected override void OnAfterClose()
    {
        UI3DModelExhibition.Instance.StopShow();
        Guild.OnRefreshFairyBoss -= OnRefreshFairyBoss;
        Guild.OnRefreshFairyInfo -= OnRefreshFairyBoss;
        Guild.OnRefreshFairyMine -= OnRefreshFairyMine;
        TimeMgr.Instance.OnHourEvent -= OnRefreshFairyBoss;
        Packs.refreshItemCountEvent -= OnPackChanged;
    }

    void OnRefreshFairyMine() { if (!Guild.HasFairy) CloseImmediately(); }
    void OnPackChanged(PackType pack, int place, int item) { if (pack == PackType.Item && item == Model.fairyBossFood) DisplayFairyFood(); }

    void OnRefreshFairyBoss()
    {
        m_StartTime = TimeUtility.ServerNow.Date.AddHours(Model.FairyBossStartHour);
        UpdateInfo();
        stage = CheckFairyBossTime();
        m_TimeTip.SetActive(stage is not (FairyBossTime.None or FairyBossTime.PrepareClose));
        m_TimeTip.Text = Language.Get(stage == FairyBossTime.BeforeOpen ? "FairyBossOpenCoolDown" : "FairyBossEndCoolDown");
        UpdateCoolDown();
    }

    void UpdateInfo()
    {
        (openText.Active, enterText.Active) = (!IsBossSummoned, IsBossSummoned);
        beginBtn.Interactable = IsBossSummoned ? PlayerDatas.Instance.baseData.MapID != Model.MapId : CanSummon;
        if (Guild.fairy is not { } guild) return;
        textFairyFoodNum.Text = UIHelper.ReplaceLargeNum(guild.FamilyHornor);
        int weeklyCount = Model.GetFairyBossWeekCount();
        textAtkCnt.Text = $"{Math.Max(0, weeklyCount - Guild.weekBossOpenCnt)}/{weeklyCount}";
        bool hasNextLevel = Model.TryGetWeekCnt(guild.FamilyLV + 1, out int next);
        m_WeekCntRemind.SetActive(hasNextLevel);
        if (next != 0) m_WeekCntRemind.Text = Language.Get("FairyBossCountRemind", guild.FamilyLV + 1, next);
    }

    static FairyBossTime CheckFairyBossTime()
    {
        if (Guild.fairy is null || Guild.weekBossOpenCnt >= Model.GetFairyBossWeekCount() && !IsBossSummoned) return FairyBossTime.None;
        if (TimeUtility.Hour < Model.FairyBossStartHour) return FairyBossTime.BeforeOpen;
        return Guild.IsBossOpen switch
        {
            0 => FairyBossTime.None,
            Closing => FairyBossTime.PrepareClose,
            PreparingState => TimeUtility.Hour < Model.FairyBossEndHour ? FairyBossTime.PrepareOpen : FairyBossTime.None,
            _ => FairyBossTime.Open,
        };
    }

    void UpdateCoolDown()
    {
        double? secondsLeft = stage switch
        {
            FairyBossTime.BeforeOpen => (m_StartTime - TimeUtility.ServerNow).TotalSeconds,
            FairyBossTime.PrepareOpen => Model.fairyBossContinueTime,
            FairyBossTime.Open =>
                (Guild.bossOpenTime - TimeUtility.ServerNow).TotalSeconds + Model.fairyBossContinueTime + Model.fairyBossPrepareTime,
            _ => null,
        };
        m_TimeCoolDown.SetActive(secondsLeft is not null);
        if (secondsLeft is { } seconds) m_TimeCoolDown.Text = TimeUtility.SecondsToDHMSCHS(Math.Max(0, (int)seconds));
    }

    protected override void LateUpdate()
    {
        if (!IsShown || (m_Time += Clocks.Step) < m_DelayTime) return;
        m_Time = 0;
        if (stage is FairyBossTime.BeforeOpen or FairyBossTime.Open) UpdateCoolDown();
    }

    void DisplayFairyFood()
    {
        int count = Packs.GetItemCountByID(PackType.Item, Model.fairyBossFood, true);
        m_FairyFood.Init(new ItemCellModel(Model.fairyBossFood, isPreview: true, count: (ulong)count));
        if (m_FairyFood.countText.IfAlive() is not { } text) return;
        text.SetActive(true);
        (text.Text, text.Colour) = ($"{count}", UIHelper.GetUIColor(count < 1 ? TextColType.Red : TextColType.Green));
    }

    static void OnBeginBtn()
    {
        if (IsBossSummoned) { if (IsWithinHours) DungeonModel.Instance.SingleChallenge(Model.MapId, 0); else Tip("L1020"); }
        else if (Guild.mine is not null && !CanSummon) Tip("L1019");
        else if (!IsWithinHours) Tip("L1020");
        else if (Guild.weekBossOpenCnt >= Model.GetFairyBossWeekCount()) SysNotifyMgr.Instance.ShowTip("FairyBossOpenCntError");
        else if (Guild.fairy is not { } guild || guild.FamilyHornor < Model.OpenFairyBossNeed)
        {
            Tip("L1124");
            ShowSources();
        }
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("L1125", Model.OpenFairyBossNeed),
            Language.Get("Guild_CallHim"), null, static yes => { if (yes) GameNetSystem.Instance.SendInfo(new CA405_tagCGOpenFamilyBossFB()); });
    }
}
