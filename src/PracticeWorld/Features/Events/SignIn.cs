using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>
/// Daily sign-in rewards. A round has as many days as the table and ends when all are signed. After signing today, the player can pay to sign
/// days that he missed.
/// </summary>
sealed class SignIn : Feature
{
    const byte Now = 0, SignMissedDay = 1;
    /// <summary>Skill effect that adds an attribute for each day on which the hero has ever signed in.</summary>
    const int PerSignInEffect = 3105;

    sealed class HeroData
    {
        /// <summary>
        /// First day of the round, and the day of the last sign-in. The numbers below count the days signed in this round, all days ever signed,
        /// and the completed rounds.
        /// </summary>
        public DateTime Begun, Last;
        public int Signed, Ever, Rounds;
    }

    static SignInConfig[] Days => field ??= [.. ServerTables<SignInConfig>.All.OrderBy(static row => row.RewardID)];
    static uint Price => Numbers.ReadOr<uint>(ServerTables<FuncConfigConfig>.Get("SignConsumption")?.Numerical1);

    /// <summary>On how many days the hero has ever signed in.</summary>
    internal static int Count(Hero hero) => hero.Saved<HeroData>().Ever;

    static HeroData GetData(Hero hero)
    {
        var (kept, today) = (hero.Saved<HeroData>(), Clocks.Device.Date);
        if (kept.Begun == default) kept.Begun = today;
        if (kept.Signed >= Days.Length && !IsSigned(kept)) (kept.Begun, kept.Signed, kept.Rounds) = (kept.Last.AddDays(1), 0, kept.Rounds + 1);
        return kept;
    }

    static bool IsSigned(HeroData kept) => !ClockChanges.IsNewDay(kept.Last, Clocks.Device.Date);

    /// <summary>Missed days that can still be signed. There are never more than the round has left.</summary>
    static int GetMissedDays(HeroData kept)
    {
        int today = IsSigned(kept) ? 1 : 0, before = (Clocks.Device.Date - kept.Begun).Days;
        return Math.Max(0, Math.Min(before - (kept.Signed - today), Days.Length - kept.Signed - 1 + today));
    }

    public override void OnLogin(Hero hero) => SendState(hero);
    public override void OnNewDay(Hero hero) => SendState(hero);

    static void SendState(Hero hero)
    {
        var kept = GetData(hero);
        hero.Send(new HA30D_tagMCDaySignInfo
        {
            DaySignCount = (byte)kept.Signed, ReplenishSignCount = (byte)GetMissedDays(kept), IsSign = (byte)(IsSigned(kept) ? 1 : 0),
            IsFrist = (byte)(kept.Rounds == 0 ? 1 : 0), TotalSignCount = (ushort)Math.Min(kept.Ever, ushort.MaxValue),
        });
    }

    void Answer(Hero hero, CA509_tagCMDaySign request)
    {
        var kept = GetData(hero);
        if (!Functions.IsOpen(hero, FuncIds.Welfare) || kept.Signed >= Days.Length) return;
        if (request.Day == Now && !IsSigned(kept)) kept.Last = Clocks.Device.Date;
        else if (request.Day != SignMissedDay || !IsSigned(kept) || GetMissedDays(kept) < 1 || !World.Get<Wallet>().Pay(hero, Money.Diamonds, Price))
            return;
        var (first, day) = (kept.Rounds == 0, Days[kept.Signed]);
        (kept.Signed, kept.Ever) = (kept.Signed + 1, kept.Ever + 1);
        SendState(hero);
        World.Get<Mail>().GiveOrMail(hero, Gift.FromItems([day.GetReward(first, Vip.Rank(hero)),
            .. ServerTables<ContinueSignInConfig>.All.Where(row => row.ContineDay == kept.Signed).Select(row => row.GetReward(first, hero.Job))]));
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>Attributes for each signed day, from skills and from the calendar treasure.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (int skill in PassiveEffects.GetSkills(hero))
            if (ServerTables<SkillConfig>.Get(skill) is { Effect1: PerSignInEffect } row) sum.Add(row.EffectValue11, row.EffectValue12 * Count(hero));
        if (!Treasures.Has(hero, Treasures.Calendar)
            || RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("MWSignDayAttr")?.Numerical1) is not JObject gives) return;
        foreach (var one in gives.Properties()) sum.Add(Numbers.ReadOr<int>(one.Name), (int)one.Value * Count(hero));
    }
}
