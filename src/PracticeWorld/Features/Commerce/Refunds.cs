using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Sells packages of gems whose price can be claimed back after some time. The offer begins when the hero unlocks gems and lasts 30 days.
/// </summary>
sealed class Refunds : Feature
{
    const byte Claim = 10;
    const int OfferDays = 30;
    const uint NotBought = 0, Refunded = 1;

    sealed class HeroData
    {
        public DateTime Begun = Clocks.Now;
        public Dictionary<int, DateTime> Bought = [];
        [JsonPropertyName("Back")] public HashSet<int> RefundedGoods = [];
    }

    static TimeSpan GetTimeLeft(Hero hero) => hero.Saved<HeroData>().Begun.AddDays(OfferDays) - Clocks.Now;
    static int GetSecondsSincePurchase(HeroData data, int good) =>
        (int)Math.Clamp((Clocks.Now - data.Bought[good]).TotalSeconds, 0, int.MaxValue);

    static bool HasGems(Hero hero) => Functions.IsOpen(hero, FuncIds.Gems);

    public override void OnLogin(Hero hero)
    {
        if (!HasGems(hero)) return;
        hero.Send(new HA318_tagMCFreeGoodsInfo
        {
            OpenTime = (uint)Math.Max(0, GetTimeLeft(hero).TotalSeconds),
            FreeGoodsList = [.. ServerTables<FreeGoodsConfig>.All.Select(good =>
                new HA318_tagMCFreeGoodsInfo.tagMCFreeGoods { ID = (byte)good.ID, BuyState = GetState(hero.Saved<HeroData>(), good.ID) })],
        });
    }

    public override void OnLevelUp(Hero hero) => OnLogin(hero);

    /// <summary>The client reads 0 and 1 as states and higher numbers as seconds since the purchase, so the first seconds count as 2.</summary>
    static uint GetState(HeroData data, int good) =>
        data.RefundedGoods.Contains(good) ? Refunded : data.Bought.ContainsKey(good)
        ? (uint)Math.Max(Refunded + 1, GetSecondsSincePurchase(data, good))
            : NotBought;

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != Claim || !HasGems(hero)
            || ServerTables<FreeGoodsConfig>.Get((int)Math.Min(request.DataEx, int.MaxValue)) is not { } good) return;
        var (data, wallet) = (hero.Saved<HeroData>(), World.Get<Wallet>());
        if (!data.Bought.ContainsKey(good.ID))
        {
            if (GetTimeLeft(hero) <= TimeSpan.Zero || !wallet.Pay(hero, Money.Diamonds, (uint)good.NeedMoney)) return;
            data.Bought[good.ID] = Clocks.Now;
            World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(good.GetItems(hero.Job)));
        }
        else if (good.GetRefundDelay(GetSecondsSincePurchase(data, good.ID)) > 0 || !data.RefundedGoods.Add(good.ID)) return;
        else wallet.Add(hero, Money.Diamonds, (uint)good.NeedMoney);
        OnLogin(hero);
    }
}
