namespace PracticeWorld.Features;

/// <summary>
/// A dungeon that many players visit together for a limited time. All share one instance, in which simulated players are waiting already.
/// </summary>
abstract class GroupDungeon : Feature
{
    protected const ushort WalkMillisecondsPerCell = 300;

    /// <summary>A simulated player in the dungeon.</summary>
    protected sealed class NpcGuest(PersonInfo person, uint objectId, Place position)
    {
        internal readonly PersonInfo Person = person;
        internal readonly uint ObjectId = objectId;
        internal Place Position = position;
        /// <summary>When he acts next.</summary>
        internal double NextActionAt;
    }

    protected sealed class Instance(uint key, int hall)
    {
        internal readonly uint Key = key;
        internal readonly int InstanceId = hall;
        /// <summary>When the event begins and ends, and when the instance closes and the heroes who are still there are sent back.</summary>
        internal double BeginsAt, EndsAt, ClosesAt;
        internal bool HasBegun, Over;
        internal NpcGuest[] Guests = [];
        /// <summary>Ids of all heroes who have entered.</summary>
        internal readonly HashSet<uint> Visitors = [];
    }

    const double SecondsToReturn = 1;

    static uint lastGuestObjectId = ObjectIds.GroupDungeonGuests.First;
    protected readonly Dictionary<uint, Instance> instances = [];
    /// <summary>Where heroes were when they lost their connection, by hero id. They return there when they are in the world again.</summary>
    readonly Dictionary<uint, (Instance Instance, int Line)> disconnected = [];

    // Must run before positions are saved: a disconnected player is moved out of the room first.
    protected override int Order => -200;

    protected abstract int Map { get; }
    /// <summary>First instance id of this kind of dungeon. The ranges of different dungeons must not overlap.</summary>
    protected abstract int FirstInstanceId { get; }
    /// <summary>Lets the hero in, for example after a payment. Returns the notice key of the reason if he can't enter, else null.</summary>
    protected abstract string? AdmitHero(Hero hero, int line);
    /// <summary>The key of the instance that the hero enters.</summary>
    protected abstract uint GetInstanceKey(Hero hero, int line);
    /// <summary>The simulated players who are there before the first hero.</summary>
    protected abstract IEnumerable<PersonInfo> GetNpcGuests(Hero first);
    /// <summary>Where a simulated player stands at first.</summary>
    protected abstract Place GetGuestPosition(int guest);
    /// <summary>Sets the times of a new instance, when the first hero enters.</summary>
    protected abstract void OnInstanceCreated(Instance instance);
    protected abstract void OnStarted(Instance instance);
    protected virtual void OnInstanceUpdate(Instance instance, double now) { }
    /// <summary>Called when the time limit is reached.</summary>
    protected abstract void OnTimeOver(Instance instance);
    /// <summary>Data for the client's mission window.</summary>
    protected abstract Dictionary<string, object> GetMissionData(Instance instance, Hero hero);

    protected IEnumerable<Hero> GetHeroes(Instance instance) => World.Heroes.Where(hero => hero.InstanceId == instance.InstanceId);
    protected Instance? GetInstance(Hero hero) => instances.Values.FirstOrDefault(one => one.InstanceId == hero.InstanceId);

    /// <summary>Seconds until it begins, and how long it lasts.</summary>
    protected (int Before, int Duration) Durations =>
        ServerTables<DungeonConfig>.All.First(row => row.DataMapID == Map).StepSeconds is [var before, var duration, ..]
            ? (before, duration) : (30, 600);

    protected void Answer(Hero hero, C0321_tagCEnterFbGameEvent request)
    {
        if (request.MapID != Map || World.Get<HeroHealth>().IsDead(hero)) return;
        if (hero.InstanceId != 0) { Notices.Send(hero, Dungeons.InDungeon); return; }
        if (AdmitHero(hero, request.LineID) is { } reason) { Guilds.SendNotice(hero, reason); return; }
        uint key = GetInstanceKey(hero, request.LineID);
        if (!instances.TryGetValue(key, out var instance))
        {
            instance = instances[key] = new(key, FirstInstanceId + (int)key);
            instance.Guests = [.. GetNpcGuests(hero)
                .Select((one, i) => new NpcGuest(one, ++lastGuestObjectId, GetGuestPosition(i) with { InstanceId = instance.InstanceId }))];
            OnInstanceCreated(instance);
        }
        instance.Visitors.Add(hero.ID);
        World.Get<Dungeons>().Enter(hero, Place.SpawnPoint((ushort)Map) with { InstanceId = instance.InstanceId }, request.LineID);
    }

    public override void OnMapEntered(Hero hero)
    {
        if (GetInstance(hero) is not { } instance)
        {
            SendBackIfLate(hero);
            if (disconnected.ContainsKey(hero.ID)) World.RunAfter(SecondsToReturn, () => ReturnAfterDisconnect(hero));
            return;
        }
        // Sent after the arrival, because the loading screen hides notices.
        if (disconnected.Remove(hero.ID)) Notices.Send(hero, ReturnNotice);
        foreach (var guest in instance.Guests) ShowGuest(hero, guest);
        double now = Clocks.ExactReal;
        // The event can end while the client is still loading the map.
        if (instance.Over) hero.SendCountdown(DungeonCoolDownType.LeaveMap, instance.ClosesAt - now);
        else if (instance.HasBegun) hero.SendCountdown(DungeonCoolDownType.FightStart, instance.EndsAt - now);
        else hero.SendCountdown(DungeonCoolDownType.WaitStart, instance.BeginsAt - now);
        SendMission(instance, hero);
    }

    /// <summary>Sends a hero back if the instance was closed while his client still loaded the map.</summary>
    void SendBackIfLate(Hero hero)
    {
        bool IsLate() => hero.IsInWorld && hero.MapID == Map && hero.InstanceId >= FirstInstanceId
            && World.GetAll<GroupDungeon>().All(one => one.GetInstance(hero) is null);
        if (IsLate()) World.RunAfter(0, () => { if (IsLate()) World.Get<Dungeons>().ReturnHero(hero); });
    }

    void ShowGuest(Hero hero, NpcGuest guest)
    {
        var (person, guild) = (guest.Person, World.Get<Guilds>().GetGuild(guest.Person.ID));
        var record = NearbyPlayers.CreatePlayerRecord(guest.ObjectId, person.Name, person.Job, person.Level, person.Power,
            WalkMillisecondsPerCell,
            guest.Position, DefaultEquipment(person.Job));
        if (guild is not null) (record.FamilyID, record.FamilyName, record.FamilyMemberLV) = (guild.Id, guild.Name, guild.GetMember(person.ID)!.Duty);
        hero.Send(record);
    }

    /// <summary>Equipment of a simulated player, by job.</summary>
    internal static uint[] DefaultEquipment(byte job) => job == 1 ? [11401, 11404] : [12401, 12404];

    protected virtual void SendMission(Instance instance) { foreach (var hero in GetHeroes(instance)) SendMission(instance, hero); }

    void SendMission(Instance instance, Hero hero) => hero.SendMission(GetMissionData(instance, hero));

    /// <summary>Items in the format of the client's result windows.</summary>
    protected static Dictionary<string, int>[] ToClientItems(IEnumerable<Gift> items) =>
        [.. items.Select(static one => new Dictionary<string, int> { ["ItemID"] = one.Item, ["Count"] = one.Count })];

    protected void SendToAll(Instance instance, GameNetPackBasic record) { foreach (var hero in GetHeroes(instance)) hero.Send(record); }

    protected void Answer(Hero hero, C0310_tagCExitFB exit) { if (GetInstance(hero) is not null) World.Get<Dungeons>().ReturnHero(hero); }

    public override void OnDisconnected(Hero hero)
    {
        if (GetInstance(hero) is not { } instance) return;
        if (!instance.Over) disconnected[hero.ID] = (instance, Dungeons.GetLine(hero));
        Dungeons.ReturnOffline(hero);
    }

    /// <summary>The notice for a hero who is brought back after a disconnect.</summary>
    protected virtual string ReturnNotice => "Dungeon_PlaceKept";
    /// <summary>False if it would now cost the hero something to come back.</summary>
    protected virtual bool CanReturn(Instance instance, Hero hero) => true;

    void ReturnAfterDisconnect(Hero hero)
    {
        if (!hero.IsInWorld || hero.InstanceId != 0 || !disconnected.TryGetValue(hero.ID, out var left)) return;
        if (!left.Instance.Over && instances.ContainsValue(left.Instance) && CanReturn(left.Instance, hero))
            Answer(hero, new C0321_tagCEnterFbGameEvent { MapID = (ushort)Map, LineID = (ushort)left.Line });
        if (hero.InstanceId != left.Instance.InstanceId) disconnected.Remove(hero.ID);
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var instance in instances.Values.ToArray())
        {
            if (instance.Over) { if (now >= instance.ClosesAt) CloseInstance(instance); }
            else if (now >= instance.EndsAt) OnTimeOver(instance);
            else if (instance.HasBegun) OnInstanceUpdate(instance, now);
            else if (now >= instance.BeginsAt)
            {
                instance.HasBegun = true;
                foreach (var hero in GetHeroes(instance)) hero.SendCountdown(DungeonCoolDownType.FightStart, instance.EndsAt - now);
                OnStarted(instance);
            }
        }
    }

    /// <summary>Ends the event. Heroes can stay for some more seconds.</summary>
    protected void EndInstance(Instance instance, double seconds)
    {
        (instance.Over, instance.ClosesAt) = (true, Clocks.ExactReal + seconds);
        foreach (var hero in GetHeroes(instance)) hero.SendCountdown(DungeonCoolDownType.LeaveMap, seconds);
    }

    protected void CloseInstance(Instance instance)
    {
        foreach (var hero in GetHeroes(instance).ToArray()) World.Get<Dungeons>().ReturnHero(hero);
        World.Get<Monsters>().Clear(instance.InstanceId);
        instances.Remove(instance.Key);
    }
}
