namespace PracticeWorld.Features;

// Simulated guild members: their data, online hours and chat messages.
sealed partial class Guilds
{
    const uint FirstNpcId = 9201;

    readonly record struct NpcMember(string Name, byte Job, ushort Level);

    static readonly NpcMember[] openGuildMembers =
    [
        new("Auntie Plum", 2, 46), new("Wei of the Ladders", 1, 44), new("Two Umbrellas", 2, 39), new("Salt Sparrow", 1, 33), new("Young Bo", 1, 30),
        new("Gong's Sister", 2, 36),
    ];
    static readonly NpcMember[] strictGuildMembers =
    [
        new("Bookkeeper Shen", 1, 68), new("Third Cup of Tea", 2, 61), new("Ferryman Lu", 1, 58), new("Quiet Ming", 2, 63),
        new("The Other Ming", 1, 63),
    ];
    /// <summary>Simulated members of guilds that players found.</summary>
    static readonly NpcMember[] furtherMembers =
    [
        new("Lantern Qiu", 2, 31), new("Reed", 1, 29), new("Uncle Doorpost", 1, 34), new("Miss Nine", 2, 32), new("Old Tan", 1, 38),
        new("Pepper", 2, 28),
        new("Sleepy Fu", 1, 30), new("Ruo and Her Dog", 2, 35),
    ];

    static readonly string[] greetings =
        ["{0}! Sit anywhere but there, that one is wet.", "Welcome, {0}. The ladle goes round to the left.", "A new one! {0}, can you lift a roof?"];
    static readonly string[] opinions =
    [
        "Whoever finishes the soup washes the pot.", "I say we feed the Landlord early. He counts the dishes, not the spoons.",
        "Errands first, opinions later. That is my opinion.",
        "The notice is too long. I read half of it and I am tired.", "Somebody has swept the hall. Own up.",
    ];

    static void CreateFirstGuilds(AllGuilds book)
    {
        var open = FoundGuild(book, "Gatecrashers", "All are welcome. Cooks are welcome twice.", openGuildMembers);
        (open.Level, open.Funds, open.Food) = (2, 700, 12);
        var strict = FoundGuild(book, "Bookkeepers", "Knock, wait, wipe your boots.", strictGuildMembers);
        (strict.Level, strict.Funds, strict.Food, strict.TakesAll) = (4, 2600, 8, false);
    }

    static GuildData FoundGuild(AllGuilds book, string name, string notice, ReadOnlySpan<NpcMember> people)
    {
        var house = new GuildData { Id = book.Next++, Name = name, Notice = notice, NpcsComeAt = null };
        for (int i = 0; i < people.Length; i++)
            AddNpcMember(book, house, people[i],
                i switch { 0 => GuildData.Leader, 1 => GuildData.DeputyDuty, 2 => GuildData.Elite, _ => GuildData.MemberDuty });
        book.Houses.Add(house);
        return house;
    }

    static void AddNpcMember(AllGuilds book, GuildData house, NpcMember person, byte duty) => house.Members.Add(new()
    {
        Id = book.NextNeighbour++, Name = person.Name, Job = person.Job, Level = person.Level, Duty = duty, Contribution = (uint)(person.Level * (3 + duty)),
    });

    /// <summary>Adds simulated members that the guild doesn't have yet.</summary>
    void Invite(GuildData house, int count)
    {
        foreach (var person in furtherMembers.OrderBy(static _ => Chance.Int(0, 1000))
            .Where(one => house.Members.TrueForAll(member => member.Name != one.Name)).Take(count).ToArray())
            if (house.HasRoom) AddNpcMember(SavedGuilds, house, person, GuildData.MemberDuty);
    }

    /// <summary>Lets the first simulated members join when it is time, also if the game was closed meanwhile.</summary>
    void ScheduleFirstNpcs(GuildData house)
    {
        if (house.NpcsComeAt is { } time) World.RunAfter(Math.Clamp((time - Now).TotalSeconds, 0, SecondsToFirstNpcs), () => AddFirstNpcs(house));
    }

    void AddFirstNpcs(GuildData house)
    {
        // Each login of a member has scheduled this.
        if (house.NpcsComeAt is null) return;
        house.NpcsComeAt = null;
        if (house.Members.Exists(static one => one.IsSimulated)) return;
        Invite(house, 2);
        OnChanged(house);
    }

    /// <summary>Since when a simulated member is offline today, or null if he is online. Each has other hours; leaders are rarely offline.</summary>
    static DateTime? GetOfflineSince(GuildData.Member member)
    {
        int hour = (int)((Now.Hour + member.Id * 7) % 24), away = member.Duty == GuildData.Leader ? 2 : 8;
        return hour < away ? Now.Date.AddHours(Now.Hour - hour) : null;
    }

    internal static bool IsOffline(GuildData.Member member) => GetOfflineSince(member) is not null;

    static GuildData.Member? GetRandomSpeaker(GuildData house) =>
        house.Members.Where(static one => one.IsSimulated && GetOfflineSince(one) is null).OrderBy(static _ => Chance.Int(0, 1000)).FirstOrDefault();

    /// <summary>Lets a simulated member write in the guild chat.</summary>
    void SendNpcMessage(GuildData house, GuildData.Member? who, string text, double after = 2)
    {
        if (who is null) return;
        World.RunAfter(after, () => World.Get<Chat>().ToGuild(house.Id, who.Id, who.Name, Chat.CreateExtras(who.Job, who.Level), text));
    }

    /// <summary>A player has written in the guild chat. Sometimes a simulated member answers.</summary>
    internal void OnGuildMessage(Hero hero)
    {
        World.ReportActivity(hero, HeroActivity.GreetedGuild);
        if (GetGuild(hero) is { } house && Chance.Int(0, 3) == 0)
            SendNpcMessage(house, GetRandomSpeaker(house), opinions[Chance.Int(0, opinions.Length)], 3);
    }

    internal void SendThanks(GuildData house, GuildData.Member member) => SendNpcMessage(house, member, "For me? I only came for the tea.");

    void GreetNewMember(GuildData house, Hero hero)
    {
        SendNpcMessage(house, GetRandomSpeaker(house), string.Format(greetings[Chance.Int(0, greetings.Length)], hero.Name));
        SendNpcMessage(house, GetRandomSpeaker(house), opinions[Chance.Int(0, opinions.Length)], 9);
    }

    /// <summary>Simulated members contribute twice as much as the player has just given.</summary>
    void AddNpcContribution(GuildData house, uint brought)
    {
        var neighbours = house.Members.Where(static one => one.IsSimulated).ToArray();
        if (neighbours.Length == 0) return;
        neighbours[Chance.Int(0, neighbours.Length)].Contribution += brought * 2;
    }
}
