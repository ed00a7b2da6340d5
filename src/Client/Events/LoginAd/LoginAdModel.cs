namespace Vexal.UI;

/// <summary>Pictures that are shown once after login. Each row of the table has a condition.</summary>
public class LoginAdModel : Model, IBeforePlayerDataInitialize
{
    const int Function = FuncIds.LoginAd, BeforeFirstId = -1;

    public enum LoginAdCondition { MoneyInvest, VipInvest, ImpactRank, FirstRecharge }

    /// <summary>True after a login until the check for pictures has run.</summary>
    bool login;

    /// <summary>Id of the picture that the window shows.</summary>
    public int presentAdId { get; set; }
    /// <summary>False if the player doesn't want to see the pictures again today.</summary>
    public bool todayRemind { get => LocalSave.GetBool(Key, true); set => LocalSave.SetBool(Key, value); }
    static string Key => $"{PlayerDatas.Instance.baseData.PlayerID}_LoginAd";

    public override void Init() => TipPanel.Steps.Insert(0, CheckOpen);

    public void OnBeforePlayerDataInitialize() => login = StageLoad.Instance.stageType != Stage.E_StageType.Dungeon;

    /// <summary>Opens the window if there is a picture to show. It runs only once after each login.</summary>
    public bool CheckOpen()
    {
        bool hasAd = CheckOpenLoginAd();
        login = false;
        if (!hasAd) return false;
        DayRemind.Instance.SetDayRemind(DayRemind.LOGIN_AD_TIP, 1);
        TryGetLoginAd(BeforeFirstId, out int id);
        (presentAdId, todayRemind) = (id, true);
        PopupWindowsProcessor.Instance.Add(nameof(LoginAdWin));
        return true;
    }

    public bool CheckOpenLoginAd() => login && !MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID)
        && (todayRemind || !DayRemind.Instance.GetDayRemind(DayRemind.LOGIN_AD_TIP)) && FuncOpen.Instance.IsFuncOpen(Function)
        && TryGetLoginAd(BeforeFirstId, out _);

    /// <summary>Finds the next picture whose condition is met.</summary>
    public bool TryGetLoginAd(int presentId, out int id)
    {
        var next = LoginAdConfig.GetValues().Find(row => row.id > presentId && IsConditionMet(row));
        id = next?.id ?? 0;
        return next is not null;
    }

    static T Get<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    internal static bool IsConditionMet(LoginAdConfig row) => row.condition is not [var first, ..] || (LoginAdCondition)first switch
    {
        LoginAdCondition.MoneyInvest => Get<FairyJadeInvestmentModel>() is { IsOpen: true } plans && plans.GetFairyInvestGear() <= 0,
        LoginAdCondition.VipInvest => Get<VipInvestModel>() is { IsOpen: true, IsInvested: false },
        LoginAdCondition.ImpactRank => Get<ImpactRankModel>().IsInImpactRank,
        LoginAdCondition.FirstRecharge => Get<VipModel>().RequireLoginAd(),
        _ => true,
    };

    public static void Goto(int id) { if (LoginAdConfig.Get(id) is { } row) WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)row.jump); }
}

/// <summary>Shows the pictures one after the other. The player can turn them off for the rest of the day.</summary>
public class LoginAdWin : Window
{
    Picture m_AdImage;
    PressButton m_Goto, m_Close;
    TickBox m_TodayRemind;

    static LoginAdModel Model => LoginAdModel.Instance;

    protected override void AddListeners()
    {
        m_Goto.AddListener(static () => LoginAdModel.Goto(Model.presentAdId));
        m_Close.AddListener(ShowNext);
    }

    protected override void OnPreOpen()
    {
        m_TodayRemind.IsOn = !Model.todayRemind;
        Display();
    }

    void Display()
    {
        if (LoginAdConfig.Get(Model.presentAdId) is not { } row) return;
        m_AdImage.SetSprite(row.image);
        m_Goto.Get<Picture>()?.SetSprite(row.gotoIcon);
    }

    void ShowNext()
    {
        if (Model.TryGetLoginAd(Model.presentAdId, out int id))
        {
            Model.presentAdId = id;
            Display();
        }
        else CloseImmediately();
    }

    protected override void OnPreClose() => Model.todayRemind = !m_TodayRemind.IsOn;

    protected override void OnAfterClose() => MainInterfaceWin.Reopen();
}
