namespace PracticeWorld.Features;

/// <summary>
/// All monsters and bosses. In the open world they walk around their home, fight back when attacked, return home if they are led too far away,
/// and respawn after some time. Others are created for one fight in a dungeon.
/// </summary>
sealed partial class Monsters : Feature
{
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
    static readonly (int Kind, Place Centre, int Count)[] spawnAreas =
    [
        .. from one in residents let home = ServerTables<MonsterRefreshPointConfig>.Get(one.Kind)!
           select (one.Kind, new Place((ushort)home.MapId, home.Position.X, home.Position.Y), one.Count),
        // A few frogs beside the way to the others.
        (10301, new(MapIds.LanternMarsh, 178, 102), 2),
    ];

    const int MinGroupSize = 3;

    /// <summary>True for common monsters. Stronger ones live alone.</summary>
    internal static bool LivesInGroup(int kind) => spawnAreas.Any(area => area.Kind == kind && area.Count >= MinGroupSize);

    /// <summary>True for strong monsters of the open world that live alone, and for bosses.</summary>
    internal static bool LivesAlone(int kind) => spawnAreas.Any(area => area.Kind == kind) && !LivesInGroup(kind);

    /// <summary>
    /// Monsters that a task can ask the hero to kill: they live in groups and have about his level. Those on his map are preferred. If his level
    /// is much higher than all of them, the strongest are chosen.
    /// </summary>
    internal static int[] GetTaskTargets(Hero hero)
    {
        const int levelsBelow = 12, levelsAbove = 3, fallbackCount = 3;
        static int GetLevel((int Kind, Place, int) area) => ServerTables<NPCConfig>.Get(area.Kind)?.NPCLV ?? 0;
        (int Kind, Place Centre, int Count)[] groups = [.. spawnAreas.Where(area => area.Count >= MinGroupSize
                && MapTransfers.IsOpenFor(hero, area.Centre.Map) && GetLevel(area) <= hero.Level + levelsAbove)],
            suitable = Array.FindAll(groups, group => GetLevel(group) >= hero.Level - levelsBelow);
        if (Array.FindAll(suitable, group => group.Centre.Map == hero.MapID) is { Length: > 0 } near) suitable = near;
        if (suitable.Length == 0) suitable = [.. groups.OrderByDescending(GetLevel).Take(fallbackCount)];
        return [.. suitable.Select(static group => group.Kind).Distinct()];
    }

    internal sealed class Monster
    {
        internal uint ID;
        internal required NPCConfig Config;
        internal required Place Home;
        internal Place Position, Goal;
        internal uint Health;
        internal Hero? Target;
        /// <summary>All heroes who have damaged it in this fight.</summary>
        internal readonly HashSet<Hero> Attackers = [];
        /// <summary>The skill that the monster prepares, or null.</summary>
        internal PreparedSkill? PreparedSkill;
        /// <summary>The skill that it prepares as soon as it has recovered from the last one, or null.</summary>
        internal SkillConfig? FollowUpSkill;
        /// <summary>When the monster has recovered from its last skill.</summary>
        internal double RecoversAt;
        /// <summary>When each skill's cooldown is over.</summary>
        internal readonly Dictionary<int, double> Cooldowns = [];
        /// <summary>The monster that summoned it, or null.</summary>
        internal Monster? CalledBy;
        /// <summary>True if it doesn't respawn.</summary>
        internal bool IsTemporary;
        /// <summary>True if the hero's client simulates it. The server only keeps its health.</summary>
        internal bool IsClientControlled;
        /// <summary>The group fight that it belongs to, or null.</summary>
        internal IBossFight? BossFight;
        /// <summary>When it next moves, when it next attacks, and when it respawns.</summary>
        internal double NextMoveAt, NextAttackAt, RespawnsAt;
        /// <summary>When a boss that has defeated a hero gets its full health back, or 0.</summary>
        internal double HealsAt;
        /// <summary>True while the hero can still come back and go on with the fight.</summary>
        internal bool HasDefeatedHero => HealsAt > 0;

        internal bool Alive => Health > 0;
        internal bool IsBoss => Config.IsBoss == BossValue;
        internal float CellsPerSecond => 1000f / MillisecondsPerCell;
        /// <summary>The speed as the client counts it: a higher value is slower.</summary>
        internal ushort MillisecondsPerCell =>
            (ushort)((Target is null ? Config.OrgSpeed : Config.OrgSpeed / 3) * (IsSlowed ? SkillStatus.SlowFactor : 1));
        internal bool IsSlowed;
        /// <summary>When the current fight began.</summary>
        internal double FightStartedAt;
    }

    readonly List<Monster> all = [];
    uint lastId = ObjectIds.Monsters.First;

    public override void OnMapEntered(Hero hero)
    {
        CreateWorldMonsters();
        foreach (var monster in all) if (monster.Alive && monster.Home.Map == hero.MapID && monster.Home.InstanceId == hero.InstanceId) Show(hero,
            monster);
    }

    public override void OnDisconnected(Hero hero) { foreach (var monster in all) if (monster.Target == hero) monster.Target = null; }

    /// <summary>Creates the monsters of the open world when the first hero enters a map.</summary>
    void CreateWorldMonsters()
    {
        if (all.Count > 0) return;
        foreach (var (kind, centre, count) in spawnAreas)
            if (ServerTables<NPCConfig>.Get(kind) is { } row)
                for (int i = 0; i < count; i++) all.Add(CreateResident(row, centre));
    }

    Monster CreateResident(NPCConfig row, Place home)
    {
        var monster = ResetMonster(new() { Config = row, Home = home });
        if (World.Get<WorldBosses>().GetSecondsUntilRespawn(row.NPCID) is > 0 and var left)
            (monster.Health, monster.RespawnsAt) = (0, Clocks.ExactReal + left);
        return monster;
    }

    /// <summary>Adds a boss to a room that heroes enter later, so nobody has to be informed.</summary>
    internal void SpawnBoss(int kind, Place home)
    {
        CreateWorldMonsters();
        if (ServerTables<NPCConfig>.Get(kind) is { } row) all.Add(CreateResident(row, home));
    }

    Monster ResetMonster(Monster monster)
    {
        (monster.ID, monster.Health, monster.Target) = (++lastId, (uint)monster.Config.DHP, null);
        (monster.PreparedSkill, monster.RecoversAt, monster.IsSlowed) = (null, 0, false);
        monster.HealsAt = 0;
        monster.Cooldowns.Clear();
        monster.Attackers.Clear();
        monster.Position = monster.Goal = monster.Home.RandomNear(monster.Config.MoveArea);
        return monster;
    }

    void Show(Hero hero, Monster monster)
    {
        hero.Send(new H0406_tagNPCAppear
        {
            ObjID = monster.ID, NPCID = (uint)monster.Config.NPCID, NPCHP = monster.Health, MaxHP = (uint)monster.Config.DHP,
            CurLV = (ushort)monster.Config.NPCLV, PosX = monster.Position.CellX, PosY = monster.Position.CellY, Speed = monster.MillisecondsPerCell,
        });
        if (monster.Position != monster.Goal) hero.Send(CreateMoveRecord(monster));
        Statuses.Show(hero, monster.ID);
    }

    static H0501_tagObjMove CreateMoveRecord(Monster monster) => new()
    {
        ObjID = monster.ID, ObjType = (byte)GameObjType.gotNPC, Speed = monster.MillisecondsPerCell, StartPosX = monster.Position.CellX,
        StartPosY = monster.Position.CellY, DestPosX = monster.Goal.CellX, DestPosY = monster.Goal.CellY,
    };

    /// <summary>Kills all monsters near the hero (developer command).</summary>
    internal void KillAround(Hero hero)
    {
        const float sight = 40;
        foreach (var monster in all.Where(monster => monster.Alive && !monster.IsClientControlled && monster.Position.Map == hero.MapID
            && monster.Position.InstanceId == hero.InstanceId && monster.Position.DistanceTo(Place.Of(hero)) < sight).ToArray())
        {
            monster.Health = 0;
            OnKilled(monster, hero, 0);
        }
    }

    /// <summary>Adds a monster that doesn't respawn. With a goal it goes there first.</summary>
    internal void Spawn(int kind, Place at, Place? goal = null) { if (ServerTables<NPCConfig>.Get(kind) is { } row) Spawn(row, at, goal); }

    /// <summary>Adds a monster that doesn't respawn, and returns its object id.</summary>
    internal uint Spawn(NPCConfig row, Place at, Place? goal = null) => SpawnFor(row, at, null, goal).ID;

    /// <summary>Adds a monster that doesn't respawn. It can belong to a group fight.</summary>
    internal Monster SpawnFor(NPCConfig row, Place at, IBossFight? bossFight, Place? goal = null)
    {
        CreateWorldMonsters();
        var monster = ResetMonster(new() { Config = row, Home = goal ?? at, IsTemporary = true, BossFight = bossFight });
        (monster.Position, monster.Goal) = (at, goal ?? at);
        all.Add(monster);
        foreach (var hero in World.HeroesOn(at)) Show(hero, monster);
        return monster;
    }

    /// <summary>True if it has full health and no target.</summary>
    internal bool IsUnhurt(uint id) => all.Find(one => one.ID == id) is { Target: null } monster && monster.Health == monster.Config.DHP;

    internal Place? GetPosition(uint id) => all.Find(one => one.ID == id)?.Position;

    /// <summary>False if the monster was removed. Dead monsters that respawn count.</summary>
    internal bool Has(Monster monster) => all.Contains(monster);

    internal void RemoveMonster(uint id)
    {
        if (all.Find(one => one.ID == id) is not { } monster) return;
        all.Remove(monster);
        SendToNearby(monster, new H0407_tagNPCDisappear { NPCID = [id] });
    }

    /// <summary>Adds a monster that the hero's client simulates. The server only keeps its health.</summary>
    internal void AddClientMonster(Hero hero, NPCConfig row, uint? health, IBossFight? bossFight = null)
    {
        CreateWorldMonsters();
        var monster = ResetMonster(new() { Config = row, Home = Place.Of(hero), IsTemporary = true, IsClientControlled = true,
            BossFight = bossFight });
        (monster.Position, monster.Goal, monster.Health) = (monster.Home, monster.Home, health ?? monster.Health);
        all.Add(monster);
        Show(hero, monster);
    }

    internal IEnumerable<(int Kind, uint Health)> GetLivingIn(int instanceId) =>
        all.Where(monster => monster.Home.InstanceId == instanceId && monster.Alive).Select(static monster => (monster.Config.NPCID, monster.Health));

    /// <summary>Number of monsters near this place that don't fight a hero.</summary>
    internal int CountIdleNear(Place at, float radius) =>
        all.Count(monster => monster is { Alive: true, Target: null } && monster.Home.InstanceId == at.InstanceId
            && monster.Position.DistanceTo(at) <= radius);
    /// <summary>Sends monsters that have reached a corner of their lane to the next one, unless they fight a hero.</summary>
    internal void SendToNextCorner(Place corner, Place next, float radius)
    {
        foreach (var monster in all)
        {
            if (monster is not { Alive: true, Target: null } || monster.Home != corner || monster.Position.DistanceTo(corner) > radius) continue;
            monster.Home = next;
            MoveTo(monster, next);
        }
    }

    /// <summary>Removes monsters that have reached the end of their lane.</summary>
    internal void RemoveEscaped(Place laneEnd, float radius)
    {
        foreach (var monster in all.Where(monster => monster.Alive && monster.Target is null && monster.Home == laneEnd
            && monster.Position.DistanceTo(laneEnd) <= radius).ToArray())
        {
            all.Remove(monster);
            SendToNearby(monster, new H0407_tagNPCDisappear { NPCID = [monster.ID] });
        }
    }

    internal int CountLiving(int instanceId) => all.Count(monster => monster.Home.InstanceId == instanceId && monster.Alive);
    internal void Clear(int instanceId) => all.RemoveAll(monster => monster.Home.InstanceId == instanceId);

    internal IEnumerable<(int Kind, Place At)> GetDead() =>
        all.Where(static monster => !monster.Alive).Select(static monster => (monster.Config.NPCID, monster.Home));

    /// <summary>Lets all monsters near the hero attack him.</summary>
    internal void AttackNearby(Hero hero, float radius)
    {
        foreach (var monster in all)
            if (monster.Alive && monster.Target is null && monster.Home.InstanceId == hero.InstanceId
                && monster.Position.DistanceTo(Place.Of(hero)) <= radius) StartFight(monster, hero, Clocks.ExactReal);
    }

    void SendToNearby(Monster monster, GameNetPackBasic record) { foreach (var hero in World.HeroesOn(monster.Home)) hero.Send(record); }

    internal void MoveTo(Monster monster, Place goal)
    {
        monster.Goal = goal;
        SendToNearby(monster, CreateMoveRecord(monster));
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        UpdateChannelledSkills(now);
        all.RemoveAll(static monster => monster is { Alive: false, IsTemporary: true });
        foreach (var monster in all.ToArray())
        {
            if (monster.Alive) UpdateMonster(monster, (float)seconds, now);
            else if (now >= monster.RespawnsAt)
            {
                foreach (var hero in World.HeroesOn(ResetMonster(monster).Home)) Show(hero, monster);
                World.Get<WorldBosses>().OnRespawned(monster.Config.NPCID);
            }
            else if (monster.RespawnsAt > now + RespawnSeconds && (IsStoryBoss(monster)
                ? World.HeroesOn(monster.Home).Any(hero => Quests.IsNpcWanted(hero, monster.Config.NPCID))
                : World.Get<WorldBosses>().TryRespawnSooner(monster.Config.NPCID, monster.Home, RespawnSeconds)))
                monster.RespawnsAt = now + RespawnSeconds;
        }
    }

    void UpdateMonster(Monster monster, float seconds, double now)
    {
        if (monster.HealsAt > 0 && now >= monster.HealsAt) EndFight(monster);
        if (monster.IsClientControlled || IsBlocked(monster, now)) return;
        monster.Position = monster.Position.MoveTowards(monster.Goal, monster.CellsPerSecond * seconds);
        if (monster.Target is { } target) { Fight(monster, target, now); return; }
        if (monster.IsBoss)
            foreach (var hero in World.HeroesOn(monster.Home))
                if (!all.Exists(other => other.Target == hero))
                    World.Get<WorldBosses>().ShowEntrance(hero, monster.Config.NPCID, Place.Of(hero).DistanceTo(monster.Position));
        if (now >= monster.NextMoveAt)
        {
            monster.NextMoveAt = now + Chance.Float(3, 9);
            if (World.HeroesOn(monster.Home).Any()) MoveTo(monster, monster.Home.RandomNear(monster.Config.MoveArea));
        }
    }
}
