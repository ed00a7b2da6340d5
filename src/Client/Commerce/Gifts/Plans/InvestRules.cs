using Newtonsoft.Json;

/// <summary>
/// Rules of the investment plans: prices, level limits and durations. The client and the practice world each create one from their own tables.
/// </summary>
public sealed class InvestRules
{
    /// <summary>The seven-day plan, paid in diamonds. The types of all other plans come from the tables.</summary>
    public const int Vip = (int)InvestType.Vip;
    /// <summary>Key of the notice that the hero's level is too high for the plan.</summary>
    public const string LevelTooHighNotice = "JadeInvestmentLimit4";

    readonly Dictionary<int, int[]> m_InvestAmounts, m_InvestRechargeIds;
    readonly Dictionary<int, int> vipLevelLimitDict, investMaxDayDict;
    readonly Dictionary<int, int[]> vipInvestLvlimitDict;
    readonly ILookup<int, InvestConfig> rows;
    /// <summary>The client announces when a plan has returned its price this many times.</summary>
    readonly int[] announcedMultiples;
    /// <summary>Players without a plan get a daily reminder from this level on, up to this number of days after the hero was created.</summary>
    readonly int reminderLevel, reminderDays;

    public InvestRules(Func<string, FuncConfigConfig?> tunables, IEnumerable<InvestConfig> rows)
    {
        var costs = tunables("InvestCost");
        m_InvestAmounts = Read<Dictionary<int, int[]>>(costs?.Numerical1);
        vipLevelLimitDict = Read<Dictionary<int, int>>(costs?.Numerical2);
        m_InvestRechargeIds = Read<Dictionary<int, int[]>>(costs?.Numerical3);
        investMaxDayDict = Read<Dictionary<int, int>>(tunables("InvestMaxDay")?.Numerical1);
        vipInvestLvlimitDict = Read<Dictionary<int, int[]>>(tunables("VIPInvest")?.Numerical1);
        fairyInvestLevelLimits =
            [.. (ConfigParse.GetDic<int, int>(tunables("GoldInvestLVLimit")?.Numerical1) ?? []).Select(static one => (one.Key, one.Value))];
        announcedMultiples = [.. (tunables("JadeInvest")?.Numerical1 ?? "").Split('|').Select(static one => Numbers.ReadOr<int>(one))];
        reminderLevel = Numbers.ReadOr<int>(tunables("InvestRedPoint")?.Numerical2);
        reminderDays = Numbers.ReadOr<int>(tunables("InvestRedPoint")?.Numerical3);
        this.rows = rows.ToLookup(static row => row.type);
    }

    /// <summary>Parses a JSON cell. An invalid cell is logged and read as empty, so that the other plans still work.</summary>
    static T Read<T>(string? cell) where T : new()
    {
        try { return JsonConvert.DeserializeObject<T>(cell ?? "") ?? new(); }
        catch (JsonException failure)
        {
            LogBook.Error("Plans: {0}", failure.Message);
            return new();
        }
    }

    /// <summary>Plans that pay by level, each with the highest level at which the hero can still start it.</summary>
    public (int Type, int Level)[] fairyInvestLevelLimits { get; }
    /// <summary>Plans that are bought through the platform's payment, the longest first.</summary>
    public int[] PlatformPlans => [.. m_InvestRechargeIds.Keys.OrderDescending()];

    public IEnumerable<InvestConfig> RowsOf(int type) => rows[type];
    public int[] AmountsOf(int type) => m_InvestAmounts.GetValueOrDefault(type) ?? [];
    /// <param name="index">Index of the amount, counted from 0.</param>
    public int GetInvestAmount(int type, int index) => AmountsOf(type).ElementAtOrDefault(index);
    /// <summary>Ids of the products whose purchase starts the plan.</summary>
    public int[] GetProductIds(int type) => m_InvestRechargeIds.GetValueOrDefault(type) ?? [];
    public int GetVipLevelLimit(int type) => vipLevelLimitDict.GetValueOrDefault(type);
    public int GetMaxDay(int type) =>
        investMaxDayDict.TryGetValue(type, out int maxDay) ? maxDay : RowsOf(type).Select(static row => row.needDay).DefaultIfEmpty().Max();

    /// <summary>Tier of an amount, counted from 1; 0 if the plan doesn't have this amount.</summary>
    public int GetInvestGear(int type, int amount) => Array.IndexOf(AmountsOf(type), amount) + 1;

    /// <summary>How many times the price has been returned up to this row; 0 if that multiple isn't announced.</summary>
    /// <param name="tier">Tier of the investment, counted from 1.</param>
    public int GetReturnMultiple(InvestConfig row, int tier)
    {
        int price = GetInvestAmount(row.type, tier - 1);
        int income = RowsOf(row.type).Where(other => other.needLV <= row.needLV).Sum(other => other.GetRewards(tier).FirstOrDefault().count);
        if (price <= 0 || 2 * (income % price) >= price) return 0;
        return announcedMultiples.Contains(income / price) ? income / price : 0;
    }

    /// <param name="days">Days since the hero was created, starting with 1.</param>
    public bool ShouldRemind(int level, int days) => level >= reminderLevel && days <= reminderDays;

    /// <summary>A hero above the level limit can't start the plan, but can still raise an existing investment.</summary>
    public bool CanInvest(int type, int level, int paid) =>
        paid > 0 || !Array.Exists(fairyInvestLevelLimits, one => one.Type == type && one.Level < level);

    /// <summary>The level range that selects the rewards of the seven-day plan.</summary>
    public int GetVipInvestIndex(int level) => vipInvestLvlimitDict.FirstOrDefault(one => one.Value is [.., var maxLevel] && maxLevel >= level).Key;

    /// <summary>
    /// The level-based plan to show: the first one with an investment and remaining rewards, otherwise the one for the hero's level.
    /// </summary>
    /// <param name="getTier">Returns the tier that the hero has invested in a plan.</param>
    public int FindPlan(int level, Func<int, int> getTier, Func<InvestConfig, int> getClaimedTier)
    {
        foreach (var (type, maxLevel) in fairyInvestLevelLimits)
            if (getTier(type) is > 0 and var tier
                && (maxLevel >= level || RowsOf(type)
                .Any(row => row.GetStateByLevel(level, tier, getClaimedTier(row)) == PlanState.Claimable))) return type;
        return fairyInvestLevelLimits.FirstOrDefault(one => one.Level >= level, fairyInvestLevelLimits.FirstOrDefault()).Type;
    }
}
