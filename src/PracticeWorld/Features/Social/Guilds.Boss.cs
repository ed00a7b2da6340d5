namespace PracticeWorld.Features;

// Calling the guild boss. Members donate dishes until there are enough.
sealed partial class Guilds
{
    const double SecondsUntilNpcCall = 12, SecondsFromLoginToNpcCall = 60;

    internal static int DishesPerBoss => ServerTables.Number("FamilyBossOpen", 2);
    static int DishItem => ServerTables.Number("FamilyBossInfo", 3);

    static bool IsBossHour =>
        ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyBossOpen", 3)) is [var from, var to, ..] && Now.Hour >= from && Now.Hour < to;

    static void SendBossState(Hero hero, GuildData guild) => hero.Send(new HA402_tagGCFamilyBossFBInfo
    {
        IsOpen = guild is { BossCalledAt: { } called, BossFightEndedAt: null } ? ServerTime.ToTimestamp(called) : 0, OpenCnt = (byte)guild.BossCalls,
    });

    /// <summary>Donates all dishes from the hero's bag. Simulated members add twice as many.</summary>
    void Answer(Hero hero, CA605_tagCMFamilyDonate request)
    {
        if (GetGuild(hero) is not { } guild || Packs.Count(hero, DishItem) is not (> 0 and var dishes)
            || !World.Get<Packs>().TryTake(hero, DishItem, dishes)) return;
        bool hasNpcMembers = guild.Members.Exists(static one => one.IsSimulated);
        guild.Dishes += (uint)(dishes * (hasNpcMembers ? 3 : 1));
        Contribute(hero, (uint)(dishes * ContributionPerDish));
        World.ReportActivity(hero, HeroActivity.DonatedDish, dishes);
        OnChanged(guild, hero);
        World.RunAfter(SecondsUntilNpcCall, () => LetNpcCallBoss(guild));
    }

    /// <summary>If a simulated member leads the guild, he calls the boss as soon as there are enough dishes and a player is online.</summary>
    void LetNpcCallBoss(GuildData guild)
    {
        if (guild.LeadingMember is not { IsSimulated: true } leader || !CanCallBoss(guild) || !GetOnlineMembers(guild).Any()) return;
        CallBoss(guild);
        SendNpcMessage(guild, leader, "I have summoned the guild boss. Wipe your mouths and bring something heavy.", 0.5);
    }

    static bool CanCallBoss(GuildData guild) =>
        !guild.IsBossCalled && IsBossHour && guild.BossCalls < guild.Row.bossFBCnt && guild.Dishes >= DishesPerBoss;

    void Answer(Hero hero, CA405_tagCGOpenFamilyBossFB request)
    {
        if (CheckRight(hero, PlayerFairyData.LimitFunc.CanOpenBoss) is not { } guild) return;
        if (CanCallBoss(guild)) CallBoss(guild); else RefuseOutdated(hero, guild);
    }

    void CallBoss(GuildData guild)
    {
        guild.Dishes -= (uint)DishesPerBoss;
        guild.BossCalls++;
        (guild.BossCalledAt, guild.BossFightEndedAt) = (Now, null);
        World.Get<GuildBoss>().CloseLastFight(guild);
        foreach (var hero in GetOnlineMembers(guild))
        {
            SendBossState(hero, guild);
            SendNotice(hero, "Guild_DinnerBegins");
        }
        OnChanged(guild);
    }

    /// <summary>The boss leaves, because nobody has come in time.</summary>
    internal void CancelBoss(GuildData guild)
    {
        guild.CancelBoss();
        foreach (var hero in GetOnlineMembers(guild)) SendBossState(hero, guild);
        OnChanged(guild);
    }

    /// <summary>Called when the fight is over, won or not.</summary>
    internal void OnBossFightEnded(GuildData guild)
    {
        guild.BossFightEndedAt = Now;
        foreach (var hero in GetOnlineMembers(guild)) SendBossState(hero, guild);
        OnChanged(guild);
    }
}
