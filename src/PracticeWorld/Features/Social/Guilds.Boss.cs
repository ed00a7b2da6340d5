namespace PracticeWorld.Features;

// Calling the guild boss. Members donate dishes until there are enough.
sealed partial class Guilds
{
    const double Considers = 12;

    internal static int Dishes => ServerTables.Number("FamilyBossOpen", 2);
    static int Dish => ServerTables.Number("FamilyBossInfo", 3);

    static bool InDinnerHours =>
        ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyBossOpen", 3)) is [var from, var to, ..] && Now.Hour >= from && Now.Hour < to;

    static void TellBeast(Hero hero, GuildData house) => hero.Send(new HA402_tagGCFamilyBossFBInfo
    {
        IsOpen = house is { DinnerCalled: { } called, DinnerOver: null } ? ServerTime.Stamp(called) : 0, OpenCnt = (byte)house.Dinners,
    });

    /// <summary>Donates all dishes from the hero's bag. Simulated members add twice as many.</summary>
    void Answer(Hero hero, CA605_tagCMFamilyDonate wish)
    {
        if (Of(hero) is not { } house || Packs.Count(hero, Dish) is not (> 0 and var dishes) || !World.Get<Packs>().Take(hero, Dish, dishes)) return;
        bool helped = house.Members.Exists(static one => one.IsNeighbour);
        house.Food += (uint)(dishes * (helped ? 3 : 1));
        Contribute(hero, (uint)(dishes * SomeWork));
        World.ReportActivity(hero, HeroActivity.BroughtDish, dishes);
        Changed(house, hero);
        World.RunAfter(Considers, () => CallByThemselves(house));
    }

    /// <summary>If a simulated member leads the guild, he calls the boss as soon as there are enough dishes and a player is online.</summary>
    void CallByThemselves(GuildData house)
    {
        if (house.Head is not { IsNeighbour: true } head || !MayCall(house) || !Here(house).Any()) return;
        Call(house);
        Say(house, head, "The Landlord is at the door. Wipe your mouths and bring something heavy.", 0.5);
    }

    static bool MayCall(GuildData house) =>
        house is not { DinnerCalled: not null, DinnerOver: null } && InDinnerHours && house.Dinners < house.Row.bossFBCnt && house.Food >= Dishes;

    void Answer(Hero hero, CA405_tagCGOpenFamilyBossFB wish)
    {
        if (With(hero, PlayerFairyData.LimitFunc.CanOpenBoss) is { } house && MayCall(house)) Call(house);
    }

    void Call(GuildData house)
    {
        house.Food -= (uint)Dishes;
        house.Dinners++;
        (house.DinnerCalled, house.DinnerOver) = (Now, null);
        foreach (var one in Here(house))
        {
            TellBeast(one, house);
            Notice(one, "Guild_DinnerBegins");
        }
        Changed(house);
    }

    /// <summary>Called when the fight is over, won or not.</summary>
    internal void DinnerEnds(GuildData house)
    {
        house.DinnerOver = Now;
        foreach (var one in Here(house)) TellBeast(one, house);
        Changed(house);
    }
}
