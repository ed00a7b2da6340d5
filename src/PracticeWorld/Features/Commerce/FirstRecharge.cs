namespace PracticeWorld.Features;

/// <summary>
/// Three days of gifts for a first purchase, as long as they are on offer, and their weapon on loan for whoever has bought nothing yet.
/// </summary>
sealed class FirstRecharge : Feature
{
    const GotServerRewardType Claim = GotServerRewardType.Def_RewardType_GoldGiftFirst;
    const int Function = FuncIds.Recharge, Days = 3, OfferDays = 7;
    const byte None = 0, Offered = 1, Over = 2;

    sealed class HeroData
    {
        public DateTime Begun;
        /// <summary>The day of the server on which he first bought something, and one more; 0 for never, or too late.</summary>
        public int ServerDay;
        public bool Borrowed;
    }

    static bool IsOpen(Hero hero) => Functions.IsOpen(hero, Function);
    int Today => (Clocks.Device.Date - World.Accounts.Opened.Date).Days;

    static TimeSpan Left(Hero hero)
    {
        var left = hero.Saved<HeroData>().Begun.AddDays(OfferDays) - Clocks.Device;
        return Orders.Total(hero) == 0 && left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public override void OnLogin(Hero hero)
    {
        Begin(hero);
        Tell(hero);
    }

    /// <summary>Whoever stays over night sees an end of the offer too.</summary>
    public override void OnNewDay(Hero hero) => OnLogin(hero);

    public override void OnLevelUp(Hero hero) { if (Begin(hero)) Tell(hero); }

    /// <summary>The offer begins with the shop for it.</summary>
    static bool Begin(Hero hero)
    {
        if (!IsOpen(hero) || hero.Saved<HeroData>().Begun != default) return false;
        hero.Saved<HeroData>().Begun = Clocks.Device;
        return true;
    }

    static void Tell(Hero hero)
    {
        var owned = hero.Saved<HeroData>();
        var left = Left(hero);
        hero.Send(new HAA08_tagMCFirstGoldTime { FirstGoldRemainTime = (uint)left.TotalSeconds });
        hero.Send(new HAA02_tagMCFirstGoldInfo
        {
            // Bits count days from 0 here, places of claims are the days themselves.
            FirstGoldRewardState = (byte)(RewardClaims.Bits(hero, Claim) >> 1), FirstGoldServerDay = (ushort)owned.ServerDay,
            FirstGoldTry = owned.Borrowed ? Over : left > TimeSpan.Zero ? Offered : None,
        });
    }

    public override void OnPurchase(Hero hero, CTGConfig product, uint price)
    {
        var owned = hero.Saved<HeroData>();
        if (Orders.Total(hero) == price && Clocks.Device < owned.Begun.AddDays(OfferDays)) owned.ServerDay = Today + 1;
        Tell(hero);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward ask)
    {
        int day = (int)Math.Min(ask.DataEx, int.MaxValue), first = hero.Saved<HeroData>().ServerDay;
        if (ask.RewardType != (byte)Claim || day is < 1 or > Days || first == 0 || Today < first + day - 2
            || ServerTables<FirstGoldConfig>.Get(day) is not { } row) return;
        var things = (row.ThingsByJob.GetValueOrDefault(hero.Job) ?? []).Concat(row.CommonThings);
        World.Get<RewardClaims>().TryClaim(hero, Claim, day, Gift.Of(things));
        Tell(hero);
    }

    /// <summary>The copy knows itself when it has to go back.</summary>
    void Answer(Hero hero, CA511_tagCMTryFirstGoldItem ask)
    {
        var owned = hero.Saved<HeroData>();
        var weapons = ConfigParse.GetDic<int, int>(ServerTables.Text("FirstGoldTryItem"));
        if (owned.Borrowed || Left(hero) == TimeSpan.Zero || ServerTables<ItemConfig>.Get(weapons?.GetValueOrDefault(hero.Job) ?? 0) is not { } shown)
            return;
        owned.Borrowed = true;
        World.Get<Mail>().GiveOrMail(hero, shown.EffectValueA1);
        Tell(hero);
    }
}
