namespace PracticeWorld.Features;

/// <summary>The guild's garden, whatever goes on there: all of a guild who come meet in it, and its neighbours have come already.</summary>
abstract class GuildDungeon : GroupDungeon
{
    const int MostGuests = 5;

    /// <summary>Why nobody of that guild can go in now: a notice. None opens the door.</summary>
    protected abstract string? Closed(GuildData house);

    /// <summary>None when the last of them has left the guild meanwhile.</summary>
    protected GuildData? HouseOf(Instance meeting) => World.Get<Guilds>().Houses.FirstOrDefault(house => house.Id == meeting.Key);

    protected override string? GetClosedReason(Hero hero, int line) => World.Get<Guilds>().Of(hero) is { } house ? Closed(house) : "DailyQuestwinUnionLimit";
    protected override uint GetInstanceKey(Hero hero, int line) => World.Get<Guilds>().Of(hero)!.Id;

    /// <summary>The garden is for members: who is none any more goes home.</summary>
    internal void Parted(Hero hero) { if (hero.IsInWorld && InstanceOf(hero) is not null) World.Get<Dungeons>().GoBack(hero); }

    protected override IEnumerable<PersonInfo> GetNpcGuests(Hero first) =>
        World.Get<Guilds>().Of(first)!.Members.Where(static one => one.IsNeighbour && !Guilds.IsAway(one)).Take(MostGuests).Select(PlayerDirectory.Of);
}
