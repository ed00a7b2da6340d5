namespace PracticeWorld.Features;

/// <summary>
/// All that can be struck down and nobody plays. Those of the open country wander about their haunts, turn on whoever strikes them, give up
/// when he leads them too far away, and some time after their death others take their place. Others come for one fight in a dungeon.
/// </summary>
sealed partial class Monsters : Feature
{
    const uint FirstId = 3_000_000;
    const double Rest = 20, Soon = 4;
    /// <summary>IsBoss of those whom everybody knows by name.</summary>
    const int GreatOne = 2;

    /// <summary>A kind of beast, the middle of its haunt and how many live there.</summary>
    static readonly (int Kind, Place Middle, int Count)[] haunts =
    [
        // Clear Bell Village
        (10101, new(MapIds.Village, 128, 68), 5), (10102, new(MapIds.Village, 160, 32), 1), (10111, new(MapIds.Village, 224, 120), 5), (13001, new(MapIds.Village, 100, 84), 5),
        (13002, new(MapIds.Village, 164, 226), 5), (13003, new(MapIds.Village, 244, 140), 1),
        // Bamboo Pass
        (12101, new(MapIds.BambooPass, 196, 66), 1), (13011, new(MapIds.BambooPass, 216, 104), 5), (13012, new(MapIds.BambooPass, 152, 96), 5),
        (13013, new(MapIds.BambooPass, 124, 132), 5), (13014, new(MapIds.BambooPass, 178, 112), 5), (13015, new(MapIds.BambooPass, 132, 180), 5),
        (13016, new(MapIds.BambooPass, 204, 200), 1), (13017, new(MapIds.BambooPass, 222, 232), 1),
        // Lantern Marsh
        (10301, new(MapIds.LanternMarsh, 152, 164), 5), (10301, new(MapIds.LanternMarsh, 178, 102), 2), (10302, new(MapIds.LanternMarsh, 220, 184), 5),
        (10303, new(MapIds.LanternMarsh, 178, 260), 5), (10304, new(MapIds.LanternMarsh, 84, 114), 1), (13024, new(MapIds.LanternMarsh, 196, 90), 5),
        (13025, new(MapIds.LanternMarsh, 208, 246), 5), (13026, new(MapIds.LanternMarsh, 196, 290), 5), (13027, new(MapIds.LanternMarsh, 236, 270), 1),
        (13029, new(MapIds.LanternMarsh, 146, 238), 1), (14001, new(MapIds.LanternMarsh, 98, 152), 1),
        // Red Terraces
        (10401, new(MapIds.RedTerraces, 215, 112), 5), (10402, new(MapIds.RedTerraces, 108, 133), 1), (10403, new(MapIds.RedTerraces, 221, 160), 5),
        (10403, new(MapIds.RedTerraces, 266, 173), 3), (10404, new(MapIds.RedTerraces, 267, 129), 1), (12102, new(MapIds.RedTerraces, 250, 199), 5),
        (13031, new(MapIds.RedTerraces, 206, 174), 5), (13032, new(MapIds.RedTerraces, 190, 178), 5), (13033, new(MapIds.RedTerraces, 170, 190), 1),
        (13034, new(MapIds.RedTerraces, 150, 195), 1),
        (14002, new(MapIds.RedTerraces, 150, 112), 1), (14003, new(MapIds.RedTerraces, 194, 248), 1),
        // Salt Road
        (14004, new(MapIds.SaltRoad, 236, 176), 1),
        (13041, new(MapIds.SaltRoad, 200, 148), 5), (13042, new(MapIds.SaltRoad, 294, 152), 5), (13043, new(MapIds.SaltRoad, 292, 196), 5),
        (13044, new(MapIds.SaltRoad, 60, 150), 5), (13045, new(MapIds.SaltRoad, 272, 240), 5), (13046, new(MapIds.SaltRoad, 168, 268), 2),
        (13047, new(MapIds.SaltRoad, 112, 184), 1), (13048, new(MapIds.SaltRoad, 212, 292), 1),
        // White Ear
        (14005, new(MapIds.WhiteEar, 302, 186), 1), (14006, new(MapIds.WhiteEar, 236, 196), 1), (14007, new(MapIds.WhiteEar, 216, 214), 1),
        (14008, new(MapIds.WhiteEar, 250, 276), 1),
        (10601, new(MapIds.WhiteEar, 258, 220), 5), (10602, new(MapIds.WhiteEar, 206, 176), 5), (10603, new(MapIds.WhiteEar, 262, 252), 1),
        (10604, new(MapIds.WhiteEar, 224, 288), 1), (10605, new(MapIds.WhiteEar, 140, 140), 5), (10606, new(MapIds.WhiteEar, 84, 124), 5),
    ];

    /// <summary>
    /// Those that somebody may be asked to drive off: there are several of them, and they are about as strong as he is. If none of them lives on
    /// his map he has a way to go, and who has outgrown them all meets the strongest.
    /// </summary>
    internal static int[] KindsFor(Hero hero)
    {
        const int older = 12, younger = 4, some = 3;
        static int LevelOf((int Kind, Place, int) haunt) => ServerTables<NPCConfig>.Get(haunt.Kind)?.NPCLV ?? 0;
        (int Kind, Place Middle, int Count)[] packs = [.. haunts.Where(static haunt => haunt.Count >= some)],
            equals = [.. packs.Where(pack => LevelOf(pack) >= hero.Level - older && LevelOf(pack) <= hero.Level + younger)];
        if (Array.FindAll(equals, pack => pack.Middle.Map == hero.MapID) is { Length: > 0 } near) equals = near;
        if (equals.Length == 0) equals = [.. packs.OrderByDescending(LevelOf).Take(some)];
        return [.. equals.Select(static pack => pack.Kind).Distinct()];
    }

    internal sealed class Monster
    {
        internal uint ID;
        internal required NPCConfig Config;
        internal required Place Home;
        internal Place At, Goal;
        internal uint Health;
        internal Hero? Target;
        /// <summary>What it prepares; until when it neither walks nor strikes; when each of its moves has rested.</summary>
        internal PreparedSkill? PreparedSkill;
        internal double Stands;
        internal readonly Dictionary<int, double> Rests = [];
        /// <summary>Who called it.</summary>
        internal Monster? CalledBy;
        /// <summary>It does not come back.</summary>
        internal bool Once;
        /// <summary>The hero's client moves it and strikes for it.</summary>
        internal bool Lent;
        /// <summary>It belongs to many.</summary>
        internal IBossFight? Keeper;
        /// <summary>When it next thinks of something, next strikes, and comes back from the dead.</summary>
        internal double Thinks, Strikes, Returns;

        internal bool Alive => Health > 0;
        internal bool IsGreat => Config.IsBoss == GreatOne;
        /// <summary>Cells a second; as the client gets it, and that is the time for a way.</summary>
        internal float Pace => 1000f / ServerSpeed;
        internal ushort ServerSpeed => (ushort)((Target is null ? Config.OrgSpeed : Config.OrgSpeed / 3) * (Slow ? 2 : 1));
        internal bool Slow;
        /// <summary>When this fight began.</summary>
        internal double Provoked;
    }

    readonly List<Monster> all = [];
    uint lastId = FirstId;

    public override void OnMapEntered(Hero hero)
    {
        Settle();
        foreach (var beast in all) if (beast.Alive && beast.Home.Map == hero.MapID && beast.Home.InstanceId == hero.InstanceId) Show(hero, beast);
    }

    public override void OnDisconnected(Hero hero) { foreach (var beast in all) if (beast.Target == hero) beast.Target = null; }

    /// <summary>Nobody lives there before somebody comes to see it.</summary>
    void Settle()
    {
        if (all.Count > 0) return;
        foreach (var (kind, middle, count) in haunts)
            if (ServerTables<NPCConfig>.Get(kind) is { } row)
                for (int i = 0; i < count; i++) all.Add(Resident(row, middle));
    }

    Monster Resident(NPCConfig row, Place home)
    {
        var beast = Born(new() { Config = row, Home = home });
        if (World.Get<WorldBosses>().SleepsOn(row.NPCID) is > 0 and var left) (beast.Health, beast.Returns) = (0, Clocks.ExactReal + left);
        return beast;
    }

    /// <summary>It lives in a hall to which heroes come and go; nobody is there yet to see it.</summary>
    internal void SpawnBoss(int kind, Place home)
    {
        Settle();
        if (ServerTables<NPCConfig>.Get(kind) is { } row) all.Add(Resident(row, home));
    }

    Monster Born(Monster beast)
    {
        (beast.ID, beast.Health, beast.Target) = (++lastId, (uint)beast.Config.DHP, null);
        (beast.PreparedSkill, beast.Stands, beast.Slow) = (null, 0, false);
        beast.Rests.Clear();
        beast.At = beast.Goal = beast.Home.RandomNear(beast.Config.MoveArea);
        return beast;
    }

    static void Show(Hero hero, Monster beast)
    {
        hero.Send(new H0406_tagNPCAppear
        {
            ObjID = beast.ID, NPCID = (uint)beast.Config.NPCID, NPCHP = beast.Health, MaxHP = (uint)beast.Config.DHP,
            CurLV = (ushort)beast.Config.NPCLV, PosX = beast.At.CellX, PosY = beast.At.CellY, Speed = beast.ServerSpeed,
        });
        if (beast.At != beast.Goal) hero.Send(Walk(beast));
    }

    static H0501_tagObjMove Walk(Monster beast) => new()
    {
        ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC, Speed = beast.ServerSpeed, StartPosX = beast.At.CellX,
        StartPosY = beast.At.CellY, DestPosX = beast.Goal.CellX, DestPosY = beast.Goal.CellY,
    };

    /// <summary>All around a hero fall at once.</summary>
    internal void KillAround(Hero hero)
    {
        const float sight = 40;
        foreach (var beast in all.Where(beast => beast.Alive && !beast.Lent && beast.At.Map == hero.MapID && beast.At.InstanceId == hero.InstanceId && beast.At.DistanceTo(Place.Of(hero)) < sight).ToArray())
        {
            beast.Health = 0;
            Fall(beast, hero, 0);
        }
    }

    /// <summary>One that comes for this fight only; it may be on its way to somebody.</summary>
    internal void Spawn(int kind, Place at, Place? goal = null) { if (ServerTables<NPCConfig>.Get(kind) is { } row) Spawn(row, at, goal); }

    /// <summary>Its number.</summary>
    internal uint Spawn(NPCConfig row, Place at, Place? goal = null) => SpawnFor(row, at, null, goal).ID;

    /// <summary>One that may belong to many.</summary>
    internal Monster SpawnFor(NPCConfig row, Place at, IBossFight? keeper, Place? goal = null)
    {
        Settle();
        var beast = Born(new() { Config = row, Home = goal ?? at, Once = true, Keeper = keeper });
        (beast.At, beast.Goal) = (at, goal ?? at);
        all.Add(beast);
        foreach (var hero in World.HeroesOn(at)) Show(hero, beast);
        return beast;
    }

    /// <summary>Nobody fights with it, and it feels well.</summary>
    internal bool IsUnhurt(uint id) => all.Find(one => one.ID == id) is { Target: null } beast && beast.Health == beast.Config.DHP;

    internal Place? PositionOf(uint id) => all.Find(one => one.ID == id)?.At;

    internal void SendHome(uint id)
    {
        if (all.Find(one => one.ID == id) is not { } beast) return;
        all.Remove(beast);
        Tell(beast, new H0407_tagNPCDisappear { NPCID = [id] });
    }

    /// <summary>One whom the hero's client plays; only its health is kept here.</summary>
    internal void AddClientMonster(Hero hero, NPCConfig row, uint? health, IBossFight? keeper = null)
    {
        Settle();
        var beast = Born(new() { Config = row, Home = Place.Of(hero), Once = true, Lent = true, Keeper = keeper });
        (beast.At, beast.Goal, beast.Health) = (beast.Home, beast.Home, health ?? beast.Health);
        all.Add(beast);
        Show(hero, beast);
    }

    internal IEnumerable<(int Kind, uint Health)> LeftIn(int hall) => all.Where(beast => beast.Home.InstanceId == hall && beast.Alive).Select(static beast => (beast.Config.NPCID, beast.Health));

    /// <summary>How many have arrived there and are drawn by no hero.</summary>
    internal int Idle(Place at, float within) => all.Count(beast => beast is { Alive: true, Target: null } && beast.Home.InstanceId == at.InstanceId && beast.At.DistanceTo(at) <= within);
    /// <summary>Whoever has come to a corner of his lane and follows nobody goes on to the next.</summary>
    internal void SendOn(Place corner, Place next, float within)
    {
        foreach (var beast in all)
        {
            if (beast is not { Alive: true, Target: null } || beast.Home != corner || beast.At.DistanceTo(corner) > within) continue;
            beast.Home = next;
            Go(beast, next);
        }
    }

    /// <summary>Whoever has come so far is not seen again.</summary>
    internal void LetOut(Place door, float within)
    {
        foreach (var beast in all.Where(beast => beast.Alive && beast.Target is null && beast.Home == door && beast.At.DistanceTo(door) <= within).ToArray())
        {
            all.Remove(beast);
            Tell(beast, new H0407_tagNPCDisappear { NPCID = [beast.ID] });
        }
    }

    internal int Left(int hall) => all.Count(beast => beast.Home.InstanceId == hall && beast.Alive);
    internal void Clear(int hall) => all.RemoveAll(beast => beast.Home.InstanceId == hall);

    internal IEnumerable<(int Kind, Place At)> Sleeping() => all.Where(static beast => !beast.Alive).Select(static beast => (beast.Config.NPCID, beast.Home));

    /// <summary>They fall upon whoever comes near.</summary>
    internal void Wake(Hero hero, float within)
    {
        foreach (var beast in all)
            if (beast.Alive && beast.Target is null && beast.Home.InstanceId == hero.InstanceId && beast.At.DistanceTo(Place.Of(hero)) <= within) Provoke(beast, hero, Clocks.ExactReal);
    }

    void Tell(Monster beast, GameNetPackBasic record) { foreach (var hero in World.HeroesOn(beast.Home)) hero.Send(record); }

    internal void Go(Monster beast, Place goal)
    {
        beast.Goal = goal;
        Tell(beast, Walk(beast));
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        LetGo(now);
        all.RemoveAll(static beast => beast is { Alive: false, Once: true });
        foreach (var beast in all.ToArray())
        {
            if (beast.Alive) Live(beast, (float)seconds, now);
            else if (now >= beast.Returns)
            {
                foreach (var hero in World.HeroesOn(Born(beast).Home)) Show(hero, beast);
                World.Get<WorldBosses>().Woke(beast.Config.NPCID);
            }
        }
    }

    void Live(Monster beast, float seconds, double now)
    {
        if (beast.Lent || IsHeld(beast, now)) return;
        beast.At = beast.At.MoveTowards(beast.Goal, beast.Pace * seconds);
        if (beast.Target is { } foe) { Fight(beast, foe, now); return; }
        if (beast.IsGreat)
            foreach (var hero in World.HeroesOn(beast.Home))
                if (!all.Exists(other => other.Target == hero)) World.Get<WorldBosses>().Meets(hero, beast.Config.NPCID, Place.Of(hero).DistanceTo(beast.At));
        if (now >= beast.Thinks)
        {
            beast.Thinks = now + Chance.Float(3, 9);
            if (World.HeroesOn(beast.Home).Any()) Go(beast, beast.Home.RandomNear(beast.Config.MoveArea));
        }
    }
}
