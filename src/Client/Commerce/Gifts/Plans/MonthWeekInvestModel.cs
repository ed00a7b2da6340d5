namespace Vexal.UI;

/// <summary>Investment plans that are bought through the platform's payment and return diamonds every day, for a week or a month.</summary>
public class MonthWeekInvestModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int WelfareRedpointId = 201, Hundredths = 100;
    internal const int Week = 7, Month = 8;

    readonly InvestmentRecords records = new();
    /// <summary>By plan type, the dot on its tab.</summary>
    readonly Dictionary<int, Redpoint> redpoints = new() { [Month] = new(WelfareRedpointId, 20103), [Week] = new(WelfareRedpointId, 20104) };

    public event Action? onSelectUpdate, onInvestUpdate;

    static VipInvestModel Plans => VipInvestModel.Instance;

    public static bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.MonthWeekInvestment);
    public int[] investTypes => Plans.Rules.PlatformPlans;

    /// <summary>The selected plan.</summary>
    public int selectType
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(onSelectUpdate);
        }
    } = Month;

    public override void Init() =>
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.MonthWeekInvestment) UpdateRedpoint(); };
    public void OnBeforePlayerDataInitialize() => records.Clear();
    public void OnPlayerLoginOk() => UpdateRedpoint();

    public void OnReceivePackage(HA337_tagMCGoldInvestInfo record)
    {
        if (!investTypes.Contains(record.InvestType)) return;
        records.Update(record);
        UpdateRedpoint();
        Signals.RaiseEach(onInvestUpdate);
    }

    public static List<InvestConfig> RowsOf(int type) => [.. Plans.Rules.RowsOf(type)];
    public static Item GetReward(InvestConfig row) => row.GetRewards(1).FirstOrDefault();

    public bool IsInvested(int type) => records.GetInvestedAmount(type) > 0;
    public PlanState GetSingleInvestState(InvestConfig row) =>
        IsInvested(row.type) ? row.GetStateByDay(records.GetInvestPassDays(row.type), records.GetClaimedTier(row.type, row.RewardIndex) > 0)
        : PlanState.None;

    /// <summary>Diamonds that the plan returns in total.</summary>
    public static int GetTotalIncome(int type) => RowsOf(type).Sum(static row => GetReward(row).count);
    public static int GetDailyIncome(int type) => RowsOf(type) is [_, var second, ..] ? GetReward(second).count : 0;
    /// <summary>Diamonds that the player gets immediately with the purchase.</summary>
    public static int GetFirstIncome(int type) => GetOrder(type) is { } order ? CTGConfig.Get(order.CTGID)?.GainGold ?? 0 : 0;

    /// <summary>How many times the price has been returned up to that day; 0 if the product isn't sold in this app.</summary>
    public static float GetIncomeRate(int type, int day) => GetOrder(type) is { PayRMBNum: > 0 and var price }
        ? RowsOf(type).Where(row => row.needDay <= day).Sum(static row => GetReward(row).count) / (price * Hundredths) : 0;

    /// <summary>The first product of the plan that this app sells.</summary>
    public static OrderInfoConfig? GetOrder(int type) =>
        Plans.Rules.GetProductIds(type).Select(static product => VipModel.Instance.TryGetOrderInfo(product, out var order) ? order : null)
            .FirstOrDefault(static order => order is not null);

    public static void SendInvest(int type) => VipModel.Instance.CTG(GetOrder(type));
    public static void SendGetReward(InvestConfig row) => InvestmentRecords.SendClaim(row.type, row.RewardIndex);

    void UpdateRedpoint()
    {
        foreach (var (type, point) in redpoints)
        {
            bool due = IsOpen && RowsOf(type).Exists(row => GetSingleInvestState(row) == PlanState.Claimable);
            point.state = due ? RedPointState.GetReward : RedPointState.None;
        }
    }
}
