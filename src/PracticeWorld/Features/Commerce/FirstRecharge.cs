using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Three days of rewards for the first purchase, if it is made during the offer. Until then the player can try the weapon that belongs to them.
/// </summary>
sealed class FirstRecharge : Feature
{
    const GotServerRewardType Claim = GotServerRewardType.Def_RewardType_GoldGiftFirst;
    const int Function = FuncIds.Recharge, Days = 3, OfferDays = 7;
    /// <summary>States of the trial weapon in the client's record.</summary>
    const byte TrialUnavailable = 0, TrialAvailable = 1, TrialUsed = 2;

    sealed class HeroData
    {
        public DateTime Begun;
        /// <summary>Server day of the first purchase plus 1; 0 if there was none during the offer.</summary>
        public int ServerDay;
        [JsonPropertyName("Borrowed")] public bool HasTrialWeapon;
    }

    static bool IsOpen(Hero hero) => Functions.IsOpen(hero, Function);
    int Today => (Clocks.Now.Date - World.Accounts.Opened.Date).Days;

    static TimeSpan GetTimeLeft(Hero hero)
    {
        var left = hero.Saved<HeroData>().Begun.AddDays(OfferDays) - Clocks.Now;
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
        hero.Saved<HeroData>().Begun = Clocks.Now;
        return true;
    }

    static void SendState(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        var left = GetTimeLeft(hero);
        hero.Send(new HAA08_tagMCFirstGoldTime { FirstGoldRemainTime = (uint)left.TotalSeconds });
        hero.Send(new HAA02_tagMCFirstGoldInfo
        {
            // The client counts these bits from day 0, while claims are stored for days 1 to 3.
            FirstGoldRewardState = (byte)(RewardClaims.GetBits(hero, Claim) >> 1), FirstGoldServerDay = (ushort)data.ServerDay,
            FirstGoldTry = data.HasTrialWeapon ? TrialUsed
                : left > TimeSpan.Zero && hero.Level <= ServerTables.Number("FirstGoldTimeOut") ? TrialAvailable : TrialUnavailable,
        });
    }

    public override void OnPurchase(Hero hero, CTGConfig product, uint price)
    {
        var data = hero.Saved<HeroData>();
        if (Orders.GetTotalPaid(hero) == price && Clocks.Now < data.Begun.AddDays(OfferDays)) data.ServerDay = Today + 1;
        SendState(hero);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        int day = (int)Math.Min(request.DataEx, int.MaxValue), first = hero.Saved<HeroData>().ServerDay;
        if (request.RewardType != (byte)Claim || day is < 1 or > Days || first == 0 || Today < first + day - 2
            || ServerTables<FirstGoldConfig>.Get(day) is not { } row) return;
        var items = (row.ItemsByJob.GetValueOrDefault(hero.Job) ?? []).Concat(row.CommonItems);
        World.Get<RewardClaims>().TryClaim(hero, Claim, day, Gift.FromItems(items));
        SendState(hero);
    }

    /// <summary>Item id of the trial weapon for the hero's job; 0 for none.</summary>
    internal static int GetTrialWeapon(Hero hero)
    {
        var displayItems = ConfigParse.GetDic<int, int>(ServerTables.Text("FirstGoldTryItem"));
        return ServerTables<ItemConfig>.Get(displayItems?.GetValueOrDefault(hero.Job) ?? 0)?.EffectValueA1 ?? 0;
    }

    /// <summary>Gives the hero the trial weapon. It expires by its own item row.</summary>
    void Answer(Hero hero, CA511_tagCMTryFirstGoldItem request)
    {
        var data = hero.Saved<HeroData>();
        if (data.HasTrialWeapon || GetTimeLeft(hero) == TimeSpan.Zero || GetTrialWeapon(hero) is not (> 0 and var weapon)) return;
        data.HasTrialWeapon = true;
        World.Get<Mail>().GiveOrMail(hero, weapon);
        SendState(hero);
    }
}
