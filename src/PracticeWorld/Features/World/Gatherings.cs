using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>
/// Objects that heroes gather or use. Most are visible only to heroes whose quest needs them. Gathering takes two seconds, during which the hero
/// must not walk or fight. Later the object appears again.
/// </summary>
sealed partial class Gatherings : Feature
{
    const byte Collecting = 8, Finished = 0, Interrupted = 8;
    const double GatherSeconds = 2, RespawnSeconds = 10;
    const float Reach = 8, MaxMoveWhileGathering = 2.5f;

    sealed record GatherPoint(uint Id, int Npc, Place At) { internal double ReturnsAt; }

    readonly Dictionary<uint, List<GatherPoint>> pointsByHero = [];
    readonly Dictionary<uint, GatherAction> busy = [];

    /// <summary>A gathering in progress, with the hero's position and health at its start.</summary>
    sealed record GatherAction(GatherPoint Point, double EndsAt, Place From, uint Health);
    uint lastId = ObjectIds.Gatherings.First;

    public override void OnMapEntered(Hero hero)
    {
        pointsByHero.Remove(hero.ID);
        UpdateFor(hero);
    }

    public override void OnDisconnected(Hero hero) { pointsByHero.Remove(hero.ID); busy.Remove(hero.ID); }

    /// <summary>Shows and removes objects after the hero's quests or the offers of features have changed.</summary>
    internal void UpdateFor(Hero hero)
    {
        if (!hero.IsInWorld) return;
        var there = pointsByHero.TryGetValue(hero.ID, out var known) ? known : pointsByHero[hero.ID] = [];
        var wanted = Quests.GetQuests(hero).Running.Keys.Select(quest =>
            QuestCatalog.Quests[quest][Math.Min(Quests.GetQuests(hero).Running[quest].Step, QuestCatalog.Quests[quest].Length - 1)])
            .Where(step => step.Kind == "gather" && step.Map == hero.MapID)
            .SelectMany(static step => step.Places.Select(place => (step.Npcs[0], place)))
            .Concat(World.GetAll<Feature>().SelectMany(feature => feature.GetGatherables(hero))).ToArray();
        var gone = there.Where(point => !wanted.Contains((point.Npc, point.At))).ToArray();
        if (gone.Where(static point => point.ReturnsAt == 0).Select(static point => point.Id).ToArray() is { Length: > 0 } shown)
            hero.Send(new H0407_tagNPCDisappear { NPCID = shown });
        there.RemoveAll(gone.Contains);
        foreach (var (npc, at) in wanted)
            if (!there.Exists(point => point.Npc == npc && point.At == at)) { there.Add(new(++lastId, npc, at)); Show(hero, there[^1]); }
    }

    static void Show(Hero hero, GatherPoint point) => hero.Send(new H0406_tagNPCAppear
    {
        ObjID = point.Id, NPCID = (uint)point.Npc, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = point.At.CellX, PosY = point.At.CellY, Speed = 500,
    });

    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (!pointsByHero.TryGetValue(hero.ID, out var there) || there.Find(one => one.Id == talk.NPCID) is not { ReturnsAt: 0 } point) return;
        World.Get<HeroMovement>().CorrectPosition(hero, talk.PosX, talk.PosY);
        if (Place.Of(hero).DistanceTo(point.At) > Reach || busy.ContainsKey(hero.ID)
            || !World.Get<CrossServerBosses>().CanOpen(hero, point.Npc)) return;
        double takes = longActions.GetValueOrDefault(point.Npc, GatherSeconds);
        busy[hero.ID] = new(point, Clocks.ExactReal + takes, Place.Of(hero), World.Get<HeroHealth>().GetHealth(hero));
        var begun = new H0812_tagBeginPrepare
        {
            PlayerID = hero.ID, PrepareState = Collecting, MaxTime = (uint)(takes * 1000), PrepareID = (uint)point.Npc,
        };
        foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(begun);
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var hero in World.Heroes.ToArray())
        {
            if (busy.TryGetValue(hero.ID, out var work) && (now >= work.EndsAt || IsInterrupted(hero, work)))
                End(hero, work.Point, now, done: now >= work.EndsAt);
            foreach (var point in pointsByHero.GetValueOrDefault(hero.ID) ?? [])
                if (point.ReturnsAt > 0 && now >= point.ReturnsAt) { point.ReturnsAt = 0; Show(hero, point); }
        }
    }

    /// <summary>
    /// Moving interrupts gathering, and so does damage. Objects that take longer are used during boss fights, so damage doesn't interrupt them.
    /// </summary>
    bool IsInterrupted(Hero hero, GatherAction work) =>
        Place.Of(hero).DistanceTo(work.From) > MaxMoveWhileGathering || !longActions.ContainsKey(work.Point.Npc)
            && World.Get<HeroHealth>().GetHealth(hero) < work.Health;

    /// <summary>Ends the hero's gathering because he does another action.</summary>
    internal void Interrupt(Hero hero) { if (busy.TryGetValue(hero.ID, out var work)) End(hero, work.Point, 0, done: false); }

    void End(Hero hero, GatherPoint point, double now, bool done)
    {
        busy.Remove(hero.ID);
        foreach (var one in World.HeroesOn(Place.Of(hero)))
            one.Send(new H0813_tagPrepareEnd { PlayerID = hero.ID, Type = done ? Finished : Interrupted });
        if (done) OnGathered(hero, point, now);
    }

    void OnGathered(Hero hero, GatherPoint point, double now)
    {
        GiveItem(hero, point);
        // The pot of the guild feast never disappears.
        if (point.Npc != GuildFeast.PotNpc)
        {
            point.ReturnsAt = now + (itemByNpc.ContainsKey(point.Npc) ? RegrowSeconds : RespawnSeconds);
            hero.Send(new H0407_tagNPCDisappear { NPCID = [point.Id] });
        }
        World.Get<Quests>().CountTarget(hero, "gather", point.Npc);
        World.ReportActivity(hero, HeroActivity.Gathered, what: point.Npc);
    }
}
