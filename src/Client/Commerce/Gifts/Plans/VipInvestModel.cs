namespace Vexal.UI;

/// <summary>Seven days that cost diamonds once and pay back each morning. The other plans ask here what they cost.</summary>
public class VipInvestModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Type = InvestRules.Vip, Welfare = 201;

    readonly PlanRecords records = new();

    public readonly Redpoint redpoint = new(Welfare, 20105);
    /// <summary>A plan has been told anew; which one.</summary>
    public event Action<int>? RefreshInvestAct;

    public InvestRules Rules { get; private set; } = null!;
    public bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.DayPlans);
    public bool IsInvested => records.Money(Type) > 0;
    public int Day => records.Day(Type);
    public int Price => Rules.AmountsOf(Type).FirstOrDefault();
    public List<InvestConfig> Rows => [.. Rules.RowsOf(Type)];

    public override void Init()
    {
        Rules = new(FuncConfigConfig.Get, InvestConfig.GetValues());
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.DayPlans) UpdateRedpoint(); };
    }

    public void OnBeforePlayerDataInitialize() => records.Clear();
    public void OnPlayerLoginOk() => UpdateRedpoint();

    public void SetServerInvestInfo(HA337_tagMCGoldInvestInfo record)
    {
        if (record.InvestType == Type) records.Keep(record);
        Signals.RaiseEach(RefreshInvestAct, record.InvestType);
        UpdateRedpoint();
    }

    public PlanState StateOf(InvestConfig row) => IsInvested ? row.StateOn(Day, records.Taken(Type, row.needDay) > 0) : PlanState.None;
    /// <summary>The third number of its cells says whether a thing is bound.</summary>
    public List<InvestReward> GivesOf(InvestConfig row) =>
        row.Gives(Rules.BandOf(PlayerDatas.Instance.baseData.LV)).ConvertAll(static one => new InvestReward(one.id, (ulong)one.count, one.quality));

    public void SendInvest() => PlanRecords.Invest(Type, Price);
    public static void SendGetReward(InvestConfig row) => PlanRecords.Take(Type, row.needDay);

    void UpdateRedpoint() =>
        redpoint.state = IsOpen && Rows.Exists(row => StateOf(row) == PlanState.Ready) ? RedPointState.GetReward : RedPointState.None;
}
