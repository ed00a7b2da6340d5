namespace PracticeWorld.Features;

// Simulated players open red packets and give some.
sealed partial class RedPackets
{
    const int NpcPacketsPerDay = 4, TuesdayPacket = 4, FestivalTaskPacket = 51;
    /// <summary>For so long simulated players leave a share for each player who is online. He may be fighting or reading.</summary>
    const int ReservedMinutes = 10;
    /// <summary>
    /// If a hero first logs in after this hour, the second packet of simulated players comes soon after the first. Together with the village's packet
    /// these are the three that a festival task requires.
    /// </summary>
    const int LateHour = 20;
    /// <summary>Kinds of red packets during the server's first days. The small one comes twice as often.</summary>
    static readonly int[] firstDaysPackets = [11, 11, 12, 13];

    /// <summary>How many packets simulated players have given today while this hero was online, and when the next one comes.</summary>
    sealed class NpcPackets { public int Given; public DateTime Next; public bool FromGuild; }
    sealed class Weeks { public Dictionary<uint, DateTime> Given = []; }

    /// <summary>Lets a simulated player open the packet. Packets of the village always keep one share for each player.</summary>
    void LetNpcOpen(Packet packet)
    {
        if (Clocks.ExactReal < packet.NextNpcAt) return;
        packet.NextNpcAt = Clocks.ExactReal + Chance.Float(4, 14);
        var expected = RedPackConfig.IsFromSystem(packet.Type) ? World.Accounts.Heroes
            : Now < packet.At.AddMinutes(ReservedMinutes) ? World.OnlineHeroes.Where(hero => CanSee(hero, packet)) : [];
        int reserved = expected.Count(hero => !packet.HasOpened(hero.ID));
        if (packet.Left > reserved && GetRandomNpc(packet) is { } person) TakeShare(packet, person);
    }

    PersonInfo? GetRandomNpc(Packet packet)
    {
        var people = packet.Guild != 0
            ? World.Get<Guilds>().All.FirstOrDefault(guild => guild.Id == packet.Guild)?.Members.Where(static one => one.IsSimulated)
                .Select(World.Get<PlayerDirectory>().Describe) ?? []
            : World.Accounts.Heroes.FirstOrDefault() is { } any ? World.Get<PlayerDirectory>().GetAll(any).Where(static one => one.IsSimulated) : [];
        var available = people.Where(one => !packet.HasOpened(one.ID)).ToArray();
        return available.Length == 0 ? null : available[Chance.Int(0, available.Length)];
    }

    void UpdateNpcs()
    {
        foreach (var hero in World.Heroes.ToArray())
        {
            int kind = IsOn(hero, RedPackConfig.OSRedEnvelopeType) ? firstDaysPackets[Chance.Int(0, firstDaysPackets.Length)]
                : IsOn(hero, RedPackConfig.FESTIVALTASKREDPACKTYPE) ? FestivalTaskPacket : 0;
            var npcPackets = hero.SavedToday<NpcPackets>();
            if (npcPackets.Next == default) npcPackets.Next = Now.AddMinutes(Chance.Int(3, 7));
            if (kind != 0 && npcPackets.Given < NpcPacketsPerDay && Now >= npcPackets.Next)
            {
                npcPackets.Given++;
                bool cameLate = Now.Hour >= LateHour && npcPackets.Given == 1;
                npcPackets.Next = Now.AddMinutes(cameLate ? Chance.Int(3, 7) : Chance.Int(15, 40));
                var row = ServerTables<RedPackConfig>.Get(kind)!;
                if (GetRandomNpc(new()) is { } giver) GivePacket(CreatePacket(row, giver));
            }
            if (World.Get<Guilds>().GetGuild(hero) is { } guild) GiveTuesdayPacket(guild, npcPackets);
        }
    }

    /// <summary>
    /// On Tuesdays an NPC of the guild gives a red packet. A player who goes on to other guilds on that day brings them none: founding a guild
    /// can be free, so that would be money without end.
    /// </summary>
    void GiveTuesdayPacket(GuildData guild, NpcPackets today)
    {
        if (Now.DayOfWeek != DayOfWeek.Tuesday || today.FromGuild) return;
        today.FromGuild = true;
        var given = World.Saved<Weeks>().Given;
        if (!ClockChanges.IsNewDay(given.GetValueOrDefault(guild.Id), Now.Date)) return;
        given[guild.Id] = Now.Date;
        if (GetRandomNpc(new() { Guild = guild.Id }) is { } giver)
            GivePacket(CreatePacket(ServerTables<RedPackConfig>.Get(TuesdayPacket)!, giver, guild.Id));
    }

    /// <summary>Gives a packet from the village. It always has the time from the table, whatever the date is.</summary>
    internal void GiveFromVillage(RedPackConfig kind, string senderName)
    {
        var packet = CreatePacket(kind, new() { Name = senderName, Job = 1 });
        packet.At = kind.OpenTime;
        GivePacket(packet);
        foreach (var hero in World.OnlineHeroes.Where(hero => CanSee(hero, packet))) Notices.Send(hero, "Feast_Letters", kind.content);
    }
}
