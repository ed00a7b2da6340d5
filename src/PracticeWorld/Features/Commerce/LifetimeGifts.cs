namespace PracticeWorld.Features;

/// <summary>Gifts for all that a hero has ever bought.</summary>
sealed class LifetimeGifts : Feature
{
    const GotServerRewardType Claim = GotServerRewardType.Def_RewardType_HistoryChargeAward;
    const double Hundredths = 100;

    public override void AtLogin(Hero hero) => Tell(hero);

    static void Tell(Hero hero) => hero.Send(new HA328_tagMCHistoryReChargeAwardRecord { AwardGetRecord = Claims.Bits(hero, Claim) });

    void Answer(Hero hero, CA504_tagCMPlayerGetReward ask)
    {
        if (ask.RewardType != (byte)Claim || Rules<AddUpRechargeConfig>.Get($"{ask.DataEx}") is not { } row) return;
        if (Honour.Rank(hero) < row.VIPLimit || Orders.Total(hero) < (uint)Math.Round(row.Recharge * Hundredths)) return;
        World.Get<Claims>().Once(hero, Claim, row.RewardID, Gift.Of(ItemCells.ReadByJob(row.Reward).GetValueOrDefault(hero.Job)));
        Tell(hero);
    }
}
