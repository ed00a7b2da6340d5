/// <summary>What the server has told of the plans that somebody looks after.</summary>
sealed class PlanRecords
{
    sealed class ServerInvestInfo
    {
        internal int investGold, curDay;
        internal readonly Dictionary<int, int> Taken = [];
    }

    readonly Dictionary<int, ServerInvestInfo> serverInvestDict = [];

    internal void Clear() => serverInvestDict.Clear();

    /// <summary>What a record does not name stays as it was.</summary>
    internal void Keep(HA337_tagMCGoldInvestInfo record)
    {
        if (!serverInvestDict.TryGetValue(record.InvestType, out var plan)) serverInvestDict[record.InvestType] = plan = new();
        // A plan that is over, or begins anew, has given nothing yet.
        if (record.InvestGold == 0) plan.Taken.Clear();
        (plan.investGold, plan.curDay) = ((int)record.InvestGold, (int)record.CurDay);
        foreach (var one in record.InvestRewardList ?? []) plan.Taken[one.RewardIndex] = one.RewardValue;
    }

    internal int Money(int type) => serverInvestDict.GetValueOrDefault(type)?.investGold ?? 0;
    internal int GetInvestPassDays(int type) => serverInvestDict.GetValueOrDefault(type)?.curDay ?? 0;
    internal int Taken(int type, int place) => serverInvestDict.GetValueOrDefault(type)?.Taken.GetValueOrDefault(place) ?? 0;

    internal static void Invest(int type, int amount) =>
        GameNetSystem.Instance.SendInfo(new CA540_tagCMGoldInvest { InvestType = (byte)type, InvestGold = (uint)amount });
    internal static void Take(int type, int place) =>
        GameNetSystem.Instance.SendInfo(new CA541_tagCMGetInvestReward { InvestType = (byte)type, RewardIndex = (byte)place });
}
