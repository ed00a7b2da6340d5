namespace PracticeWorld.Features;

// Simulated guilds and their fighters.
sealed partial class FairyLeague
{
    const uint FirstGuildId = 701, FirstCaptainId = 9401;

    sealed record NpcGuild(uint Id, string Name, PersonInfo Captain);

    /// <summary>Sorted by strength, the strongest first.</summary>
    static readonly NpcGuild[] npcGuilds =
    [
        .. new (string, string, byte)[]
        {
            ("Herons", "Lady Stilt", 2), ("Mouthpieces", "Kiln Master Ong", 1), ("Saltwinds", "Captain Gust", 1),
            ("Committee", "Chairman Bo", 1), ("Parasols", "Miss Ninth", 2), ("Doorsills", "Old Knee", 1),
            ("Ladlers", "Ladle Hua", 2), ("Lefthanders", "Righty Sun", 1), ("Hushers", "Madam Hush", 2),
            ("Footnotes", "Ti", 2), ("Nightwatch", "Watchman Zhu", 1), ("Rungs", "Mister Rung", 1),
            ("Carpcounters", "Uncle Scale", 1), ("Wednesdays", "Auntie Thursday", 2), ("Puddles", "Puddle Jin", 1),
            ("Firstcomers", "Young Dust", 2),
        }.Select(static (one, i) => new NpcGuild(FirstGuildId + (uint)i, one.Item1,
            PlayerDirectory.Describe(FirstCaptainId + (uint)i, one.Item2, one.Item3, 180 - i * 6, isOnline: true))),
    ];

    /// <summary>Names of further simulated fighters.</summary>
    static readonly string[] fighterNames =
    [
        "Paper Boat", "Third Knock", "Mild Pepper", "Reed's Cousin", "Two Sticks", "House of Cards", "Fourth Helping", "Plain Rice", "Moss",
        "Late Again", "Ash",
        "Seven Buttons", "Crooked Pin", "Half a Mile", "Miss Ladle", "The Other Shoe", "Old Candle", "Left Oar", "Right Oar", "Nobody's Uncle",
        "Slow Pear", "Tin Whistle",
        "Warm Stone", "Cold Feet",
    ];

    internal static PersonInfo? GetNpcCaptain(uint id) => Array.Find(npcGuilds, one => one.Captain.ID == id)?.Captain;

    /// <summary>The leader of a guild, or null.</summary>
    PersonInfo? GetCaptain(uint guild) => Array.Find(npcGuilds, one => one.Id == guild) is { } npcGuild ? npcGuild.Captain
        : GuildFeature.All.FirstOrDefault(playerGuild => playerGuild.Id == guild)?.LeadingMember is not { } leader ? null
        : leader.IsSimulated ? World.Get<PlayerDirectory>().Describe(leader)
        : FindHero(leader.Id) is { } hero ? PlayerDirectory.ToPersonInfo(hero) : null;

    /// <summary>Simulated fighters of a guild: first its own simulated members, then others.</summary>
    internal IEnumerable<(string Name, byte Job)> GetNpcFighters(uint guild, byte side, int count)
    {
        var ownMembers = GuildFeature.All.FirstOrDefault(playerGuild => playerGuild.Id == guild)?.Members.Where(static one => one.IsSimulated)
            .Select(static one => (one.Name, one.Job))
            ?? (GetCaptain(guild) is { } captain ? [(captain.Name, captain.Job)] : []);
        int first = (int)(guild * 7 % (fighterNames.Length / 2));
        // The two sides get different names.
        var others = Enumerable.Range(0, fighterNames.Length / 2).Select(i => (first + i) % (fighterNames.Length / 2))
            .Select(i => (fighterNames[i * 2 + side - 1], (byte)(i % 2 + 1)));
        return ownMembers.Concat(others).DistinctBy(static one => one.Item1).Take(count);
    }
}
