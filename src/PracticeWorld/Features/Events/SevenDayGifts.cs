namespace PracticeWorld.Features;

/// <summary>Gifts for the first seven days of logging in, and for certain levels. They can be claimed at any later time.</summary>
sealed class SevenDayGifts : Feature
{
    const GotServerRewardType RewardType = GotServerRewardType.Def_RewardType_Level;
    /// <summary>First reward indexes of the VIP gifts and of the seven daily gifts. All gifts share one reward type.</summary>
    const int FirstVipIndex = 32, FirstDayIndex = 64;

    sealed class HeroData
    {
        public int Days;
        public DateTime Last;
    }

    public override void OnLogin(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        if (ClockChanges.IsNewDay(data.Last, Clocks.Now.Date)) (data.Days, data.Last) = (data.Days + 1, Clocks.Now.Date);
        SendDays(hero);
        SendLevels(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void SendDays(Hero hero) => hero.Send(new HAA01_tagMCTotalLoginDayCntInfo
    {
        DayCnt = (ushort)Math.Min(hero.Saved<HeroData>().Days, ushort.MaxValue),
        AwardInfo = (ushort)RewardClaims.GetBits(hero, RewardType, first: FirstDayIndex),
    });

    static void SendLevels(Hero hero) => hero.Send(new HA30B_tagMCPlayerLVAwardGetRecord
    {
        LVAwardGetRecord = RewardClaims.GetBits(hero, RewardType), VIPAwardRecord = RewardClaims.GetBits(hero, RewardType, first: FirstVipIndex),
    });

    void Answer(Hero hero, CAA01_tagCMGetTotalLoginDayAward request)
    {
        if (request.Index > hero.Saved<HeroData>().Days || ServerTables<InSevenDaysConfig>.Get(request.Index) is not { } row) return;
        World.Get<RewardClaims>()
            .TryClaim(hero, RewardType, FirstDayIndex + request.Index - 1, Gift.FromItems(row.RewardByJob.GetValueOrDefault(hero.Job)));
        SendDays(hero);
    }

    /// <summary>Gives the level gift, and the VIP gift too if the hero's VIP rank is high enough.</summary>
    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (byte)RewardType || ServerTables<LVAawrdConfig>.Get((int)request.DataEx) is not { } row
            || hero.Level < row.LV) return;
        int index = ServerTables<LVAawrdConfig>.All.TakeWhile(other => other != row).Count();
        World.Get<RewardClaims>().TryClaim(hero, RewardType, index, Gift.FromItems(row.RewardByJob.GetValueOrDefault(hero.Job)));
        if (Vip.Rank(hero) >= row.VIPLimit)
            World.Get<RewardClaims>().TryClaim(hero, RewardType, FirstVipIndex + index, Gift.FromItems(row.VipReward));
        SendLevels(hero);
    }
}
