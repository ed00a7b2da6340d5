using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>
/// Daily sign-in rewards. A round has as many days as the table and ends when all are signed. After signing today, the player can pay to sign
/// days that he missed.
/// </summary>
sealed class SignIn : Feature
{
    const byte SignMissedDay = 1;
    /// <summary>Skill effect that adds an attribute for each day on which the hero has ever signed in.</summary>
    const int PerSignInEffect = 3105;

    sealed class HeroData
    {
        /// <summary>First day of the round, and the day of the last sign-in.</summary>
        public DateTime Begun, Last;
        /// <summary>Days signed in this round, all days ever signed, and the completed rounds.</summary>
        public int Signed, Ever, Rounds;
    }

    static SignInConfig[] Days => field ??= [.. ServerTables<SignInConfig>.All.OrderBy(static row => row.RewardID)];
    static uint Price => Numbers.ReadOr<uint>(ServerTables<FuncConfigConfig>.Get("SignConsumption")?.Numerical1);

    /// <summary>On how many days the hero has ever signed in.</summary>
    internal static int GetTotalDays(Hero hero) => hero.Saved<HeroData>().Ever;

    static HeroData GetData(Hero hero)
    {
        var (data, today) = (hero.Saved<HeroData>(), Clocks.Now.Date);
        if (data.Begun == default) data.Begun = today;
        if (data.Signed >= Days.Length && !IsSigned(data)) (data.Begun, data.Signed, data.Rounds) = (data.Last.AddDays(1), 0, data.Rounds + 1);
        return data;
    }

    static bool IsSigned(HeroData data) => !ClockChanges.IsNewDay(data.Last, Clocks.Now.Date);

    /// <summary>Missed days that can still be signed. There are never more than the round has left.</summary>
    static int GetMissedDays(HeroData data)
    {
        int signedToday = IsSigned(data) ? 1 : 0, daysBefore = (Clocks.Now.Date - data.Begun).Days;
        return Math.Max(0, Math.Min(daysBefore - (data.Signed - signedToday), Days.Length - data.Signed - 1 + signedToday));
    }

    public override void OnLogin(Hero hero) => SendState(hero);
    public override void OnNewDay(Hero hero) => SendState(hero);

    static void SendState(Hero hero)
    {
        var data = GetData(hero);
        hero.Send(new HA30D_tagMCDaySignInfo
        {
            DaySignCount = (byte)data.Signed, ReplenishSignCount = (byte)GetMissedDays(data), IsSign = (byte)(IsSigned(data) ? 1 : 0),
            IsFrist = (byte)(data.Rounds == 0 ? 1 : 0), TotalSignCount = (ushort)Math.Min(data.Ever, ushort.MaxValue),
        });
    }

    void Answer(Hero hero, CA509_tagCMDaySign request)
    {
        var data = GetData(hero);
        if (!Functions.IsOpen(hero, FuncIds.Welfare) || data.Signed >= Days.Length) return;
        // If the player agreed to pay for a missed day, and it is midnight meanwhile, he first gets the new day, which is free.
        if (!IsSigned(data)) data.Last = Clocks.Now.Date;
        else if (request.Day != SignMissedDay || GetMissedDays(data) < 1 || !World.Get<Wallet>().Pay(hero, Money.Diamonds, Price)) return;
        var (isFirstRound, day) = (data.Rounds == 0, Days[data.Signed]);
        (data.Signed, data.Ever) = (data.Signed + 1, data.Ever + 1);
        SendState(hero);
        World.Get<Mail>().GiveOrMail(hero, Gift.FromItems([day.GetReward(isFirstRound, Vip.Rank(hero)),
            .. ServerTables<ContinueSignInConfig>.All.Where(row => row.ContineDay == data.Signed)
            .Select(row => row.GetReward(isFirstRound, hero.Job))]));
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>Attributes for each signed day, from skills and from the calendar treasure.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (int skill in PassiveEffects.GetSkills(hero))
            if (ServerTables<SkillConfig>.Get(skill) is { Effect1: PerSignInEffect } row)
                sum.Add(row.EffectValue11, row.EffectValue12 * GetTotalDays(hero));
        if (!Treasures.Has(hero, Treasures.Calendar)
            || RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("MWSignDayAttr")?.Numerical1) is not JObject attributes) return;
        foreach (var one in attributes.Properties()) sum.Add(Numbers.ReadOr<int>(one.Name), (int)one.Value * GetTotalDays(hero));
    }
}
