namespace PracticeWorld.Features;

/// <summary>Gifts for the first seven days of logging in, and for certain levels. They can be claimed at any later time.</summary>
sealed class SevenDayGifts : Feature
{
    const GotServerRewardType RewardType = GotServerRewardType.Def_RewardType_Level;
    /// <summary>First reward indexes of the VIP gifts and of the seven daily gifts. All gifts share one reward type.</summary>
    const int FirstVipPlace = 32, FirstDayPlace = 64;

    sealed class HeroData
    {
        public int Days;
        public DateTime Last;
    }

    public override void OnLogin(Hero hero)
    {
        var kept = hero.Saved<HeroData>();
        if (ClockChanges.IsNewDay(kept.Last, Clocks.Device.Date)) (kept.Days, kept.Last) = (kept.Days + 1, Clocks.Device.Date);
        SendDays(hero);
        SendLevels(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void SendDays(Hero hero) => hero.Send(new HAA01_tagMCTotalLoginDayCntInfo
    {
        DayCnt = (ushort)Math.Min(hero.Saved<HeroData>().Days, ushort.MaxValue),
        AwardInfo = (ushort)RewardClaims.GetBits(hero, RewardType, first: FirstDayPlace),
    });

    static void SendLevels(Hero hero) => hero.Send(new HA30B_tagMCPlayerLVAwardGetRecord
    {
        LVAwardGetRecord = RewardClaims.GetBits(hero, RewardType), VIPAwardRecord = RewardClaims.GetBits(hero, RewardType, first: FirstVipPlace),
    });

    void Answer(Hero hero, CAA01_tagCMGetTotalLoginDayAward request)
    {
        if (request.Index > hero.Saved<HeroData>().Days || ServerTables<InSevenDaysConfig>.Get(request.Index) is not { } row) return;
        World.Get<RewardClaims>()
            .TryClaim(hero, RewardType, FirstDayPlace + request.Index - 1, Gift.FromItems(row.RewardByJob.GetValueOrDefault(hero.Job)));
        SendDays(hero);
    }

    /// <summary>Gives the level gift, and the VIP gift too if the hero's VIP rank is high enough.</summary>
    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (byte)RewardType || ServerTables<LVAawrdConfig>.Get((int)request.DataEx) is not { } row
            || hero.Level < row.LV) return;
        int place = ServerTables<LVAawrdConfig>.All.TakeWhile(other => other != row).Count();
        World.Get<RewardClaims>().TryClaim(hero, RewardType, place, Gift.FromItems(row.RewardByJob.GetValueOrDefault(hero.Job)));
        if (Vip.Rank(hero) >= row.VIPLimit)
            World.Get<RewardClaims>().TryClaim(hero, RewardType, FirstVipPlace + place, Gift.FromItems(row.VipReward));
        SendLevels(hero);
    }
}
