using Newtonsoft.Json;

/// <summary>
/// What plans cost, whom they are for and how long they last. The models and the practice world each have one, made of their own tables.
/// </summary>
public sealed class InvestRules
{
    /// <summary>Seven days, for diamonds. Those by level and those that are bought stand in the tables.</summary>
    public const int Vip = (int)InvestType.Vip;
    /// <summary>The notice for whoever wants to begin a plan that is behind him.</summary>
    public const string Outgrown = "JadeInvestmentLimit4";

    readonly Dictionary<int, int[]> m_InvestAmounts, m_InvestRechargeIds;
    readonly Dictionary<int, int> vipLevelLimitDict, investMaxDayDict;
    readonly Dictionary<int, int[]> vipInvestLvlimitDict;
    readonly ILookup<int, InvestConfig> rows;
    /// <summary>Multiples of a price that are worth telling when a plan has paid them back.</summary>
    readonly int[] toldMultiples;
    /// <summary>From which level on, and until which day of their life, heroes without a plan are reminded of it once a day.</summary>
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
        toldMultiples = [.. (tunables("JadeInvest")?.Numerical1 ?? "").Split('|').Select(static one => Numbers.ReadOr<int>(one))];
        reminderLevel = Numbers.ReadOr<int>(tunables("InvestRedPoint")?.Numerical2);
        reminderDays = Numbers.ReadOr<int>(tunables("InvestRedPoint")?.Numerical3);
        this.rows = rows.ToLookup(static row => row.type);
    }

    /// <summary>A broken cell costs its own plan and no other.</summary>
    static T Read<T>(string? cell) where T : new()
    {
        try { return JsonConvert.DeserializeObject<T>(cell ?? "") ?? new(); }
        catch (JsonException failure)
        {
            LogBook.Error("Plans: {0}", failure.Message);
            return new();
        }
    }

    /// <summary>Plans that pay at levels, each up to the level that it is for.</summary>
    public (int Type, int Level)[] fairyInvestLevelLimits { get; }
    /// <summary>Plans that are bought from the platform, the longest first.</summary>
    public int[] Bought => [.. m_InvestRechargeIds.Keys.OrderDescending()];

    public IEnumerable<InvestConfig> RowsOf(int type) => rows[type];
    public int[] AmountsOf(int type) => m_InvestAmounts.GetValueOrDefault(type) ?? [];
    /// <param name="gear">Counted from 0.</param>
    public int GetInvestAmount(int type, int gear) => AmountsOf(type).ElementAtOrDefault(gear);
    /// <summary>The products that begin the plan.</summary>
    public int[] ProductsOf(int type) => m_InvestRechargeIds.GetValueOrDefault(type) ?? [];
    public int GetVipLevelLimit(int type) => vipLevelLimitDict.GetValueOrDefault(type);
    public int GetMaxDay(int type) =>
        investMaxDayDict.TryGetValue(type, out int most) ? most : RowsOf(type).Select(static row => row.needDay).DefaultIfEmpty().Max();

    /// <summary>Counted from 1; 0 for an amount that the plan does not know.</summary>
    public int GetInvestGear(int type, int amount) => Array.IndexOf(AmountsOf(type), amount) + 1;

    /// <summary>How many times the price has come back with this row and those before it; 0 when it isn't about a whole number that is told.</summary>
    /// <param name="gear">The amount that is paid, counted from 1.</param>
    public int MultipleAt(InvestConfig row, int gear)
    {
        int price = GetInvestAmount(row.type, gear - 1);
        int income = RowsOf(row.type).Where(other => other.needLV <= row.needLV).Sum(other => other.Gives(gear).FirstOrDefault().count);
        if (price <= 0 || 2 * (income % price) >= price) return 0;
        return toldMultiples.Contains(income / price) ? income / price : 0;
    }

    /// <param name="age">The hero's days, the first one counted.</param>
    public bool Reminds(int level, int age) => level >= reminderLevel && age <= reminderDays;

    /// <summary>Whoever has grown beyond a plan by level can't begin it any more; what he has begun he can raise.</summary>
    public bool IsFor(int type, int level, int paid) =>
        paid > 0 || !Array.Exists(fairyInvestLevelLimits, one => one.Type == type && one.Level < level);

    /// <summary>What the plan of seven days gives depends on the hero's level.</summary>
    public int GetVipInvestIndex(int level) => vipInvestLvlimitDict.FirstOrDefault(one => one.Value is [.., var most] && most >= level).Key;

    /// <summary>
    /// The plan by level that a hero is shown: the first that he has paid into and that still has something for him, else the one for his level.
    /// </summary>
    /// <param name="gear">How much he has paid into a plan.</param>
    public int PlanFor(int level, Func<int, int> gear, Func<InvestConfig, int> taken)
    {
        foreach (var (type, most) in fairyInvestLevelLimits)
            if (gear(type) is > 0 and var paid
                && (most >= level || RowsOf(type).Any(row => row.StateAt(level, paid, taken(row)) == PlanState.Ready))) return type;
        return fairyInvestLevelLimits.FirstOrDefault(one => one.Level >= level, fairyInvestLevelLimits.FirstOrDefault()).Type;
    }
}
