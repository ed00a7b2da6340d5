namespace PracticeWorld.Features;

/// <summary>
/// Simulated players who fight: guild members in the fairy league, and duellists. Their decisions follow the table of duellists. The battle that
/// they belong to counts the results.
/// </summary>
sealed partial class SimulatedFighters : Feature
{
    internal const ushort RunMillisecondsPerCell = 100;
    /// <summary>Server cells per unit of the duellists' table.</summary>
    internal const float CellsPerUnit = 2;
    const double SecondsPerDecision = 0.25;

    readonly List<SimulatedFighter> fighters = [];
    static uint lastObjectId = ObjectIds.Fighters.First;

    internal static uint NextId => ++lastObjectId;

    HeroHealth HeroHealth => World.Get<HeroHealth>();
    Statuses Statuses => World.Get<Statuses>();
    FightingStyles FightingStyles => World.Get<FightingStyles>();

    internal SimulatedFighter? Find(uint id) => fighters.Find(one => one.ID == id);
    internal IEnumerable<SimulatedFighter> GetFightersIn(int instanceId) => fighters.Where(one => one.Position.InstanceId == instanceId);

    /// <summary>Adds a fighter with full health.</summary>
    internal void AddFighter(SimulatedFighter fighter, Place at, FighterStrength strength)
    {
        fighter.MaxHealth = fighter.Health = (uint)Math.Max(1, strength.Health * fighter.Style.Health);
        (fighter.AttackDamage, fighter.Position, fighter.Goal, fighter.PreparedSkill, fighter.RollEndsAt) = (strength.Damage, at, at, null, 0);
        if (!fighters.Contains(fighter)) fighters.Add(fighter);
        foreach (var hero in World.HeroesOn(at)) Show(hero, fighter);
    }

    /// <summary>Respawns a dead fighter.</summary>
    internal void Respawn(SimulatedFighter fighter, Place at)
    {
        (fighter.Health, fighter.Position, fighter.Goal, fighter.PreparedSkill, fighter.RollEndsAt) = (fighter.MaxHealth, at, at, null, 0);
        fighter.Cooldowns.Clear();
        SendToNearby(fighter, new H0419_tagPlayerReborn { PlayerID = fighter.ID, PosX = at.CellX, PosY = at.CellY });
        SendHealth(fighter);
    }

    internal void Remove(SimulatedFighter fighter)
    {
        if (!fighters.Remove(fighter)) return;
        Statuses.RemoveAllOf(fighter.ID);
        SendToNearby(fighter, fighter.NpcId > 0 ? new H0407_tagNPCDisappear { NPCID = [fighter.ID] }
            : new H0405_tagPlayerDisappear { Players = [fighter.ID] });
    }

    internal void Clear(int instanceId) { foreach (var fighter in GetFightersIn(instanceId).ToArray()) Remove(fighter); }

    public override void OnMapEntered(Hero hero)
    {
        if (hero.InstanceId == 0) return;
        foreach (var fighter in GetFightersIn(hero.InstanceId).Where(fighter => fighter.Position.Map == hero.MapID))
        {
            Show(hero, fighter);
            Statuses.Show(hero, fighter.ID);
        }
    }

    static void Show(Hero hero, SimulatedFighter fighter)
    {
        if (fighter.NpcId > 0)
        {
            hero.Send(new H0406_tagNPCAppear { ObjID = fighter.ID, NPCID = (uint)fighter.NpcId, NPCHP = fighter.Health, MaxHP = fighter.MaxHealth,
                CurLV = fighter.Level, PosX = fighter.Position.CellX, PosY = fighter.Position.CellY, Speed = RunMillisecondsPerCell });
            return;
        }
        var record = NearbyPlayers.CreatePlayerRecord(fighter.ID, fighter.Name, fighter.Job, fighter.Level, 0, RunMillisecondsPerCell,
            fighter.Position, fighter.Equipment);
        (record.HP, record.MaxHP, record.IsAlive, record.Faction) = (fighter.Health, fighter.MaxHealth, (byte)(fighter.Alive ? 1 : 0), fighter.Side);
        (record.FamilyID, record.FamilyName) = (fighter.GuildId, fighter.GuildName);
        hero.Send(record);
    }

    void SendToNearby(SimulatedFighter fighter, GameNetPackBasic record) { foreach (var hero in World.HeroesOn(fighter.Position)) hero.Send(record); }

    void SendHealth(SimulatedFighter fighter) =>
        SendToNearby(fighter, new H0418_tagObjInfoRefresh { ObjID = fighter.ID, ObjType = (byte)fighter.Type, RefreshType = (byte)PlayerDataType.HP,
            Value = fighter.Health });

    void MoveTo(SimulatedFighter fighter, Place goal, ushort millisecondsPerCell = RunMillisecondsPerCell)
    {
        if (goal.Map != fighter.Position.Map) return;
        goal = fighter.Field.LimitToField(goal);
        if (fighter.IsSlowed && millisecondsPerCell == RunMillisecondsPerCell) millisecondsPerCell *= 2;
        (fighter.Goal, fighter.MillisecondsPerCell) = (goal, millisecondsPerCell);
        SendToNearby(fighter, new H0501_tagObjMove
        {
            ObjID = fighter.ID, ObjType = (byte)fighter.Type, Speed = millisecondsPerCell, StartPosX = fighter.Position.CellX,
            StartPosY = fighter.Position.CellY, DestPosX = goal.CellX, DestPosY = goal.CellY,
        });
    }

    void Stop(SimulatedFighter fighter) { if (fighter.Goal != fighter.Position) MoveTo(fighter, fighter.Position); }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var fighter in fighters.ToArray())
        {
            if (!fighter.Alive || !fighters.Contains(fighter)) continue;
            fighter.Position = fighter.Position.MoveTowards(fighter.Goal, 1000f / fighter.MillisecondsPerCell * (float)seconds);
            if (fighter.PreparedSkill is { } prepared) { if (now >= prepared.HitsAt) ExecuteSkill(fighter, prepared.Skill, prepared.At, now); }
            else if (now >= fighter.RollEndsAt && now >= fighter.NextDecisionAt)
            {
                fighter.NextDecisionAt = now + SecondsPerDecision;
                UpdateFighter(fighter, now);
            }
        }
    }
}
