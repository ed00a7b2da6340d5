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

    static void CreateFirstGuilds(AllGuilds guilds)
    {
        var open = FoundGuild(guilds, "Gatecrashers", "All are welcome. Cooks are welcome twice.", openGuildMembers);
        (open.Level, open.Funds, open.Dishes) = (2, 700, 12);
        var strict = FoundGuild(guilds, "Bookkeepers", "Knock, wait, wipe your boots.", strictGuildMembers);
        (strict.Level, strict.Funds, strict.Dishes, strict.TakesAll) = (4, 2600, 8, false);
    }

    static GuildData FoundGuild(AllGuilds guilds, string name, string notice, ReadOnlySpan<NpcMember> people)
    {
        var guild = new GuildData { Id = guilds.Next++, Name = name, Notice = notice, NpcsComeAt = null };
        for (int i = 0; i < people.Length; i++)
            AddNpcMember(guilds, guild, people[i],
                i switch { 0 => GuildData.Leader, 1 => GuildData.DeputyDuty, 2 => GuildData.Elite, _ => GuildData.MemberDuty });
        guilds.All.Add(guild);
        return guild;
    }

    static void AddNpcMember(AllGuilds guilds, GuildData guild, NpcMember person, byte duty) => guild.Members.Add(new()
    {
        Id = FindAdventurer(person.Name) ?? guilds.NextNpcId++, Name = person.Name, Job = person.Job, Level = person.Level, Duty = duty,
            Contribution = (uint)(person.Level * (3 + duty)),
    });

    static uint? FindAdventurer(string name) => Array.Find(PlayerDirectory.Adventurers, one => one.Name == name)?.Id;

    /// <summary>In older worlds a member who also helps in dungeons has another id there, and so another level.</summary>
    public override void OnStarted()
    {
        foreach (var member in World.Saved<AllGuilds>().All.SelectMany(static guild => guild.Members))
        {
            if (FindAdventurer(member.Name) is not { } id || id == member.Id) continue;
            foreach (var hero in World.Accounts.Heroes) Friends.ReplaceId(hero, member.Id, id);
            member.Id = id;
        }
    }

    /// <summary>Adds simulated members that are in no guild yet.</summary>
    void AddNpcMembers(GuildData guild, int count)
    {
        foreach (var person in furtherMembers.ExceptBy(SavedGuilds.All.SelectMany(static one => one.Members).Select(static one => one.Name),
            static one => one.Name).OrderBy(static _ => Chance.Int(0, 1000)).Take(count).ToArray())
            if (guild.HasRoom) AddNpcMember(SavedGuilds, guild, person, GuildData.MemberDuty);
    }

    /// <summary>Lets the first simulated members join when it is time, also if the game was closed meanwhile.</summary>
    void ScheduleFirstNpcs(GuildData guild)
    {
        if (guild.NpcsComeAt is { } time) World.RunAfter(Math.Clamp((time - Now).TotalSeconds, 0, SecondsToFirstNpcs), () => AddFirstNpcs(guild));
    }

    void AddFirstNpcs(GuildData guild)
    {
        // Each login of a member has scheduled this.
        if (guild.NpcsComeAt is null) return;
        guild.NpcsComeAt = null;
        if (guild.Members.Exists(static one => one.IsSimulated)) return;
        AddNpcMembers(guild, 2);
        OnChanged(guild);
    }

    /// <summary>Since when a simulated member is offline today, or null if he is online. Each has other hours; leaders are rarely offline.</summary>
    static DateTime? GetOfflineSince(GuildData.Member member)
    {
        // They also wait for invitations and private messages.
        if (FindAdventurer(member.Name) is not null) return null;
        int hour = (int)((Now.Hour + member.Id * 7) % 24), hoursOffline = member.Duty == GuildData.Leader ? 2 : 8;
        return hour < hoursOffline ? Now.Date.AddHours(Now.Hour - hour) : null;
    }

    internal static bool IsOffline(GuildData.Member member) => GetOfflineSince(member) is not null;

    static GuildData.Member? GetRandomSpeaker(GuildData guild) =>
        guild.Members.Where(static one => one.IsSimulated && GetOfflineSince(one) is null).OrderBy(static _ => Chance.Int(0, 1000)).FirstOrDefault();

    /// <summary>Lets a simulated member write in the guild chat.</summary>
    void SendNpcMessage(GuildData guild, GuildData.Member? person, string text, double after = 2)
    {
        if (person is null) return;
        World.RunAfter(after, () => World.Get<Chat>()
            .SendToGuild(guild.Id, person.Id, person.Name, Chat.CreateExtras(person.Job, Players.Describe(person).Level), text));
    }

    /// <summary>A player has written in the guild chat. A simulated member answers a question, and sometimes says something to the rest.</summary>
    internal void OnGuildMessage(Hero hero, string text)
    {
        World.ReportActivity(hero, HeroActivity.WroteToGuild);
        if (GetGuild(hero) is not { } guild) return;
        if (World.Get<SmallTalk>().GetPublicReply(hero, text) is { } answer) SendNpcMessage(guild, GetRandomSpeaker(guild), answer, 3);
        else if (Chance.Int(0, 3) == 0) SendNpcMessage(guild, GetRandomSpeaker(guild), opinions[Chance.Int(0, opinions.Length)], 3);
    }

    internal void SendThanks(GuildData guild, GuildData.Member member) => SendNpcMessage(guild, member, "For me? I only came for the tea.");

    void GreetNewMember(GuildData guild, Hero hero)
    {
        SendNpcMessage(guild, GetRandomSpeaker(guild), string.Format(greetings[Chance.Int(0, greetings.Length)], hero.Name));
        SendNpcMessage(guild, GetRandomSpeaker(guild), opinions[Chance.Int(0, opinions.Length)], 9);
    }

    /// <summary>Simulated members contribute twice as much as the player has just given.</summary>
    void AddNpcContribution(GuildData guild, uint contribution)
    {
        var npcMembers = guild.Members.Where(static one => one.IsSimulated).ToArray();
        if (npcMembers.Length == 0) return;
        npcMembers[Chance.Int(0, npcMembers.Length)].Contribution += contribution * 2;
    }
}
