namespace PracticeWorld.Features;

// Calling the guild boss. Members donate dishes until there are enough.
sealed partial class Guilds
{
    const double SecondsUntilNpcCall = 12, SecondsFromLoginToNpcCall = 60;

    internal static int DishesPerBoss => ServerTables.Number("FamilyBossOpen", 2);
    static int DishItem => ServerTables.Number("FamilyBossInfo", 3);

    static bool IsBossHour =>
        ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyBossOpen", 3)) is [var from, var to, ..] && Now.Hour >= from && Now.Hour < to;

    static void SendBossState(Hero hero, GuildData house) => hero.Send(new HA402_tagGCFamilyBossFBInfo
    {
        IsOpen = house is { DinnerCalled: { } called, DinnerOver: null } ? ServerTime.ToTimestamp(called) : 0, OpenCnt = (byte)house.Dinners,
    });

    /// <summary>Donates all dishes from the hero's bag. Simulated members add twice as many.</summary>
    void Answer(Hero hero, CA605_tagCMFamilyDonate request)
    {
        if (GetGuild(hero) is not { } house || Packs.Count(hero, DishItem) is not (> 0 and var dishes)
            || !World.Get<Packs>().TryTake(hero, DishItem, dishes)) return;
        bool helped = house.Members.Exists(static one => one.IsSimulated);
        house.Food += (uint)(dishes * (helped ? 3 : 1));
        Contribute(hero, (uint)(dishes * ContributionPerDish));
        World.ReportActivity(hero, HeroActivity.BroughtDish, dishes);
        OnChanged(house, hero);
        World.RunAfter(SecondsUntilNpcCall, () => LetNpcCallBoss(house));
    }

    /// <summary>If a simulated member leads the guild, he calls the boss as soon as there are enough dishes and a player is online.</summary>
    void LetNpcCallBoss(GuildData house)
    {
        if (house.LeadingMember is not { IsSimulated: true } head || !CanCallBoss(house) || !GetOnlineMembers(house).Any()) return;
        CallBoss(house);
        SendNpcMessage(house, head, "The Landlord is at the door. Wipe your mouths and bring something heavy.", 0.5);
    }

    static bool CanCallBoss(GuildData house) =>
        !house.IsBossCalled && IsBossHour && house.Dinners < house.Row.bossFBCnt && house.Food >= DishesPerBoss;

    void Answer(Hero hero, CA405_tagCGOpenFamilyBossFB request)
    {
        if (GetGuildWithRight(hero, PlayerFairyData.LimitFunc.CanOpenBoss) is { } house && CanCallBoss(house)) CallBoss(house);
    }

    void CallBoss(GuildData house)
    {
        house.Food -= (uint)DishesPerBoss;
        house.Dinners++;
        (house.DinnerCalled, house.DinnerOver) = (Now, null);
        foreach (var hero in GetOnlineMembers(house))
        {
            SendBossState(hero, house);
            SendNotice(hero, "Guild_DinnerBegins");
        }
        OnChanged(house);
    }

    /// <summary>The boss leaves, because nobody has come in time.</summary>
    internal void CancelBoss(GuildData house)
    {
        house.CancelBoss();
        foreach (var hero in GetOnlineMembers(house)) SendBossState(hero, house);
        OnChanged(house);
    }

    /// <summary>Called when the fight is over, won or not.</summary>
    internal void OnBossFightEnded(GuildData house)
    {
        house.DinnerOver = Now;
        foreach (var hero in GetOnlineMembers(house)) SendBossState(hero, house);
        OnChanged(house);
    }
}
