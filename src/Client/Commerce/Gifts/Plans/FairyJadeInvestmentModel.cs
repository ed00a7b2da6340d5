namespace Vexal.UI;

/// <summary>
/// Investment plans that return diamonds when the hero reaches certain levels. A player who raises his investment later gets the difference for
/// rewards that he has already claimed.
/// </summary>
public class FairyJadeInvestmentModel() : EventTabModel(order: 10)
{
    const string ReminderKey = "LevelPlan_Redpoint";

    readonly InvestmentRecords records = new();

    public event Action? fairyInvestUpdate;

    static InvestRules Rules => VipInvestModel.Instance.Rules;
    static int Level => PlayerDatas.Instance.baseData.LV;

    /// <summary>Total investment that the player has selected.</summary>
    public int selectInvestMoney { get; set; }

    public int fairyInvestType => Rules.FindPlan(Level, GetTier, row => GetClaimedTier(row));
    int GetTier(int type) => Rules.GetInvestGear(type, records.GetInvestedAmount(type));
    int GetClaimedTier(InvestConfig row) => records.GetClaimedTier(row.type, row.RewardIndex);

    public int GetInvestGold() => GetPaidAmount(fairyInvestType);
    internal int GetPaidAmount(int type) => records.GetInvestedAmount(type);
    public int GetFairyInvestGear() => GetTier(fairyInvestType);
    public int[] Amounts => Rules.AmountsOf(fairyInvestType);
    /// <summary>Bound diamonds that the current plan pays back in total for this investment.</summary>
    internal int GetTotalReward(int amount) =>
        Rows.Sum(row => row.GetRewards(Rules.GetInvestGear(fairyInvestType, amount)).FirstOrDefault().count);
    public int GetMaxInvestAmount() => Amounts.LastOrDefault();
    public int VipLimit => Rules.GetVipLevelLimit(fairyInvestType);
    public List<InvestConfig> Rows => [.. Rules.RowsOf(fairyInvestType)];

    /// <summary>Number of the current plan, counted from 1.</summary>
    int PlanNumber => Array.FindIndex(Rules.fairyInvestLevelLimits, one => one.Type == fairyInvestType) + 1;
    public string TitleKey => $"FairyJade_T{PlanNumber}";
    /// <summary>Tier → sprite. Higher investments have a larger picture.</summary>
    [Tunable("JadeInvestIconKey", ValuesColumn = 2)] Dictionary<int, string> pictures { get; set; } = [];
    /// <summary>Sprite of the selected investment; null if the table has none.</summary>
    public string? PictureName => pictures.GetValueOrDefault(SelectedTier);

    /// <summary>Open while the hero's level allows an investment, or while a plan still has rewards for him.</summary>
    public override bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.LevelInvestment) && Rows.Count > 0
        && (Rules.fairyInvestLevelLimits[^1].Level >= Level || GetFairyInvestGear() > 0
            && Rows.Exists(row => GetClaimedTier(row) < GetFairyInvestGear()));

    protected override RedPointState OpenRedPointState => Rows.Exists(row => StateOf(row) == PlanState.Claimable) ? RedPointState.GetReward
        : GetInvestGold() == 0 && VipInvestModel.Instance.ShouldRemind(ReminderKey) ? RedPointState.Simple : RedPointState.None;

    /// <summary>Marks the plan as seen today, which clears the dot.</summary>
    public void SetDayRemind()
    {
        if (redpoint.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind(ReminderKey, 1);
        UpdateRedpoint();
    }

    public override void Init()
    {
        base.Init();
        TunableReader.Fill(this);
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.LevelInvestment) OnStateChanged(); };
        PlayerDatas.Instance.playerDataRefreshEvent += type => { if (type == PlayerDataType.LV) OnStateChanged(); };
    }

    public override void OnBeforePlayerDataInitialize() => records.Clear();

    public void GetInfoSeriors(HA337_tagMCGoldInvestInfo record)
    {
        if (!Array.Exists(Rules.fairyInvestLevelLimits, one => one.Type == record.InvestType)) return;
        records.Update(record);
        OnStateChanged();
        Signals.RaiseEach(fairyInvestUpdate);
    }

    /// <summary>
    /// True if the hero can still invest in this plan. He may have outgrown it while the confirmation was open; then a notice says so.
    /// </summary>
    internal bool CheckAvailable(int type)
    {
        bool canInvest = Rules.CanInvest(type, Level, GetPaidAmount(type));
        if (!canInvest) SysNotifyMgr.Instance.ShowTip(InvestRules.LevelTooHighNotice);
        return canInvest;
    }

    public PlanState StateOf(InvestConfig row) => row.GetStateByLevel(Level, GetTier(row.type), GetClaimedTier(row));

    /// <summary>The rewards that can be claimed now. For other rows, the rewards for the current or selected investment.</summary>
    public List<Item> GetRewards(InvestConfig row) =>
        StateOf(row) == PlanState.Claimable ? row.GetDifference(GetClaimedTier(row), ShownTier) : row.GetRewards(ShownTier);

    int SelectedTier => Rules.GetInvestGear(fairyInvestType, selectInvestMoney);
    int ShownTier => GetFairyInvestGear() is > 0 and var tier ? tier : Math.Max(1, SelectedTier);

    /// <summary>
    /// Note of a row: the extra diamonds after a raise, the percentage of the price that has been returned up to this row if it is a full multiple,
    /// or the percentage that this row returns.
    /// </summary>
    public string GetNote(InvestConfig row)
    {
        if (StateOf(row) == PlanState.Claimable && GetClaimedTier(row) > 0)
            return Language.Get("FairyJadeInvestment_5", GetRewards(row).FirstOrDefault().count);
        return Rules.GetReturnMultiple(row, ShownTier) is > 0 and var times ? Language.Get("FairyJadeInvestment_11", times * 100,
            GetReturnPercent(row))
            : Language.Get("FairyJadeInvestment_10", GetReturnPercent(row));
    }

    /// <summary>Percentage of the investment that this row returns.</summary>
    int GetReturnPercent(InvestConfig row) =>
        Rules.GetInvestAmount(fairyInvestType, ShownTier - 1) is > 0 and var paid ? row.GetRewards(ShownTier).FirstOrDefault().count * 100 / paid : 0;

    public static void SendFairyInvest(int type, int money) => InvestmentRecords.SendInvest(type, money);
    public static void SendGotInvestReward(InvestConfig row) => InvestmentRecords.SendClaim(row.type, row.RewardIndex);
}
