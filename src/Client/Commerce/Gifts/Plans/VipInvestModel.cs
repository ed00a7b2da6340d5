namespace Vexal.UI;

/// <summary>The seven-day plan: it is paid once in diamonds and returns diamonds every day. It also holds the rules for all other plans.</summary>
public class VipInvestModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Type = InvestRules.Vip, WelfareRedpointId = 201;
    const string ReminderKey = "DayPlan_Redpoint";

    readonly InvestmentRecords records = new();

    public readonly Redpoint redPointStre1 = new(WelfareRedpointId, 20105);
    /// <summary>The server has updated a plan; the argument is its type.</summary>
    public event Action<int>? RefreshInvestAct;

    public InvestRules Rules { get; private set; } = null!;
    public bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.VipInvestment);
    public bool IsInvested => records.GetInvestedAmount(Type) > 0;
    public int curDay => records.GetInvestPassDays(Type);
    public int Price => Rules.GetInvestAmount(Type, 0);
    public List<InvestConfig> Rows => [.. Rules.RowsOf(Type)];

    public override void Init()
    {
        Rules = new(FuncConfigConfig.Get, InvestConfig.GetValues());
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.VipInvestment) VipInvestRedPoint(); };
    }

    public void OnBeforePlayerDataInitialize() => records.Clear();
    public void OnPlayerLoginOk() => VipInvestRedPoint();

    public void SetServerInvestInfo(HA337_tagMCGoldInvestInfo record)
    {
        if (record.InvestType == Type) records.Update(record);
        Signals.RaiseEach(RefreshInvestAct, record.InvestType);
        VipInvestRedPoint();
    }

    public PlanState StateOf(InvestConfig row) =>
        IsInvested ? row.GetStateByDay(curDay, records.GetClaimedTier(Type, row.needDay) > 0) : PlanState.None;
    /// <summary>In this table, the third number of an item says whether it is bound.</summary>
    public List<InvestReward> GetInvestRewardlistByID(InvestConfig row) =>
        row.GetRewards(Rules.GetVipInvestIndex(PlayerDatas.Instance.baseData.LV))
            .ConvertAll(static one => new InvestReward(one.id, (ulong)one.count, one.quality));

    public void SendInvestQuest() => InvestmentRecords.SendInvest(Type, Price);
    public static void SendGetInvestRewardQuest(InvestConfig row) => InvestmentRecords.SendClaim(Type, row.needDay);

    void VipInvestRedPoint() => redPointStre1.state = !IsOpen ? RedPointState.None
        : Rows.Exists(row => StateOf(row) == PlanState.Claimable) ? RedPointState.GetReward
        : !IsInvested && ShouldRemind(ReminderKey) ? RedPointState.Simple : RedPointState.None;

    /// <summary>True if the player has no plan and hasn't been reminded today. The dot then shows.</summary>
    internal bool ShouldRemind(string reminder) =>
        Rules.ShouldRemind(PlayerDatas.Instance.baseData.LV, TimeUtility.CreateDays) && !DayRemind.Instance.GetDayRemind(reminder);

    /// <summary>Marks the plan as seen today, which clears the dot.</summary>
    public void SetDayRemind()
    {
        if (redPointStre1.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind(ReminderKey, 1);
        VipInvestRedPoint();
    }
}
