namespace PracticeWorld.Features;

/// <summary>
/// All monsters and bosses. In the open world they walk around their home, fight back when attacked, return home if they are led too far away,
/// and respawn after some time. Others are created for one fight in a dungeon.
/// </summary>
sealed partial class Monsters : Feature
{
    const uint FirstObjectId = 3_000_000;
    const double RespawnSeconds = 20, GroupRespawnSeconds = 4;
    /// <summary>Value of IsBoss for bosses.</summary>
    const int BossValue = 2;

    /// <summary>Monsters of the open world and their number. They live where the table MonsterRefreshPoint leads the players.</summary>
    static readonly (int Kind, int Count)[] residents =
    [
        // Clear Bell Village
        (10101, 5), (10102, 1), (10111, 5), (13001, 5), (13002, 5), (13003, 1),
        // Bamboo Pass
        (12101, 1), (13011, 5), (13012, 5), (13013, 5), (13014, 5), (13015, 5), (13016, 1), (13017, 1),
        // Lantern Marsh
        (10301, 5), (10302, 5), (10303, 5), (10304, 1), (13024, 5), (13025, 5), (13026, 5), (13027, 1), (13029, 1), (14001, 1),
        // Red Terraces
        (10401, 5), (10402, 1), (10403, 5), (10404, 1), (12102, 5), (13031, 5), (13032, 5), (13033, 1), (13034, 1), (14002, 1), (14003, 1),
        (10405, 5), (10406, 5),
        // Salt Road
        (14004, 1), (13041, 5), (13042, 5), (13043, 5), (13044, 5), (13045, 5), (13046, 2), (13047, 1), (13048, 1),
        // White Ear
        (14005, 1), (14006, 1), (14007, 1), (14008, 1), (10601, 5), (10602, 5), (10603, 1), (10604, 1), (10605, 5), (10606, 5), (10607, 5),
        (10608, 5), (10609, 5),
    ];

    /// <summary>NPC id, centre of the area and number of all monsters of the open world.</summary>
    static readonly (int Kind, Place Middle, int Count)[] spawnAreas =
    [
        .. from one in residents let home = ServerTables<MonsterRefreshPointConfig>.Get(one.Kind)!
           select (one.Kind, new Place((ushort)home.MapId, home.Position.X, home.Position.Y), one.Count),
        // A few frogs beside the way to the others.
        (10301, new(MapIds.LanternMarsh, 178, 102), 2),
    ];

    const int MinGroupSize = 3;

    /// <summary>True for common monsters. Stronger ones live alone.</summary>
    internal static bool LivesInGroup(int kind) => spawnAreas.Any(area => area.Kind == kind && area.Count >= MinGroupSize);

    /// <summary>
    /// Monsters that a task can ask the hero to kill: they live in groups and have about his level. Those on his map are preferred. If his level
    /// is higher than all of them, the strongest are chosen.
    /// </summary>
    internal static int[] GetTaskTargets(Hero hero)
    {
        const int older = 12, younger = 4, strongest = 3;
        static int GetLevel((int Kind, Place, int) haunt) => ServerTables<NPCConfig>.Get(haunt.Kind)?.NPCLV ?? 0;
        (int Kind, Place Middle, int Count)[] packs =
            [.. spawnAreas.Where(haunt => haunt.Count >= MinGroupSize && MapTransfers.IsOpenFor(hero, haunt.Middle.Map))],
            equals = [.. packs.Where(pack => GetLevel(pack) >= hero.Level - older && GetLevel(pack) <= hero.Level + younger)];
        if (Array.FindAll(equals, pack => pack.Middle.Map == hero.MapID) is { Length: > 0 } near) equals = near;
        if (equals.Length == 0) equals = [.. packs.OrderByDescending(GetLevel).Take(strongest)];
        return [.. equals.Select(static pack => pack.Kind).Distinct()];
    }

    internal sealed class Monster
    {
        internal uint ID;
        internal required NPCConfig Config;
        internal required Place Home;
        internal Place Position, Goal;
        internal uint Health;
        internal Hero? Target;
        /// <summary>The skill that it prepares, the end of its recovery time, and when each skill's cooldown is over.</summary>
        internal PreparedSkill? PreparedSkill;
        internal double RecoversAt;
        internal readonly Dictionary<int, double> Cooldowns = [];
        /// <summary>The monster that summoned it, or null.</summary>
        internal Monster? CalledBy;
        /// <summary>True if it doesn't respawn.</summary>
        internal bool Once;
        /// <summary>True if the hero's client simulates it. The server only keeps its health.</summary>
        internal bool IsClientControlled;
        /// <summary>The group fight that it belongs to, or null.</summary>
        internal IBossFight? BossFight;
        /// <summary>When it next moves, when it next attacks, and when it respawns.</summary>
        internal double NextMoveAt, NextAttackAt, RespawnsAt;

        internal bool Alive => Health > 0;
        internal bool IsBoss => Config.IsBoss == BossValue;
        /// <summary>Speed in cells per second. <see cref="ServerSpeed"/> is the client's unit, milliseconds per cell.</summary>
        internal float Pace => 1000f / ServerSpeed;
        internal ushort ServerSpeed => (ushort)((Target is null ? Config.OrgSpeed : Config.OrgSpeed / 3) * (IsSlowed ? 2 : 1));
        internal bool IsSlowed;
        /// <summary>When the current fight began.</summary>
        internal double FightStartedAt;
    }

    readonly List<Monster> all = [];
    uint lastId = FirstObjectId;

    public override void OnMapEntered(Hero hero)
    {
        CreateWorldMonsters();
        foreach (var beast in all) if (beast.Alive && beast.Home.Map == hero.MapID && beast.Home.InstanceId == hero.InstanceId) Show(hero, beast);
    }

    public override void OnDisconnected(Hero hero) { foreach (var beast in all) if (beast.Target == hero) beast.Target = null; }

    /// <summary>Creates the monsters of the open world when the first hero enters a map.</summary>
    void CreateWorldMonsters()
    {
        if (all.Count > 0) return;
        foreach (var (kind, middle, count) in spawnAreas)
            if (ServerTables<NPCConfig>.Get(kind) is { } row)
                for (int i = 0; i < count; i++) all.Add(CreateResident(row, middle));
    }

    Monster CreateResident(NPCConfig row, Place home)
    {
        var beast = ResetMonster(new() { Config = row, Home = home });
        if (World.Get<WorldBosses>().GetSecondsUntilRespawn(row.NPCID) is > 0 and var left)
            (beast.Health, beast.RespawnsAt) = (0, Clocks.ExactReal + left);
        return beast;
    }

    /// <summary>Adds a boss to a room that heroes enter later, so nobody has to be informed.</summary>
    internal void SpawnBoss(int kind, Place home)
    {
        CreateWorldMonsters();
        if (ServerTables<NPCConfig>.Get(kind) is { } row) all.Add(CreateResident(row, home));
    }

    Monster ResetMonster(Monster beast)
    {
        (beast.ID, beast.Health, beast.Target) = (++lastId, (uint)beast.Config.DHP, null);
        (beast.PreparedSkill, beast.RecoversAt, beast.IsSlowed) = (null, 0, false);
        beast.Cooldowns.Clear();
        beast.Position = beast.Goal = beast.Home.RandomNear(beast.Config.MoveArea);
        return beast;
    }

    static void Show(Hero hero, Monster beast)
    {
        hero.Send(new H0406_tagNPCAppear
        {
            ObjID = beast.ID, NPCID = (uint)beast.Config.NPCID, NPCHP = beast.Health, MaxHP = (uint)beast.Config.DHP,
            CurLV = (ushort)beast.Config.NPCLV, PosX = beast.Position.CellX, PosY = beast.Position.CellY, Speed = beast.ServerSpeed,
        });
        if (beast.Position != beast.Goal) hero.Send(CreateMoveRecord(beast));
    }

    static H0501_tagObjMove CreateMoveRecord(Monster beast) => new()
    {
        ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC, Speed = beast.ServerSpeed, StartPosX = beast.Position.CellX,
        StartPosY = beast.Position.CellY, DestPosX = beast.Goal.CellX, DestPosY = beast.Goal.CellY,
    };

    /// <summary>Kills all monsters near the hero (developer command).</summary>
    internal void KillAround(Hero hero)
    {
        const float sight = 40;
        foreach (var beast in all.Where(beast => beast.Alive && !beast.IsClientControlled && beast.Position.Map == hero.MapID
            && beast.Position.InstanceId == hero.InstanceId && beast.Position.DistanceTo(Place.Of(hero)) < sight).ToArray())
        {
            beast.Health = 0;
            OnKilled(beast, hero, 0);
        }
    }

    /// <summary>Adds a monster that doesn't respawn. With a goal it goes there first.</summary>
    internal void Spawn(int kind, Place at, Place? goal = null) { if (ServerTables<NPCConfig>.Get(kind) is { } row) Spawn(row, at, goal); }

    /// <summary>Adds a monster that doesn't respawn, and returns its object id.</summary>
    internal uint Spawn(NPCConfig row, Place at, Place? goal = null) => SpawnFor(row, at, null, goal).ID;

    /// <summary>Adds a monster that doesn't respawn. It can belong to a group fight.</summary>
    internal Monster SpawnFor(NPCConfig row, Place at, IBossFight? keeper, Place? goal = null)
    {
        CreateWorldMonsters();
        var beast = ResetMonster(new() { Config = row, Home = goal ?? at, Once = true, BossFight = keeper });
        (beast.Position, beast.Goal) = (at, goal ?? at);
        all.Add(beast);
        foreach (var hero in World.HeroesOn(at)) Show(hero, beast);
        return beast;
    }

    /// <summary>True if it has full health and no target.</summary>
    internal bool IsUnhurt(uint id) => all.Find(one => one.ID == id) is { Target: null } beast && beast.Health == beast.Config.DHP;

    internal Place? GetPosition(uint id) => all.Find(one => one.ID == id)?.Position;

    internal void RemoveMonster(uint id)
    {
        if (all.Find(one => one.ID == id) is not { } beast) return;
        all.Remove(beast);
        SendToNearby(beast, new H0407_tagNPCDisappear { NPCID = [id] });
    }

    /// <summary>Adds a monster that the hero's client simulates. The server only keeps its health.</summary>
    internal void AddClientMonster(Hero hero, NPCConfig row, uint? health, IBossFight? keeper = null)
    {
        CreateWorldMonsters();
        var beast = ResetMonster(new() { Config = row, Home = Place.Of(hero), Once = true, IsClientControlled = true, BossFight = keeper });
        (beast.Position, beast.Goal, beast.Health) = (beast.Home, beast.Home, health ?? beast.Health);
        all.Add(beast);
        Show(hero, beast);
    }

    internal IEnumerable<(int Kind, uint Health)> GetLivingIn(int hall) =>
        all.Where(beast => beast.Home.InstanceId == hall && beast.Alive).Select(static beast => (beast.Config.NPCID, beast.Health));

    /// <summary>Number of monsters near this place that don't fight a hero.</summary>
    internal int Idle(Place at, float within) =>
        all.Count(beast => beast is { Alive: true, Target: null } && beast.Home.InstanceId == at.InstanceId
            && beast.Position.DistanceTo(at) <= within);
    /// <summary>Sends monsters that have reached a corner of their lane to the next one, unless they fight a hero.</summary>
    internal void SendToNextCorner(Place corner, Place next, float within)
    {
        foreach (var beast in all)
        {
            if (beast is not { Alive: true, Target: null } || beast.Home != corner || beast.Position.DistanceTo(corner) > within) continue;
            beast.Home = next;
            MoveTo(beast, next);
        }
    }

    /// <summary>Removes monsters that have reached the end of their lane.</summary>
    internal void RemoveEscaped(Place door, float within)
    {
        foreach (var beast in all.Where(beast => beast.Alive && beast.Target is null && beast.Home == door
            && beast.Position.DistanceTo(door) <= within).ToArray())
        {
            all.Remove(beast);
            SendToNearby(beast, new H0407_tagNPCDisappear { NPCID = [beast.ID] });
        }
    }

    internal int Left(int hall) => all.Count(beast => beast.Home.InstanceId == hall && beast.Alive);
    internal void Clear(int hall) => all.RemoveAll(beast => beast.Home.InstanceId == hall);

    internal IEnumerable<(int Kind, Place At)> GetDead() =>
        all.Where(static beast => !beast.Alive).Select(static beast => (beast.Config.NPCID, beast.Home));

    /// <summary>Lets all monsters near the hero attack him.</summary>
    internal void AttackNearby(Hero hero, float within)
    {
        foreach (var beast in all)
            if (beast.Alive && beast.Target is null && beast.Home.InstanceId == hero.InstanceId
                && beast.Position.DistanceTo(Place.Of(hero)) <= within) StartFight(beast, hero, Clocks.ExactReal);
    }

    void SendToNearby(Monster beast, GameNetPackBasic record) { foreach (var hero in World.HeroesOn(beast.Home)) hero.Send(record); }

    internal void MoveTo(Monster beast, Place goal)
    {
        beast.Goal = goal;
        SendToNearby(beast, CreateMoveRecord(beast));
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        UpdateChannelledSkills(now);
        all.RemoveAll(static beast => beast is { Alive: false, Once: true });
        foreach (var beast in all.ToArray())
        {
            if (beast.Alive) UpdateMonster(beast, (float)seconds, now);
            else if (now >= beast.RespawnsAt)
            {
                foreach (var hero in World.HeroesOn(ResetMonster(beast).Home)) Show(hero, beast);
                World.Get<WorldBosses>().OnRespawned(beast.Config.NPCID);
            }
        }
    }

    void UpdateMonster(Monster beast, float seconds, double now)
    {
        if (beast.IsClientControlled || IsBlocked(beast, now)) return;
        beast.Position = beast.Position.MoveTowards(beast.Goal, beast.Pace * seconds);
        if (beast.Target is { } foe) { Fight(beast, foe, now); return; }
        if (beast.IsBoss)
            foreach (var hero in World.HeroesOn(beast.Home))
                if (!all.Exists(other => other.Target == hero))
                    World.Get<WorldBosses>().ShowEntrance(hero, beast.Config.NPCID, Place.Of(hero).DistanceTo(beast.Position));
        if (now >= beast.NextMoveAt)
        {
            beast.NextMoveAt = now + Chance.Float(3, 9);
            if (World.HeroesOn(beast.Home).Any()) MoveTo(beast, beast.Home.RandomNear(beast.Config.MoveArea));
        }
    }
}
