namespace PracticeWorld.Features;

/// <summary>
/// Simulated players who fight: guild members in the fairy league, and duellists. Their decisions follow the table of duellists. The battle that
/// they belong to counts the results.
/// </summary>
sealed partial class SimulatedFighters : Feature
{
    internal const ushort Run = 100;
    const uint FirstObjectId = 3_990_000;
    /// <summary>Server cells per unit of the duellists' table.</summary>
    internal const float CellsPerUnit = 2;
    const double SecondsPerDecision = 0.25;

    readonly List<SimulatedFighter> all = [];
    static uint last = FirstObjectId;

    internal static uint NextId => ++last;

    HeroHealth HeroHealth => World.Get<HeroHealth>();
    Statuses Statuses => World.Get<Statuses>();

    internal SimulatedFighter? Find(uint id) => all.Find(one => one.ID == id);
    internal IEnumerable<SimulatedFighter> In(int hall) => all.Where(one => one.Position.InstanceId == hall);

    /// <summary>Adds a fighter with full health.</summary>
    internal void AddFighter(SimulatedFighter one, Place at, FighterStrength strength)
    {
        one.MaxHealth = one.Health = (uint)Math.Max(1, strength.Health * one.Style.Health);
        (one.AttackDamage, one.Position, one.Goal, one.PreparedSkill, one.RollsUntil) = (strength.Damage, at, at, null, 0);
        if (!all.Contains(one)) all.Add(one);
        foreach (var hero in World.HeroesOn(at)) Show(hero, one);
    }

    /// <summary>Respawns a dead fighter.</summary>
    internal void Respawn(SimulatedFighter one, Place at)
    {
        (one.Health, one.Position, one.Goal, one.PreparedSkill, one.RollsUntil) = (one.MaxHealth, at, at, null, 0);
        one.Cooldowns.Clear();
        Tell(one, new H0419_tagPlayerReborn { PlayerID = one.ID, PosX = at.CellX, PosY = at.CellY });
        SendHealth(one);
    }

    internal void Remove(SimulatedFighter one)
    {
        if (!all.Remove(one)) return;
        Statuses.RemoveAllOf(one.ID);
        Tell(one, one.NpcId > 0 ? new H0407_tagNPCDisappear { NPCID = [one.ID] } : new H0405_tagPlayerDisappear { Players = [one.ID] });
    }

    internal void Clear(int hall) { foreach (var one in In(hall).ToArray()) Remove(one); }

    public override void OnMapEntered(Hero hero) { foreach (var one in In(hero.InstanceId)) if (hero.InstanceId != 0 && one.Position.Map == hero.MapID) Show(hero, one); }

    static void Show(Hero hero, SimulatedFighter one)
    {
        if (one.NpcId > 0)
        {
            hero.Send(new H0406_tagNPCAppear { ObjID = one.ID, NPCID = (uint)one.NpcId, NPCHP = one.Health, MaxHP = one.MaxHealth, CurLV = one.Level, PosX = one.Position.CellX, PosY = one.Position.CellY, Speed = Run });
            return;
        }
        var seen = NearbyPlayers.CreatePlayerRecord(one.ID, one.Name, one.Job, one.Level, 0, Run, one.Position, one.Equipment);
        (seen.HP, seen.MaxHP, seen.IsAlive, seen.Faction) = (one.Health, one.MaxHealth, (byte)(one.Alive ? 1 : 0), one.Side);
        (seen.FamilyID, seen.FamilyName) = (one.GuildId, one.GuildName);
        hero.Send(seen);
    }

    void Tell(SimulatedFighter one, GameNetPackBasic record) { foreach (var hero in World.HeroesOn(one.Position)) hero.Send(record); }

    void SendHealth(SimulatedFighter one) => Tell(one, new H0418_tagObjInfoRefresh { ObjID = one.ID, ObjType = (byte)one.Type, RefreshType = (byte)PlayerDataType.HP, Value = one.Health });

    void MoveTo(SimulatedFighter one, Place goal, ushort pace = Run)
    {
        if (goal.Map != one.Position.Map) return;
        goal = one.Field.LimitToField(goal);
        (one.Goal, one.MoveSpeed) = (goal, pace);
        Tell(one, new H0501_tagObjMove
        {
            ObjID = one.ID, ObjType = (byte)one.Type, Speed = pace, StartPosX = one.Position.CellX, StartPosY = one.Position.CellY, DestPosX = goal.CellX, DestPosY = goal.CellY,
        });
    }

    void Stop(SimulatedFighter one) { if (one.Goal != one.Position) MoveTo(one, one.Position); }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var one in all.ToArray())
        {
            if (!one.Alive || !all.Contains(one)) continue;
            one.Position = one.Position.MoveTowards(one.Goal, 1000f / one.MoveSpeed * (float)seconds);
            if (one.PreparedSkill is { } move) { if (now >= move.Lands) ExecuteSkill(one, move.Skill, move.At, now); }
            else if (now >= one.RollsUntil && now >= one.NextDecisionAt)
            {
                one.NextDecisionAt = now + SecondsPerDecision;
                UpdateFighter(one, now);
            }
        }
    }
}
