using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Prayers for copper and experience. A free prayer is used first, then a prayer item, then diamonds.</summary>
sealed class Prayer : Feature
{
    const byte Copper = 13, Exp = 14;

    sealed class HeroData
    {
        /// <summary>Timestamp of the last free prayer.</summary>
        public uint Free;
        public int Ever;
    }

    sealed class DailyPrayers { public int Copper, Exp; }

    static FuncConfigConfig Rule(string key) => ServerTables<FuncConfigConfig>.Get(key)!;

    public override void OnLogin(Hero hero) => SendState(hero);
    public override void OnNewDay(Hero hero) => SendState(hero);

    static void SendState(Hero hero)
    {
        var (kept, today) = (hero.Saved<HeroData>(), hero.SavedToday<DailyPrayers>());
        hero.Send(new HA330_tagMCBuySomething
        {
            Infos =
            [
                new()
                {
                    Type = Copper, BuyCnt = (byte)today.Copper,
                    HistoryBuyCnt = (byte)Math.Min(kept.Ever, byte.MaxValue), LastFreeTime = kept.Free,
                },
                new() { Type = Exp, BuyCnt = (byte)today.Exp },
            ],
        });
    }

    void Answer(Hero hero, CA530_tagCMBuySomething request)
    {
        if (request.Type == Copper && Functions.IsOpen(hero, Vexal.UI.PrayerModel.CopperFunction)) PrayForCopper(hero);
        else if (request.Type == Exp && Functions.IsOpen(hero, Vexal.UI.PrayerModel.ExpFunction)) PrayForExp(hero);
    }

    void PrayForCopper(Hero hero)
    {
        var (kept, today, rule) = (hero.Saved<HeroData>(), hero.SavedToday<DailyPrayers>(), Rule("MoneyPray"));
        uint now = ServerTime.Now;
        if (ClockChanges.SecondsLeft(kept.Free, Numbers.ReadOr<uint>(rule.Numerical3), now) == 0) kept.Free = now;
        else if (TryPay(hero, Rule("FreeExpPrayItem").Numerical2, rule.Numerical1, today.Copper, Copper) is { } more) today.Copper += more;
        else return;
        var first = JArray.Parse(rule.Numerical4!);
        uint copper = kept.Ever++ < (int)first[0] ? (uint)first[1] : Numbers.ReadOr<uint>(rule.Numerical2);
        World.Get<Wallet>().Add(hero, Money.Copper, copper);
        ReportPrayer(hero, "MoneyPray_HowMuch", copper);
    }

    void PrayForExp(Hero hero)
    {
        var (today, rule) = (hero.SavedToday<DailyPrayers>(), Rule("ExpPray"));
        uint lesson = (uint)Vexal.UI.PrayerModel.EvaluateExp(rule.Numerical2, ServerTables<PlayerLVConfig>.Get(hero.Level));
        // A hero of the highest level would pay for nothing.
        if (lesson == 0 || TryPay(hero, Rule("FreeExpPrayItem").Numerical1, rule.Numerical1, today.Exp, Exp) is not { } more) return;
        today.Exp += more;
        World.Get<Experience>().AddExp(hero, lesson);
        ReportPrayer(hero, "ExpPray_HowMuch", lesson);
    }

    /// <summary>
    /// Pays for a prayer. Returns how many of the day's prayers it used: 0 if a prayer item paid for it, null if the hero can't pay.
    /// </summary>
    int? TryPay(Hero hero, string? incense, string? price, int before, int privilege)
    {
        if (World.Get<Packs>().TryTake(hero, Numbers.ReadOr<int>(incense), 1)) return 0;
        if (before >= Vip.GetPrivilege(hero, privilege)) return null;
        return World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)Vexal.UI.PrayerModel.Price(price, before)) ? 1 : null;
    }

    void ReportPrayer(Hero hero, string notice, uint much)
    {
        SendState(hero);
        Notices.Send(hero, notice, $"{much}");
        World.ReportActivity(hero, HeroActivity.Wished);
    }
}
