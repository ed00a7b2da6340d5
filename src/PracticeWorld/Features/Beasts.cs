namespace PracticeWorld.Features;

/// <summary>
/// Wolves and boars of the meadows. They wander about their haunts, turn on whoever strikes them, give up when he leads them too
/// far away, and some time after their death others take their place.
/// </summary>
sealed partial class Beasts : Feature
{
    const uint FirstId = 3_000_000;
    const double Rest = 20;

    /// <summary>A kind of beast, the middle of its haunt and how many live there.</summary>
    static readonly (int Kind, Place Middle, int Count)[] haunts =
    [
        (10101, new(10010, 128, 68), 4), (10102, new(10010, 160, 32), 1), (10111, new(10010, 208, 124), 3),
        (10101, new(10020, 152, 96), 4), (10102, new(10020, 124, 132), 1), (10111, new(10020, 216, 104), 3),
    ];

    internal sealed class Beast
    {
        internal uint ID;
        internal required NPCConfig Kind;
        internal required Place Home;
        internal Place At, Goal;
        internal uint Health;
        internal Hero? Foe;
        internal int Blows;
        /// <summary>When it next thinks of something, next strikes, and comes back from the dead.</summary>
        internal double Thinks, Strikes, Returns;

        internal bool Alive => Health > 0;
        /// <summary>Cells a second; as the client gets it, and that is the time for a way.</summary>
        internal float Pace => 1000f / ServerSpeed;
        internal ushort ServerSpeed => (ushort)(Foe is null ? Kind.OrgSpeed : Kind.OrgSpeed / 3);
    }

    readonly List<Beast> all = [];
    uint lastId = FirstId;

    public override void Arrives(Hero hero)
    {
        Settle();
        foreach (var beast in all) if (beast.Alive && beast.Home.Map == hero.MapID) Show(hero, beast);
    }

    public override void Leaves(Hero hero) { foreach (var beast in all) if (beast.Foe == hero) beast.Foe = null; }

    /// <summary>Nobody lives there before somebody comes to see it.</summary>
    void Settle()
    {
        if (all.Count > 0) return;
        foreach (var (kind, middle, count) in haunts)
            if (Rules<NPCConfig>.Get(kind) is { } row)
                for (int i = 0; i < count; i++) all.Add(Born(new() { Kind = row, Home = middle }));
    }

    Beast Born(Beast beast)
    {
        (beast.ID, beast.Health, beast.Foe, beast.Blows) = (++lastId, (uint)beast.Kind.DHP, null, 0);
        beast.At = beast.Goal = beast.Home.Around(beast.Kind.MoveArea);
        return beast;
    }

    static void Show(Hero hero, Beast beast)
    {
        hero.Send(new H0406_tagNPCAppear
        {
            ObjID = beast.ID, NPCID = (uint)beast.Kind.NPCID, NPCHP = beast.Health, MaxHP = (uint)beast.Kind.DHP,
            CurLV = (ushort)beast.Kind.NPCLV, PosX = beast.At.CellX, PosY = beast.At.CellY, Speed = beast.ServerSpeed,
        });
        if (beast.At != beast.Goal) hero.Send(Walk(beast));
    }

    static H0501_tagObjMove Walk(Beast beast) => new()
    {
        ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC, Speed = beast.ServerSpeed, StartPosX = beast.At.CellX,
        StartPosY = beast.At.CellY, DestPosX = beast.Goal.CellX, DestPosY = beast.Goal.CellY,
    };

    void Tell(Beast beast, GameNetPackBasic record) { foreach (var hero in World.HeroesOn(beast.Home.Map)) hero.Send(record); }

    void Go(Beast beast, Place goal)
    {
        beast.Goal = goal;
        Tell(beast, Walk(beast));
    }

    public override void Step(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var beast in all)
        {
            if (beast.Alive) Live(beast, (float)seconds, now);
            else if (now >= beast.Returns) foreach (var hero in World.HeroesOn(Born(beast).Home.Map)) Show(hero, beast);
        }
    }

    void Live(Beast beast, float seconds, double now)
    {
        beast.At = beast.At.Towards(beast.Goal, beast.Pace * seconds);
        if (beast.Foe is { } foe) Fight(beast, foe, now);
        else if (now >= beast.Thinks)
        {
            beast.Thinks = now + Chance.Float(3, 9);
            if (World.HeroesOn(beast.Home.Map).Any()) Go(beast, beast.Home.Around(beast.Kind.MoveArea));
        }
    }
}
