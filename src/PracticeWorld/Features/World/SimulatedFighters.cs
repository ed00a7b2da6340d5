namespace PracticeWorld.Features;

/// <summary>
/// Simulated players who fight: guild members in the fairy league, and duellists. Their decisions follow the table of duellists. The battle that
/// they belong to counts the results.
/// </summary>
sealed partial class SimulatedFighters : Feature
{
    internal const ushort Run = 100;
    const uint FirstId = 3_990_000;
    /// <summary>Server cells per unit of the duellists' table.</summary>
    internal const float Stride = 2;
    const double LooksEvery = 0.25;

    readonly List<SimulatedFighter> all = [];
    static uint last = FirstId;

    internal static uint NextId => ++last;

    HeroHealth Life => World.Get<HeroHealth>();
    Statuses Statuses => World.Get<Statuses>();

    internal SimulatedFighter? Find(uint id) => all.Find(one => one.ID == id);
    internal IEnumerable<SimulatedFighter> In(int hall) => all.Where(one => one.At.InstanceId == hall);

    /// <summary>Adds a fighter with full health.</summary>
    internal void Put(SimulatedFighter one, Place at, FighterStrength strength)
    {
        one.Most = one.Health = (uint)Math.Max(1, strength.Health * one.Manner.Health);
        (one.Blow, one.At, one.Goal, one.Coming, one.Rolls) = (strength.Blow, at, at, null, 0);
        if (!all.Contains(one)) all.Add(one);
        foreach (var hero in World.HeroesOn(at)) Show(hero, one);
    }

    /// <summary>Respawns a dead fighter.</summary>
    internal void Rise(SimulatedFighter one, Place at)
    {
        (one.Health, one.At, one.Goal, one.Coming, one.Rolls) = (one.Most, at, at, null, 0);
        one.Rests.Clear();
        Tell(one, new H0419_tagPlayerReborn { PlayerID = one.ID, PosX = at.CellX, PosY = at.CellY });
        TellHealth(one);
    }

    internal void Remove(SimulatedFighter one)
    {
        if (!all.Remove(one)) return;
        Statuses.Forget(one.ID);
        Tell(one, one.Kind > 0 ? new H0407_tagNPCDisappear { NPCID = [one.ID] } : new H0405_tagPlayerDisappear { Players = [one.ID] });
    }

    internal void Clear(int hall) { foreach (var one in In(hall).ToArray()) Remove(one); }

    public override void OnMapEntered(Hero hero) { foreach (var one in In(hero.InstanceId)) if (hero.InstanceId != 0 && one.At.Map == hero.MapID) Show(hero, one); }

    static void Show(Hero hero, SimulatedFighter one)
    {
        if (one.Kind > 0)
        {
            hero.Send(new H0406_tagNPCAppear { ObjID = one.ID, NPCID = (uint)one.Kind, NPCHP = one.Health, MaxHP = one.Most, CurLV = one.Level, PosX = one.At.CellX, PosY = one.At.CellY, Speed = Run });
            return;
        }
        var seen = NearbyPlayers.Appears(one.ID, one.Name, one.Job, one.Level, 0, Run, one.At, one.Worn);
        (seen.HP, seen.MaxHP, seen.IsAlive, seen.Faction) = (one.Health, one.Most, (byte)(one.Alive ? 1 : 0), one.Side);
        (seen.FamilyID, seen.FamilyName) = (one.House, one.HouseName);
        hero.Send(seen);
    }

    void Tell(SimulatedFighter one, GameNetPackBasic record) { foreach (var hero in World.HeroesOn(one.At)) hero.Send(record); }

    void TellHealth(SimulatedFighter one) => Tell(one, new H0418_tagObjInfoRefresh { ObjID = one.ID, ObjType = (byte)one.Type, RefreshType = (byte)PlayerDataType.HP, Value = one.Health });

    void Go(SimulatedFighter one, Place goal, ushort pace = Run)
    {
        if (goal.Map != one.At.Map) return;
        goal = one.Field.Within(goal);
        (one.Goal, one.Pace) = (goal, pace);
        Tell(one, new H0501_tagObjMove
        {
            ObjID = one.ID, ObjType = (byte)one.Type, Speed = pace, StartPosX = one.At.CellX, StartPosY = one.At.CellY, DestPosX = goal.CellX, DestPosY = goal.CellY,
        });
    }

    void Stop(SimulatedFighter one) { if (one.Goal != one.At) Go(one, one.At); }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var one in all.ToArray())
        {
            if (!one.Alive || !all.Contains(one)) continue;
            one.At = one.At.MoveTowards(one.Goal, 1000f / one.Pace * (float)seconds);
            if (one.Coming is { } move) { if (now >= move.Lands) Land(one, move.Skill, move.At, now); }
            else if (now >= one.Rolls && now >= one.Looks)
            {
                one.Looks = now + LooksEvery;
                Live(one, now);
            }
        }
    }
}
