namespace PracticeWorld.Features;

// The simulated players. All features ask here, so that each of them has the same level, hero rank and power in all windows.
sealed partial class PlayerDirectory
{
    const int Percent = 100;
    /// <summary>Minimum level of simulated players in percent of the highest hero's. Adventurers go where he goes, others take their time.</summary>
    const uint AdventurerPace = 92, MemberPace = 60;

    /// <param name="FirstLevel">His level as long as the heroes of this world are not much higher.</param>
    internal sealed record Adventurer(uint Id, string Name, byte Job, ushort FirstLevel)
    {
        internal uint[] Equipment => Job == 1 ? [11101, 11102, 11104] : [12101, 12102, 12104];
    }

    /// <summary>Simulated players who help in dungeons and ask for help themselves.</summary>
    internal static readonly Adventurer[] Adventurers =
    [
        new(9101, "Mei of the Ferry", 1, 24), new(9102, "Old Tanuki", 2, 27), new(9103, "Salt Sparrow", 1, 33), new(9104, "Bao", 2, 21),
        new(9105, "Lan the Quick", 1, 29), new(9106, "Wen Three Hats", 2, 36), new(9107, "Little Thunder", 1, 19), new(9108, "Aunt Ru", 2, 31),
    ];

    /// <summary>The level of the highest hero when this day began.</summary>
    sealed class MorningLevel { public DateTime Day; public int Highest; }

    /// <summary>
    /// Simulated players gain levels overnight. So they don't stay behind, but they don't rise together with the hero either. If somebody creates a
    /// hero of a higher level, he finds others of his level at once.
    /// </summary>
    int HighestLevel
    {
        get
        {
            var morning = World.Saved<MorningLevel>();
            if (ClockChanges.IsNewDay(morning.Day, Clocks.Now.Date))
                (morning.Day, morning.Highest) = (Clocks.Now.Date,
                    World.Accounts.Heroes.Select(static hero => (int)hero.Level).Append(morning.Highest).Max());
            return World.Accounts.Heroes.Select(static hero => (int)hero.StartLevel).Append(morning.Highest).Max();
        }
    }

    PersonInfo Describe(uint id, string name, byte job, ushort firstLevel, uint pace, bool isOnline, ushort map) =>
        Describe(id, name, job, Math.Max(firstLevel, HighestLevel * (int)(pace + id * 7 % (Percent - pace)) / Percent), isOnline) with { Map = map };

    /// <summary>An adventurer is on the map of the hero who asks.</summary>
    PersonInfo Describe(Adventurer one, Hero? viewer) =>
        Describe(one.Id, one.Name, one.Job, one.FirstLevel, AdventurerPace, isOnline: true, viewer?.MapID ?? 0);

    /// <summary>A simulated member of a guild. Some of them are adventurers, too.</summary>
    internal PersonInfo Describe(GuildData.Member member) => Array.Find(Adventurers, one => one.Id == member.Id) is { } adventurer
        ? Describe(adventurer.Id, adventurer.Name, adventurer.Job, adventurer.FirstLevel, AdventurerPace, !Guilds.IsOffline(member), 0)
        : Describe(member.Id, member.Name, member.Job, member.Level, MemberPace, !Guilds.IsOffline(member), 0);

    /// <summary>Describes a simulated player of this level. Those of other servers and guilds don't gain levels.</summary>
    internal static PersonInfo Describe(uint id, string name, byte job, int level, bool isOnline)
    {
        // Equipment and companions multiply the power of a usual hero of this level by this factor.
        double growth = 1.1 + level / 400.0 + id % 10 * 0.02;
        return new(id, name, job, (ushort)level, Realms.GetRealmAtLevel(level), (uint)(HeroHealth.PowerAtLevel(level) * growth), isOnline, 0);
    }

    static PersonInfo Describe(SimulatedPlayers.Person villager) => new(villager.Id, villager.Name, villager.Job, villager.Level,
        Realms.GetRealmAtLevel(villager.Level), villager.Power, true, villager.WalkPoints[0].Map);

    /// <summary>The simulated player with this name, or null. Battles only know names.</summary>
    internal PersonInfo? FindSimulated(string name)
    {
        foreach (var person in GetSimulated(null)) if (person.Name == name) return person;
        return null;
    }

    IEnumerable<PersonInfo> GetSimulated(Hero? viewer) => Adventurers.Select(one => Describe(one, viewer))
        .Concat(World.Get<SimulatedPlayers>().People.Select(Describe))
        .Concat(World.Get<Guilds>().All.SelectMany(static guild => guild.Members).Where(static one => one.IsSimulated).Select(Describe))
        .DistinctBy(static one => one.ID);
}
