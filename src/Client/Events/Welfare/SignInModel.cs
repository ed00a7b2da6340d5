namespace Vexal.UI;

/// <summary>Daily sign-in: the days of the current round, and missed days that the hero can still make up.</summary>
public class SignInModel : Model, IBeforePlayerDataInitialize
{
    const int Function = FuncIds.Welfare;
    const byte SignToday = 0, SignMissedDay = 1;

    public readonly Redpoint redpoint = new(201, 20101);

    public int alreadySignInCount { get; private set; }
    /// <summary>Number of missed days that the hero can make up.</summary>
    public int keepSignInCount { get; private set; }
    /// <summary>Number of days in all rounds.</summary>
    public int totalSignInCount { get; private set; }
    public bool todaySignIn { get; private set; }
    public bool IsFirstMonth { get; private set; } = true;
    /// <summary>Diamonds for making up a missed day; 0 if it is free.</summary>
    [Tunable("SignConsumption")] public int keepSignInCost { get; private set; }

    public event Action? OnSignRefresh;

    public override void Init() => FuncOpen.Instance.OnFuncStateChangeEvent += id => { if (id == Function) UpdateRedPoint(); };

    public void OnBeforePlayerDataInitialize()
    {
        (alreadySignInCount, keepSignInCount, totalSignInCount) = (0, 0, 0);
        (todaySignIn, IsFirstMonth) = (false, true);
    }

    public void OnRefreshData(HA30D_tagMCDaySignInfo record)
    {
        (alreadySignInCount, keepSignInCount, totalSignInCount) = (record.DaySignCount, record.ReplenishSignCount, record.TotalSignCount);
        (todaySignIn, IsFirstMonth) = (record.IsSign == 1, record.IsFrist == 1);
        Signals.RaiseEach(OnSignRefresh);
        UpdateRedPoint();
    }

    void UpdateRedPoint() =>
        redpoint.state = FuncOpen.Instance.IsFuncOpen(Function) && !todaySignIn ? RedPointState.GetReward : RedPointState.None;

    /// <summary>True if the hero can sign in for today or make up a missed day.</summary>
    public bool CanSign => !todaySignIn || keepSignInCount > 0;

    public void Sign()
    {
        if (!todaySignIn) Send(SignToday);
        else if (keepSignInCount > 0 && keepSignInCost <= 0) Send(SignMissedDay);
        else if (keepSignInCount > 0) ConfirmMakeUp(keepSignInCost);
    }

    static void ConfirmMakeUp(int cost) => ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("SinInReplenish", cost),
        Language.Get("SignIn_MadeUp"), null, isYes => { if (isYes && Diamonds.CanPay(cost)) Send(SignMissedDay); });

    static void Send(byte day) => GameNetSystem.Instance.SendInfo(new CA509_tagCMDaySign { Day = day });
}
