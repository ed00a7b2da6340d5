namespace PracticeWorld.Features;

/// <summary>
/// Three days of rewards for the first purchase, if it is made during the offer. Until then the player can try the weapon that belongs to them.
/// </summary>
sealed class FirstRecharge : Feature
{
    const GotServerRewardType Claim = GotServerRewardType.Def_RewardType_GoldGiftFirst;
    const int Function = FuncIds.Recharge, Days = 3, OfferDays = 7;
    const byte None = 0, Offered = 1, Over = 2;

    sealed class HeroData
    {
        public DateTime Begun;
        /// <summary>Server day of the first purchase plus 1; 0 if there was none during the offer.</summary>
        public int ServerDay;
        public bool Borrowed;
    }

    static bool IsOpen(Hero hero) => Functions.IsOpen(hero, Function);
    int Today => (Clocks.Device.Date - World.Accounts.Opened.Date).Days;

    static TimeSpan Left(Hero hero)
    {
        var left = hero.Saved<HeroData>().Begun.AddDays(OfferDays) - Clocks.Device;
        return Orders.GetTotalPaid(hero) == 0 && left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public override void OnLogin(Hero hero)
    {
        Begin(hero);
        SendState(hero);
    }

    /// <summary>The offer can end while the player stays online over midnight.</summary>
    public override void OnNewDay(Hero hero) => OnLogin(hero);

    public override void OnLevelUp(Hero hero) { if (Begin(hero)) SendState(hero); }

    /// <summary>Starts the offer when the hero has unlocked the shop. Returns true if it has just started.</summary>
    static bool Begin(Hero hero)
    {
        if (!IsOpen(hero) || hero.Saved<HeroData>().Begun != default) return false;
        hero.Saved<HeroData>().Begun = Clocks.Device;
        return true;
    }

    static void SendState(Hero hero)
    {
        var owned = hero.Saved<HeroData>();
        var left = Left(hero);
        hero.Send(new HAA08_tagMCFirstGoldTime { FirstGoldRemainTime = (uint)left.TotalSeconds });
        hero.Send(new HAA02_tagMCFirstGoldInfo
        {
            // The client counts these bits from day 0, while claims are stored for days 1 to 3.
            FirstGoldRewardState = (byte)(RewardClaims.GetBits(hero, Claim) >> 1), FirstGoldServerDay = (ushort)owned.ServerDay,
            FirstGoldTry = owned.Borrowed ? Over : left > TimeSpan.Zero ? Offered : None,
        });
    }

    public override void OnPurchase(Hero hero, CTGConfig product, uint price)
    {
        var owned = hero.Saved<HeroData>();
        if (Orders.GetTotalPaid(hero) == price && Clocks.Device < owned.Begun.AddDays(OfferDays)) owned.ServerDay = Today + 1;
        SendState(hero);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        int day = (int)Math.Min(request.DataEx, int.MaxValue), first = hero.Saved<HeroData>().ServerDay;
        if (request.RewardType != (byte)Claim || day is < 1 or > Days || first == 0 || Today < first + day - 2
            || ServerTables<FirstGoldConfig>.Get(day) is not { } row) return;
        var things = (row.ItemsByJob.GetValueOrDefault(hero.Job) ?? []).Concat(row.CommonItems);
        World.Get<RewardClaims>().TryClaim(hero, Claim, day, Gift.FromItems(things));
        SendState(hero);
    }

    /// <summary>Gives the hero the trial weapon. It expires by its own item row.</summary>
    void Answer(Hero hero, CA511_tagCMTryFirstGoldItem request)
    {
        var owned = hero.Saved<HeroData>();
        var weapons = ConfigParse.GetDic<int, int>(ServerTables.Text("FirstGoldTryItem"));
        if (owned.Borrowed || Left(hero) == TimeSpan.Zero || ServerTables<ItemConfig>.Get(weapons?.GetValueOrDefault(hero.Job) ?? 0) is not { } shown)
            return;
        owned.Borrowed = true;
        World.Get<Mail>().GiveOrMail(hero, shown.EffectValueA1);
        SendState(hero);
    }
}
