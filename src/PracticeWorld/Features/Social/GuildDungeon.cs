namespace PracticeWorld.Features;

/// <summary>An event in the guild's room. All members who come share one instance, in which simulated members are already waiting.</summary>
abstract class GuildDungeon : GroupDungeon
{
    const int MaxNpcGuests = 5;

    /// <summary>The notice key of the reason why this guild can't enter now, or null if it can.</summary>
    protected abstract string? GetGuildError(GuildData guild);

    /// <summary>The guild of this instance, or null if it was dissolved meanwhile.</summary>
    protected GuildData? GetGuild(Instance instance) => World.Get<Guilds>().All.FirstOrDefault(guild => guild.Id == instance.Key);

    protected override string? AdmitHero(Hero hero, int line) =>
        World.Get<Guilds>().GetGuild(hero) is { } guild ? GetGuildError(guild) : "DailyQuestwinUnionLimit";
    protected override uint GetInstanceKey(Hero hero, int line) => World.Get<Guilds>().GetGuild(hero)!.Id;

    /// <summary>Called when the hero has left his guild: he has to leave the room.</summary>
    internal void OnGuildLeft(Hero hero) { if (hero.IsInWorld && GetInstance(hero) is not null) World.Get<Dungeons>().ReturnHero(hero); }

    protected override IEnumerable<PersonInfo> GetNpcGuests(Hero first) =>
        World.Get<Guilds>().GetGuild(first)!.Members.Where(static one => one.IsSimulated && !Guilds.IsOffline(one)).Take(MaxNpcGuests)
            .Select(World.Get<PlayerDirectory>().Describe);
}
