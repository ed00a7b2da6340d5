namespace PracticeWorld.Features;

// Simulated players open red packets and give some.
sealed partial class RedPackets
{
    const int NpcPacketsPerDay = 4, TuesdayPacket = 4, FestivalTaskPacket = 51;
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
    void LetNpcOpen(Packet letter)
    {
        if (Clocks.ExactReal < letter.NextNpcAt) return;
        letter.NextNpcAt = Clocks.ExactReal + Chance.Float(4, 14);
        int kept = RedPackConfig.IsFromSystem(letter.Type) ? World.Accounts.Heroes.Count(hero => !letter.Has(hero.ID)) : 0;
        if (letter.Left > kept && GetRandomNpc(letter) is { } who) TakeShare(letter, who);
    }

    PersonInfo? GetRandomNpc(Packet letter)
    {
        var people = letter.Guild != 0
            ? World.Get<Guilds>().All.FirstOrDefault(house => house.Id == letter.Guild)?.Members.Where(static one => one.IsSimulated)
                .Select(PlayerDirectory.ToPersonInfo) ?? []
            : World.Accounts.Heroes.FirstOrDefault() is { } any ? World.Get<PlayerDirectory>().GetAll(any).Where(static one => one.IsSimulated) : [];
        var free = people.Where(one => !letter.Has(one.ID)).ToArray();
        return free.Length == 0 ? null : free[Chance.Int(0, free.Length)];
    }

    void UpdateNpcs()
    {
        foreach (var hero in World.Heroes.ToArray())
        {
            int kind = IsOn(hero, RedPackConfig.OSRedEnvelopeType) ? firstDaysPackets[Chance.Int(0, firstDaysPackets.Length)]
                : IsOn(hero, RedPackConfig.FESTIVALTASKREDPACKTYPE) ? FestivalTaskPacket : 0;
            var givers = hero.SavedToday<NpcPackets>();
            if (givers.Next == default) givers.Next = Now.AddMinutes(Chance.Int(3, 7));
            if (kind != 0 && givers.Given < NpcPacketsPerDay && Now >= givers.Next)
            {
                givers.Given++;
                bool cameLate = Now.Hour >= LateHour && givers.Given == 1;
                givers.Next = Now.AddMinutes(cameLate ? Chance.Int(3, 7) : Chance.Int(15, 40));
                var row = ServerTables<RedPackConfig>.Get(kind)!;
                if (GetRandomNpc(new()) is { } giver) GivePacket(CreatePacket(row, giver));
            }
            if (World.Get<Guilds>().GetGuild(hero) is { } house) GiveTuesdayPacket(house, givers);
        }
    }

    /// <summary>
    /// On Tuesdays an NPC of the guild gives a red packet. A player who goes on to other guilds on that day brings them none: founding a guild
    /// can be free, so that would be money without end.
    /// </summary>
    void GiveTuesdayPacket(GuildData house, NpcPackets today)
    {
        if (Now.DayOfWeek != DayOfWeek.Tuesday || today.FromGuild) return;
        today.FromGuild = true;
        var given = World.Saved<Weeks>().Given;
        if (!ClockChanges.IsNewDay(given.GetValueOrDefault(house.Id), Now.Date)) return;
        given[house.Id] = Now.Date;
        if (GetRandomNpc(new() { Guild = house.Id }) is { } giver)
            GivePacket(CreatePacket(ServerTables<RedPackConfig>.Get(TuesdayPacket)!, giver, house.Id));
    }

    /// <summary>Gives a packet from the village. It always has the time from the table, whatever the date is.</summary>
    internal void GiveFromVillage(RedPackConfig kind, string place)
    {
        var letter = CreatePacket(kind, new() { Name = place, Job = 1 });
        letter.At = kind.OpenTime;
        GivePacket(letter);
        foreach (var hero in World.OnlineHeroes.Where(hero => CanSee(hero, letter))) Notices.Send(hero, "Feast_Letters", kind.content);
    }
}
