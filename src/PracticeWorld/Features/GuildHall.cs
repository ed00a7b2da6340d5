using System.Text;
using System.Text.Json;

namespace PracticeWorld.Features;

/// <summary>
/// The guild's garden, whatever goes on there: all of a guild who come meet in the same copy of it, and its neighbours have come already.
/// </summary>
abstract class GuildHall : Feature
{
    const int MostGuests = 5;
    const uint FirstGuest = 3_970_000;
    const byte CountsLeave = 0, CountsStart = 1, CountsFight = 2;
    const ushort Walk = 300;

    /// <summary>A neighbour who is there.</summary>
    protected sealed record Guest(House.Member Who, uint Object, Place At);

    protected sealed class Meeting(House house, int hall)
    {
        internal readonly House House = house;
        internal readonly int Hall = hall;
        /// <summary>When it begins, when it is over, and when everybody is sent home.</summary>
        internal double Begins, Ends, Closes;
        internal bool Begun, Over;
        internal Guest[] Guests = [];
        /// <summary>All heroes who have been there.</summary>
        internal readonly HashSet<uint> Came = [];
    }

    static uint lastGuest = FirstGuest;
    protected readonly Dictionary<uint, Meeting> meetings = [];

    // Whoever loses the line is home again before his place is saved.
    protected override int Order => -200;

    protected abstract int Map { get; }
    /// <summary>Halls of both kinds stand beside each other.</summary>
    protected abstract int FirstHall { get; }
    /// <summary>Why nobody can go in now: a notice. None opens the door.</summary>
    protected abstract string? Closed(House house);
    /// <summary>Sets the times of a meeting that somebody has come to first.</summary>
    protected abstract void Prepare(Meeting meeting);
    protected abstract void Begin(Meeting meeting);
    protected virtual void Goes(Meeting meeting, double now) { }
    /// <summary>Its time is over.</summary>
    protected abstract void RunsOut(Meeting meeting);
    /// <summary>How it stands, in the words that windows of dungeons read.</summary>
    protected abstract Dictionary<string, object> Told(Meeting meeting, Hero hero);
    /// <summary>Where a neighbour stands.</summary>
    protected abstract Place PlaceOf(int guest);

    protected IEnumerable<Hero> In(Meeting meeting) => World.Heroes.Where(hero => hero.Hall == meeting.Hall);
    protected Meeting? Of(Hero hero) => meetings.Values.FirstOrDefault(one => one.Hall == hero.Hall);

    /// <summary>StepTime of the dungeon's row: until it begins, and how long it lasts.</summary>
    protected (int Before, int Lasts) Times =>
        RecordReading.TryParse(Rules<DungeonConfig>.All.First(row => row.DataMapID == Map).StepTime)?.ToObject<int[]>() is [var before, var lasts, ..]
            ? (before, lasts) : (30, 600);

    protected void Answer(Hero hero, C0321_tagCEnterFbGameEvent wish)
    {
        if (wish.MapID != Map || hero.Hall != 0 || World.Get<Life>().IsDead(hero)) return;
        if (World.Get<Guilds>().Of(hero) is not { } house) { Guilds.Notice(hero, "DailyQuestwinUnionLimit"); return; }
        if (Closed(house) is { } reason) { Guilds.Notice(hero, reason); return; }
        if (!meetings.TryGetValue(house.Id, out var meeting))
        {
            meeting = meetings[house.Id] = new(house, FirstHall + (int)house.Id);
            meeting.Guests = [.. house.Members.Where(static one => one.IsNeighbour && !Guilds.IsAway(one)).Take(MostGuests)
                .Select((one, i) => new Guest(one, ++lastGuest, PlaceOf(i) with { Hall = meeting.Hall }))];
            Prepare(meeting);
        }
        meeting.Came.Add(hero.ID);
        World.Get<Dungeons>().Visit(hero, Place.Born((ushort)Map) with { Hall = meeting.Hall });
    }

    public override void Arrives(Hero hero)
    {
        if (Of(hero) is not { } meeting) return;
        foreach (var guest in meeting.Guests)
        {
            var seen = Company.Appears(guest.Object, guest.Who.Name, guest.Who.Job, guest.Who.Level, Life.Power(guest.Who.Level), Walk, guest.At,
                Worn(guest.Who.Job));
            (seen.FamilyID, seen.FamilyName, seen.FamilyMemberLV) = (meeting.House.Id, meeting.House.Name, guest.Who.Duty);
            hero.Send(seen);
        }
        double now = Clocks.ExactReal;
        if (meeting.Begun) Tick(hero, CountsFight, meeting.Ends - now); else Tick(hero, CountsStart, Math.Max(0, meeting.Begins - now));
        Tell(meeting, hero);
    }

    /// <summary>What most people wear.</summary>
    internal static uint[] Worn(byte job) => job == 1 ? [11401, 11404] : [12401, 12404];

    static void Tick(Hero hero, byte what, double seconds) =>
        hero.Send(new H0431_tagTimeTick { Type = what, Tick = (uint)(Math.Max(0, seconds) * 1000) });

    protected void Tell(Meeting meeting) { foreach (var hero in In(meeting)) Tell(meeting, hero); }

    void Tell(Meeting meeting, Hero hero)
    {
        var text = JsonSerializer.Serialize(Told(meeting, hero));
        hero.Send(new H0319_tagFBHelp { Len = (ushort)Encoding.UTF8.GetByteCount(text), Msg = text });
    }

    protected void TellAll(Meeting meeting, GameNetPackBasic record) { foreach (var hero in In(meeting)) hero.Send(record); }

    protected void Answer(Hero hero, C0310_tagCExitFB exit) { if (Of(hero) is not null) World.Get<Dungeons>().GoBack(hero); }

    public override void Leaves(Hero hero) { if (Of(hero) is not null) Dungeons.WakeOutside(hero); }

    public override void Step(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var meeting in meetings.Values.ToArray())
        {
            if (meeting.Over) { if (now >= meeting.Closes) Close(meeting); }
            else if (now >= meeting.Ends) RunsOut(meeting);
            else if (meeting.Begun) Goes(meeting, now);
            else if (now >= meeting.Begins)
            {
                meeting.Begun = true;
                foreach (var hero in In(meeting)) Tick(hero, CountsFight, meeting.Ends - now);
                Begin(meeting);
            }
        }
    }

    /// <summary>Nothing happens there any more; who wants to may stay for a moment.</summary>
    protected void End(Meeting meeting, double stays)
    {
        (meeting.Over, meeting.Closes) = (true, Clocks.ExactReal + stays);
        foreach (var hero in In(meeting)) Tick(hero, CountsLeave, stays);
    }

    void Close(Meeting meeting)
    {
        foreach (var hero in In(meeting).ToArray()) World.Get<Dungeons>().GoBack(hero);
        World.Get<Beasts>().Clear(meeting.Hall);
        meetings.Remove(meeting.House.Id);
    }
}
