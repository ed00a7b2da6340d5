/// <summary>The server's records of investments and claimed rewards, by plan type.</summary>
sealed class InvestmentRecords
{
    sealed class ServerInvestInfo
    {
        internal int investGold, curDay;
        internal readonly Dictionary<int, int> ClaimedTiers = [];
    }

    readonly Dictionary<int, ServerInvestInfo> serverInvestDict = [];

    internal void Clear() => serverInvestDict.Clear();

    /// <summary>Updates a plan. Rewards that are missing from the record keep their value.</summary>
    internal void Update(HA337_tagMCGoldInvestInfo record)
    {
        if (!serverInvestDict.TryGetValue(record.InvestType, out var plan)) serverInvestDict[record.InvestType] = plan = new();
        // The plan has ended or starts again, so no reward is claimed.
        if (record.InvestGold == 0) plan.ClaimedTiers.Clear();
        (plan.investGold, plan.curDay) = ((int)record.InvestGold, (int)record.CurDay);
        foreach (var reward in record.InvestRewardList ?? []) plan.ClaimedTiers[reward.RewardIndex] = reward.RewardValue;
    }

    internal int GetInvestedAmount(int type) => serverInvestDict.GetValueOrDefault(type)?.investGold ?? 0;
    internal int GetInvestPassDays(int type) => serverInvestDict.GetValueOrDefault(type)?.curDay ?? 0;
    internal int GetClaimedTier(int type, int rewardIndex) =>
        serverInvestDict.GetValueOrDefault(type)?.ClaimedTiers.GetValueOrDefault(rewardIndex) ?? 0;

    internal static void SendInvest(int type, int amount) =>
        GameNetSystem.Instance.SendInfo(new CA540_tagCMGoldInvest { InvestType = (byte)type, InvestGold = (uint)amount });
    internal static void SendClaim(int type, int rewardIndex) =>
        GameNetSystem.Instance.SendInfo(new CA541_tagCMGetInvestReward { InvestType = (byte)type, RewardIndex = (byte)rewardIndex });
}
