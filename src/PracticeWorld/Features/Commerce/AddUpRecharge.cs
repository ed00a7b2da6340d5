namespace PracticeWorld.Features;

/// <summary>Rewards for the total amount that a player has ever paid.</summary>
sealed class AddUpRecharge : Feature
{
    const GotServerRewardType Claim = GotServerRewardType.Def_RewardType_HistoryChargeAward;
    const double Hundredths = 100;

    public override void OnLogin(Hero hero) => SendClaimed(hero);

    static void SendClaimed(Hero hero) => hero.Send(new HA328_tagMCHistoryReChargeAwardRecord { AwardGetRecord = RewardClaims.GetBits(hero, Claim) });

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (byte)Claim || ServerTables<AddUpRechargeConfig>.Get($"{request.DataEx}") is not { } row) return;
        if (Vip.Rank(hero) < row.VIPLimit || Orders.GetTotalPaid(hero) < (uint)Math.Round(row.Recharge * Hundredths)) return;
        World.Get<RewardClaims>().TryClaim(hero, Claim, row.RewardID, Gift.FromItems(row.RewardByJob.GetValueOrDefault(hero.Job)));
        SendClaimed(hero);
    }
}
