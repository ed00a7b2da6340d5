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
    readonly Dictionary<uint, GatherAction> actions = [];

    /// <summary>A gathering in progress, with the hero's position and health at its start.</summary>
    sealed record GatherAction(GatherPoint Point, double EndsAt, Place From, uint Health);
    uint lastId = ObjectIds.Gatherings.First;

    public override void OnMapEntered(Hero hero)
    {
        pointsByHero.Remove(hero.ID);
        UpdateFor(hero);
    }

    public override void OnDisconnected(Hero hero) { pointsByHero.Remove(hero.ID); actions.Remove(hero.ID); }

    /// <summary>Shows and removes objects after the hero's quests or the offers of features have changed.</summary>
    internal void UpdateFor(Hero hero)
    {
        if (!hero.IsInWorld) return;
        var points = pointsByHero.TryGetValue(hero.ID, out var knownPoints) ? knownPoints : pointsByHero[hero.ID] = [];
        var visible = Quests.GetQuests(hero).Running.Keys.Select(quest =>
            QuestCatalog.Quests[quest][Math.Min(Quests.GetQuests(hero).Running[quest].Step, QuestCatalog.Quests[quest].Length - 1)])
            .Where(step => step.Kind == "gather" && step.Map == hero.MapID)
            .SelectMany(step => Quests.GetGatherPlaces(hero, step).Select(place => (step.Npcs[0], place)))
            .Concat(World.GetAll<Feature>().SelectMany(feature => feature.GetGatherables(hero))).ToArray();
        var removed = points.Where(point => !visible.Contains((point.Npc, point.At))).ToArray();
        if (removed.Where(static point => point.ReturnsAt == 0).Select(static point => point.Id).ToArray() is { Length: > 0 } shown)
            hero.Send(new H0407_tagNPCDisappear { NPCID = shown });
        points.RemoveAll(removed.Contains);
        foreach (var (npc, at) in visible)
            if (!points.Exists(point => point.Npc == npc && point.At == at)) { points.Add(new(++lastId, npc, at)); Show(hero, points[^1]); }
    }

    static void Show(Hero hero, GatherPoint point) => hero.Send(new H0406_tagNPCAppear
    {
        ObjID = point.Id, NPCID = (uint)point.Npc, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = point.At.CellX, PosY = point.At.CellY, Speed = 500,
    });

    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (!pointsByHero.TryGetValue(hero.ID, out var points) || points.Find(one => one.Id == talk.NPCID) is not { ReturnsAt: 0 } point) return;
        World.Get<HeroMovement>().CorrectPosition(hero, talk.PosX, talk.PosY);
        if (Place.Of(hero).DistanceTo(point.At) > Reach || actions.ContainsKey(hero.ID)
            || !World.Get<CrossServerBosses>().CanOpen(hero, point.Npc)) return;
        double gatherSeconds = longActions.GetValueOrDefault(point.Npc, GatherSeconds);
        actions[hero.ID] = new(point, Clocks.ExactReal + gatherSeconds, Place.Of(hero), World.Get<HeroHealth>().GetHealth(hero));
        var record = new H0812_tagBeginPrepare
        {
            PlayerID = hero.ID, PrepareState = Collecting, MaxTime = (uint)(gatherSeconds * 1000), PrepareID = (uint)point.Npc,
        };
        foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(record);
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var hero in World.Heroes.ToArray())
        {
            if (actions.TryGetValue(hero.ID, out var action) && (now >= action.EndsAt || IsInterrupted(hero, action)))
                End(hero, action.Point, now, done: now >= action.EndsAt);
            foreach (var point in pointsByHero.GetValueOrDefault(hero.ID) ?? [])
                if (point.ReturnsAt > 0 && now >= point.ReturnsAt) { point.ReturnsAt = 0; Show(hero, point); }
        }
    }

    /// <summary>
    /// Moving interrupts gathering, and so do death and damage. Objects that take longer are used during boss fights, so damage doesn't interrupt
    /// them.
    /// </summary>
    bool IsInterrupted(Hero hero, GatherAction action) =>
        Place.Of(hero).DistanceTo(action.From) > MaxMoveWhileGathering || World.Get<HeroHealth>().IsDead(hero)
            || !longActions.ContainsKey(action.Point.Npc) && World.Get<HeroHealth>().GetHealth(hero) < action.Health;

    /// <summary>Ends the hero's gathering because he does another action.</summary>
    internal void Interrupt(Hero hero) { if (actions.TryGetValue(hero.ID, out var action)) End(hero, action.Point, 0, done: false); }

    void End(Hero hero, GatherPoint point, double now, bool done)
    {
        actions.Remove(hero.ID);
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
            point.ReturnsAt = Quests.TryMarkSearched(hero, point.Npc, point.At) ? double.MaxValue
                : now + (itemByNpc.ContainsKey(point.Npc) ? RegrowSeconds : RespawnSeconds);
            hero.Send(new H0407_tagNPCDisappear { NPCID = [point.Id] });
        }
        World.Get<Quests>().CountTarget(hero, "gather", point.Npc);
        World.ReportActivity(hero, HeroActivity.Gathered, targetId: point.Npc);
    }
}
