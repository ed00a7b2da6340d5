namespace PracticeWorld.Features;

/// <summary>Sells packages whose price can be claimed back after some time. The offer lasts 30 days from the hero's first login with it.</summary>
sealed class Refunds : Feature
{
    const byte Claim = 10;
    const int OfferDays = 30;
    const uint NotBought = 0, Refunded = 1;

    sealed class HeroData
    {
        public DateTime Begun = Clocks.Device;
        public Dictionary<int, DateTime> Bought = [];
        public HashSet<int> Back = [];
    }

    static TimeSpan Left(Hero hero) => hero.Saved<HeroData>().Begun.AddDays(OfferDays) - Clocks.Device;
    static int GetSecondsSincePurchase(HeroData owned, int good) =>
        (int)Math.Clamp((Clocks.Device - owned.Bought[good]).TotalSeconds, 0, int.MaxValue);

    public override void OnLogin(Hero hero) => hero.Send(new HA318_tagMCFreeGoodsInfo
    {
        OpenTime = (uint)Math.Max(0, Left(hero).TotalSeconds),
        FreeGoodsList = [.. ServerTables<FreeGoodsConfig>.All.Select(good =>
            new HA318_tagMCFreeGoodsInfo.tagMCFreeGoods { ID = (byte)good.ID, BuyState = GetState(hero.Saved<HeroData>(), good.ID) })],
    });

    /// <summary>The client reads 0 and 1 as states and higher numbers as seconds since the purchase, so the first seconds count as 2.</summary>
    static uint GetState(HeroData owned, int good) =>
        owned.Back.Contains(good) ? Refunded : owned.Bought.ContainsKey(good) ? (uint)Math.Max(Refunded + 1, GetSecondsSincePurchase(owned, good))
            : NotBought;

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != Claim || ServerTables<FreeGoodsConfig>.Get((int)Math.Min(request.DataEx, int.MaxValue)) is not { } good) return;
        var (owned, purse) = (hero.Saved<HeroData>(), World.Get<Wallet>());
        if (!owned.Bought.ContainsKey(good.ID))
        {
            if (Left(hero) <= TimeSpan.Zero || !purse.Pay(hero, Money.Diamonds, (uint)good.NeedMoney)) return;
            owned.Bought[good.ID] = Clocks.Device;
            World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(good.GetItems(hero.Job)));
        }
        else if (good.GetRefundDelay(GetSecondsSincePurchase(owned, good.ID)) > 0 || !owned.Back.Add(good.ID)) return;
        else purse.Add(hero, Money.Diamonds, (uint)good.NeedMoney);
        OnLogin(hero);
    }
}
