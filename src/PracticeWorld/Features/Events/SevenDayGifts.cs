namespace PracticeWorld.Features;

/// <summary>Gifts for the first seven days of logging in, and for certain levels. They can be claimed at any later time.</summary>
sealed class SevenDayGifts : Feature
{
    const GotServerRewardType Levels = GotServerRewardType.Def_RewardType_Level;
    /// <summary>First places of VIP gifts and of the seven daily gifts. All gifts share one reward type.</summary>
    const int Guests = 32, Days = 64;

    sealed class HeroData
    {
        public int Days;
        public DateTime Last;
    }

    public override void OnLogin(Hero hero)
    {
        var kept = hero.Saved<HeroData>();
        if (ClockChanges.IsNewDay(kept.Last, Clocks.Device.Date)) (kept.Days, kept.Last) = (kept.Days + 1, Clocks.Device.Date);
        TellDays(hero);
        TellLevels(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void TellDays(Hero hero) => hero.Send(new HAA01_tagMCTotalLoginDayCntInfo
    {
        DayCnt = (ushort)Math.Min(hero.Saved<HeroData>().Days, ushort.MaxValue), AwardInfo = (ushort)RewardClaims.Bits(hero, Levels, first: Days),
    });

    static void TellLevels(Hero hero) => hero.Send(new HA30B_tagMCPlayerLVAwardGetRecord
    {
        LVAwardGetRecord = RewardClaims.Bits(hero, Levels), VIPAwardRecord = RewardClaims.Bits(hero, Levels, first: Guests),
    });

    void Answer(Hero hero, CAA01_tagCMGetTotalLoginDayAward wish)
    {
        if (wish.Index > hero.Saved<HeroData>().Days || ServerTables<InSevenDaysConfig>.Get(wish.Index) is not { } row) return;
        World.Get<RewardClaims>().TryClaim(hero, Levels, Days + wish.Index - 1, Gift.Of(row.RewardByJob.GetValueOrDefault(hero.Job)));
        TellDays(hero);
    }

    /// <summary>Gives the level gift, and the VIP gift too if the hero's VIP rank is high enough.</summary>
    void Answer(Hero hero, CA504_tagCMPlayerGetReward wish)
    {
        if (wish.RewardType != (byte)Levels || ServerTables<LVAawrdConfig>.Get((int)wish.DataEx) is not { } row || hero.Level < row.LV) return;
        int place = ServerTables<LVAawrdConfig>.All.TakeWhile(other => other != row).Count();
        World.Get<RewardClaims>().TryClaim(hero, Levels, place, Gift.Of(row.RewardByJob.GetValueOrDefault(hero.Job)));
        if (Vip.Rank(hero) >= row.VIPLimit) World.Get<RewardClaims>().TryClaim(hero, Levels, Guests + place, Gift.Of(row.VipReward));
        TellLevels(hero);
    }
}
