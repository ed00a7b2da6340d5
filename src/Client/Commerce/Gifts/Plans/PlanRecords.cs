/// <summary>What the server has told of the plans that somebody looks after.</summary>
sealed class PlanRecords
{
    sealed class Plan
    {
        internal int Money, Day;
        internal readonly Dictionary<int, int> Taken = [];
    }

    readonly Dictionary<int, Plan> plans = [];

    internal void Clear() => plans.Clear();

    /// <summary>What a record does not name stays as it was.</summary>
    internal void Keep(HA337_tagMCGoldInvestInfo record)
    {
        if (!plans.TryGetValue(record.InvestType, out var plan)) plans[record.InvestType] = plan = new();
        // A plan that is over, or begins anew, has given nothing yet.
        if (record.InvestGold == 0) plan.Taken.Clear();
        (plan.Money, plan.Day) = ((int)record.InvestGold, (int)record.CurDay);
        foreach (var one in record.InvestRewardList ?? []) plan.Taken[one.RewardIndex] = one.RewardValue;
    }

    internal int Money(int type) => plans.GetValueOrDefault(type)?.Money ?? 0;
    internal int Day(int type) => plans.GetValueOrDefault(type)?.Day ?? 0;
    internal int Taken(int type, int place) => plans.GetValueOrDefault(type)?.Taken.GetValueOrDefault(place) ?? 0;

    internal static void Invest(int type, int amount) =>
        GameNetSystem.Instance.SendInfo(new CA540_tagCMGoldInvest { InvestType = (byte)type, InvestGold = (uint)amount });
    internal static void Take(int type, int place) =>
        GameNetSystem.Instance.SendInfo(new CA541_tagCMGetInvestReward { InvestType = (byte)type, RewardIndex = (byte)place });
}
