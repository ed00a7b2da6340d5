using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>
/// Objects that heroes gather or use. Most are visible only to heroes whose quest needs them. Gathering takes two seconds, during which the hero
/// must not walk or fight. Later the object appears again.
/// </summary>
sealed partial class Gatherings : Feature
{
    const uint FirstId = 2_500_000;
    const byte Collecting = 8, Finished = 0, Broken = 8;
    const double Takes = 2, Returns = 10;
    const float Reach = 8, Stirs = 2.5f;

    sealed record GatherPoint(uint Id, int Npc, Place At) { internal double Back; }

    readonly Dictionary<uint, List<GatherPoint>> seen = [];
    readonly Dictionary<uint, GatherAction> busy = [];

    /// <summary>A gathering in progress, with the hero's position and health at its start.</summary>
    sealed record GatherAction(GatherPoint Point, double Ends, Place From, uint Health);
    uint lastId = FirstId;

    public override void OnMapEntered(Hero hero)
    {
        seen.Remove(hero.ID);
        UpdateFor(hero);
    }

    public override void OnDisconnected(Hero hero) { seen.Remove(hero.ID); busy.Remove(hero.ID); }

    /// <summary>Shows and removes objects after the hero's quests or the offers of features have changed.</summary>
    internal void UpdateFor(Hero hero)
    {
        if (!hero.IsInWorld) return;
        var there = seen.TryGetValue(hero.ID, out var known) ? known : seen[hero.ID] = [];
        var wanted = Quests.Of(hero).Running.Keys.Select(quest =>
            QuestCatalog.Quests[quest][Math.Min(Quests.Of(hero).Running[quest].Step, QuestCatalog.Quests[quest].Length - 1)])
            .Where(step => step.Kind == "gather" && step.Map == hero.MapID)
            .SelectMany(static step => step.Places.Select(place => (step.Who[0], place)))
            .Concat(World.GetAll<Feature>().SelectMany(feature => feature.GetGatherables(hero))).ToArray();
        var gone = there.Where(point => !wanted.Contains((point.Npc, point.At))).ToArray();
        if (gone.Where(static point => point.Back == 0).Select(static point => point.Id).ToArray() is { Length: > 0 } shown)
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
        if (!seen.TryGetValue(hero.ID, out var there) || there.Find(one => one.Id == talk.NPCID) is not { Back: 0 } point
            || Place.Of(hero).DistanceTo(point.At) > Reach || busy.ContainsKey(hero.ID)
            || !World.Get<CrossServerBosses>().MayOpen(hero, point.Npc)) return;
        double takes = slow.GetValueOrDefault(point.Npc, Takes);
        busy[hero.ID] = new(point, Clocks.ExactReal + takes, Place.Of(hero), World.Get<HeroHealth>().HealthOf(hero));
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
            if (busy.TryGetValue(hero.ID, out var work) && (now >= work.Ends || IsDisturbed(hero, work)))
                End(hero, work.Point, now, done: now >= work.Ends);
            foreach (var point in seen.GetValueOrDefault(hero.ID) ?? [])
                if (point.Back > 0 && now >= point.Back) { point.Back = 0; Show(hero, point); }
        }
    }

    /// <summary>
    /// Moving interrupts gathering, and so does damage. Objects that take longer are used during boss fights, so damage doesn't interrupt them.
    /// </summary>
    bool IsDisturbed(Hero hero, GatherAction work) =>
        Place.Of(hero).DistanceTo(work.From) > Stirs || !slow.ContainsKey(work.Point.Npc) && World.Get<HeroHealth>().HealthOf(hero) < work.Health;

    /// <summary>Ends the hero's gathering because he does another action.</summary>
    internal void Interrupt(Hero hero) { if (busy.TryGetValue(hero.ID, out var work)) End(hero, work.Point, 0, done: false); }

    void End(Hero hero, GatherPoint point, double now, bool done)
    {
        busy.Remove(hero.ID);
        foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(new H0813_tagPrepareEnd { PlayerID = hero.ID, Type = done ? Finished : Broken });
        if (done) Gathered(hero, point, now);
    }

    void Gathered(Hero hero, GatherPoint point, double now)
    {
        Give(hero, point);
        // The pot of the guild feast never disappears.
        if (point.Npc != GuildFeast.Pot)
        {
            point.Back = now + (gives.ContainsKey(point.Npc) ? GrowsIn : Returns);
            hero.Send(new H0407_tagNPCDisappear { NPCID = [point.Id] });
        }
        World.Get<Quests>().Counted(hero, "gather", point.Npc);
        World.ReportActivity(hero, HeroActivity.Gathered, what: point.Npc);
    }
}
