namespace PracticeWorld.Features;

/// <summary>
/// A place where people meet for a while. All who come in time stand in the same copy of it, and some whom nobody plays have come already.
/// </summary>
abstract class GroupDungeon : Feature
{
    const uint FirstGuest = 3_970_000;
    protected const ushort Walk = 300;

    /// <summary>Somebody whom nobody plays, and who is there.</summary>
    protected sealed class NpcGuest(PersonInfo who, uint number, Place at)
    {
        internal readonly PersonInfo Who = who;
        internal readonly uint Object = number;
        internal Place At = at;
        /// <summary>When he next does something.</summary>
        internal double Acts;
    }

    protected sealed class Instance(uint key, int hall)
    {
        internal readonly uint Key = key;
        internal readonly int Hall = hall;
        /// <summary>When it begins, when it is over, and when everybody is sent home.</summary>
        internal double Begins, Ends, Closes;
        internal bool Begun, Over;
        internal NpcGuest[] Guests = [];
        /// <summary>All heroes who have been there.</summary>
        internal readonly HashSet<uint> Came = [];
    }

    static uint lastGuest = FirstGuest;
    protected readonly Dictionary<uint, Instance> meetings = [];

    // Whoever loses the line is home again before his place is saved.
    protected override int Order => -200;

    protected abstract int Map { get; }
    /// <summary>Halls of all kinds stand beside each other.</summary>
    protected abstract int FirstHall { get; }
    /// <summary>Why he can't go in now: a notice. None opens the door.</summary>
    protected abstract string? Closed(Hero hero, int line);
    /// <summary>To which meeting that door leads.</summary>
    protected abstract uint KeyOf(Hero hero, int line);
    /// <summary>Who has come before the first hero.</summary>
    protected abstract IEnumerable<PersonInfo> Invited(Hero first);
    /// <summary>Where one of them stands.</summary>
    protected abstract Place PlaceOf(int guest);
    /// <summary>Sets the times of a meeting that somebody has come to first.</summary>
    protected abstract void Prepare(Instance meeting);
    protected abstract void Begin(Instance meeting);
    protected virtual void Goes(Instance meeting, double now) { }
    /// <summary>Its time is over.</summary>
    protected abstract void RunsOut(Instance meeting);
    /// <summary>How it stands, in the words that windows of dungeons read.</summary>
    protected abstract Dictionary<string, object> Told(Instance meeting, Hero hero);

    protected IEnumerable<Hero> In(Instance meeting) => World.Heroes.Where(hero => hero.Hall == meeting.Hall);
    protected Instance? Of(Hero hero) => meetings.Values.FirstOrDefault(one => one.Hall == hero.Hall);

    /// <summary>StepTime of the dungeon's row: until it begins, and how long it lasts.</summary>
    protected (int Before, int Lasts) Times =>
        RecordReading.TryParse(ServerTables<DungeonConfig>.All.First(row => row.DataMapID == Map).StepTime)?.ToObject<int[]>() is [var before, var lasts, ..]
            ? (before, lasts) : (30, 600);

    protected void Answer(Hero hero, C0321_tagCEnterFbGameEvent wish)
    {
        if (wish.MapID != Map || hero.Hall != 0 || World.Get<HeroHealth>().IsDead(hero)) return;
        if (Closed(hero, wish.LineID) is { } reason) { Guilds.Notice(hero, reason); return; }
        uint key = KeyOf(hero, wish.LineID);
        if (!meetings.TryGetValue(key, out var meeting))
        {
            meeting = meetings[key] = new(key, FirstHall + (int)key);
            meeting.Guests = [.. Invited(hero).Select((one, i) => new NpcGuest(one, ++lastGuest, PlaceOf(i) with { Hall = meeting.Hall }))];
            Prepare(meeting);
        }
        meeting.Came.Add(hero.ID);
        World.Get<Dungeons>().Visit(hero, Place.Born((ushort)Map) with { Hall = meeting.Hall }, wish.LineID);
    }

    public override void Arrives(Hero hero)
    {
        if (Of(hero) is not { } meeting) { TurnBack(hero); return; }
        foreach (var guest in meeting.Guests) Show(hero, guest);
        double now = Clocks.ExactReal;
        if (meeting.Begun) hero.Tick(DungeonCoolDownType.FightStart, meeting.Ends - now); else hero.Tick(DungeonCoolDownType.WaitStart, meeting.Begins - now);
        Tell(meeting, hero);
    }

    /// <summary>Everybody has gone home while he was still on his way.</summary>
    void TurnBack(Hero hero)
    {
        bool IsLate() => hero.InWorld && hero.MapID == Map && hero.Hall >= FirstHall && World.All<GroupDungeon>().All(one => one.Of(hero) is null);
        if (IsLate()) World.Later(0, () => { if (IsLate()) World.Get<Dungeons>().GoBack(hero); });
    }

    void Show(Hero hero, NpcGuest guest)
    {
        var (who, house) = (guest.Who, World.Get<Guilds>().Of(guest.Who.ID));
        var seen = NearbyPlayers.Appears(guest.Object, who.Name, who.Job, who.Level, HeroHealth.Power(who.Level), Walk, guest.At, Worn(who.Job));
        if (house is not null) (seen.FamilyID, seen.FamilyName, seen.FamilyMemberLV) = (house.Id, house.Name, house.Of(who.ID)!.Duty);
        hero.Send(seen);
    }

    /// <summary>What most people wear.</summary>
    internal static uint[] Worn(byte job) => job == 1 ? [11401, 11404] : [12401, 12404];

    protected virtual void Tell(Instance meeting) { foreach (var hero in In(meeting)) Tell(meeting, hero); }

    void Tell(Instance meeting, Hero hero) => hero.TellMission(Told(meeting, hero));

    /// <summary>Things as clients read them there.</summary>
    protected static Dictionary<string, int>[] Things(IEnumerable<Gift> things) =>
        [.. things.Select(static one => new Dictionary<string, int> { ["ItemID"] = one.Item, ["Count"] = one.Count })];

    protected void TellAll(Instance meeting, GameNetPackBasic record) { foreach (var hero in In(meeting)) hero.Send(record); }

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
                foreach (var hero in In(meeting)) hero.Tick(DungeonCoolDownType.FightStart, meeting.Ends - now);
                Begin(meeting);
            }
        }
    }

    /// <summary>Nothing happens there any more; who wants to may stay for a moment.</summary>
    protected void End(Instance meeting, double stays)
    {
        (meeting.Over, meeting.Closes) = (true, Clocks.ExactReal + stays);
        foreach (var hero in In(meeting)) hero.Tick(DungeonCoolDownType.LeaveMap, stays);
    }

    void Close(Instance meeting)
    {
        foreach (var hero in In(meeting).ToArray()) World.Get<Dungeons>().GoBack(hero);
        World.Get<Monsters>().Clear(meeting.Hall);
        meetings.Remove(meeting.Key);
    }
}
