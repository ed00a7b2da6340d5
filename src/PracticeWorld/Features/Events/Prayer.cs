using System.Text.Json.Serialization;
using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Prayers for copper and experience. A free prayer is used first, then a prayer item, then diamonds.</summary>
sealed class Prayer : Feature
{
    const byte Copper = 13, Exp = 14;

    sealed class HeroData
    {
        /// <summary>Timestamp of the last free prayer.</summary>
        [JsonPropertyName("Free")] public uint LastFreePrayer;
        [JsonPropertyName("Ever")] public int CopperPrayers;
    }

    sealed class DailyPrayers { public int Copper, Exp; }

    static FuncConfigConfig GetRule(string key) => ServerTables<FuncConfigConfig>.Get(key)!;

    public override void OnLogin(Hero hero) => SendState(hero);
    public override void OnNewDay(Hero hero) => SendState(hero);

    static void SendState(Hero hero)
    {
        var (data, today) = (hero.Saved<HeroData>(), hero.SavedToday<DailyPrayers>());
        hero.Send(new HA330_tagMCBuySomething
        {
            Infos =
            [
                new()
                {
                    Type = Copper, BuyCnt = (byte)today.Copper,
                    HistoryBuyCnt = (byte)Math.Min(data.CopperPrayers, byte.MaxValue), LastFreeTime = data.LastFreePrayer,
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
        var (data, today, rule) = (hero.Saved<HeroData>(), hero.SavedToday<DailyPrayers>(), GetRule("MoneyPray"));
        uint now = ServerTime.Now;
        if (ClockChanges.SecondsLeft(data.LastFreePrayer, Numbers.ReadOr<uint>(rule.Numerical3), now) == 0) data.LastFreePrayer = now;
        else if (TryPay(hero, GetRule("FreeExpPrayItem").Numerical2, rule.Numerical1, today.Copper, Copper) is { } usedPrayers)
            today.Copper += usedPrayers;
        else return;
        var first = JArray.Parse(rule.Numerical4!);
        uint copper = data.CopperPrayers++ < (int)first[0] ? (uint)first[1] : Numbers.ReadOr<uint>(rule.Numerical2);
        World.Get<Wallet>().Add(hero, Money.Copper, copper);
        ReportPrayer(hero, "MoneyPray_HowMuch", copper);
    }

    void PrayForExp(Hero hero)
    {
        var (today, rule) = (hero.SavedToday<DailyPrayers>(), GetRule("ExpPray"));
        uint exp = (uint)Vexal.UI.PrayerModel.EvaluateExp(rule.Numerical2, ServerTables<PlayerLVConfig>.Get(hero.Level));
        // A hero of the highest level would pay for nothing.
        if (exp == 0 || TryPay(hero, GetRule("FreeExpPrayItem").Numerical1, rule.Numerical1, today.Exp, Exp) is not { } usedPrayers) return;
        today.Exp += usedPrayers;
        World.Get<Experience>().AddExp(hero, exp);
        ReportPrayer(hero, "ExpPray_HowMuch", exp);
    }

    /// <summary>
    /// Pays for a prayer. Returns how many of the day's prayers it used: 0 if a prayer item paid for it, null if the hero can't pay.
    /// </summary>
    int? TryPay(Hero hero, string? prayerItem, string? price, int prayersToday, int privilege)
    {
        if (World.Get<Packs>().TryTake(hero, Numbers.ReadOr<int>(prayerItem), 1)) return 0;
        if (prayersToday >= Vip.GetPrivilege(hero, privilege)) return null;
        return World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)Vexal.UI.PrayerModel.EvaluatePrice(price, prayersToday)) ? 1 : null;
    }

    void ReportPrayer(Hero hero, string notice, uint amount)
    {
        SendState(hero);
        Notices.Send(hero, notice, $"{amount}");
        World.ReportActivity(hero, HeroActivity.Prayed);
    }
}
