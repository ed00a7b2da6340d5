namespace PracticeWorld.Features;

// Whoever comes to the feast. It stands on the meadow before the village; neighbours come running and strike along, and all see who does how much.
sealed partial class BossReborn
{
    const float Near = 40, Blow = 1.2f, Arm = 5;
    const byte APlayer = 1;
    /// <summary>It expects a dozen; half of them have to mind the cakes.</summary>
    const int Listed = 10, Missing = 2;
    const uint Higher = 100_000_000;
    /// <summary>Time enough for everybody to go and see.</summary>
    const double OnTheRoad = 20;

    /// <summary>Its number among the beasts; 0 while nobody is there.</summary>
    uint guest;
    double tells, arrives;
    bool struck;
    readonly Dictionary<uint, (string Name, long Hurt)> blows = [];
    readonly Dictionary<uint, double> rests = [];

    static int Kind => ServerTables.Number("BossRebornServerBoss", 3);
    static Place Meadow => ServerTables<MonsterRefreshPointConfig>.Get(Kind) is { } row ? new((ushort)row.MapId, row.Position.X, row.Position.Y) : default;

    /// <summary>There is enough, and nobody is there yet.</summary>
    void Invite()
    {
        if (Now.Here || Now.Points < Needed) return;
        (Now.Here, Now.Points) = (true, 0);
        Now.Came++;
        arrives = Clocks.ExactReal + OnTheRoad;
        World.Get<Notices>().SendToAll("Feast_Comes");
    }

    /// <summary>After a night in which the world was closed it stands there again, rested.</summary>
    void Receive(double now)
    {
        var beasts = World.Get<Monsters>();
        if (guest == 0)
        {
            if (now < arrives) return;
            int level = World.Heroes.Where(IsOnFor).Select(static hero => (int)hero.Level).DefaultIfEmpty(ServerTables<NPCConfig>.Get(Kind)!.NPCLV).Max();
            var grown = MonsterScaling.ScaleTo(level, ServerTables<NPCConfig>.Get(Kind)!);
            grown.DHP /= Missing;
            guest = beasts.Spawn(grown, Meadow);
            foreach (var hero in World.OnlineHeroes) TellGuest(hero);
        }
        if (beasts.IsUnhurt(guest)) blows.Clear();
        if (World.HeroesOn(Meadow).Any(IsNear)) Help(now, Spot);
        if (now < tells || !struck) return;
        (tells, struck) = (now + 1, false);
        TellBlows();
    }

    /// <summary>It follows whoever runs from it.</summary>
    Place Spot => World.Get<Monsters>().PositionOf(guest) ?? Meadow;
    bool IsNear(Hero hero) => Place.Of(hero).DistanceTo(Spot) <= Near;

    /// <summary>Where somebody goes to see, neighbours follow, and bring whatever was at hand.</summary>
    void Help(double now, Place spot)
    {
        foreach (var one in World.Get<SimulatedPlayers>().People.Where(static one => one.At.Map == Meadow.Map))
        {
            if (one.Goal.DistanceTo(spot) > Arm * 2) World.Get<SimulatedPlayers>().Run(one, spot.RandomNear(Arm));
            one.Thinks = now + Arm;
            if (one.At.DistanceTo(spot) > Arm * 2 || now < rests.GetValueOrDefault(one.Id)) continue;
            if (World.HeroesOn(Meadow).Any(hero => World.Get<Monsters>().AttackTarget(hero, one.Id, Blow))) rests[one.Id] = now + Chance.Float(1.2f, 2);
        }
    }

    /// <summary>Somebody has struck a beast; this may be the one. What a pet does is its master's.</summary>
    internal void Note(Hero hero, uint helper, uint beast, uint damage)
    {
        if (beast != guest || guest == 0) return;
        var neighbour = Array.Find(World.Get<SimulatedPlayers>().People, one => one.Id == helper);
        var (id, name) = neighbour is null ? (hero.ID, hero.Name) : (helper, neighbour.Name);
        blows[id] = (name, blows.GetValueOrDefault(id).Hurt + damage);
        struck = true;
    }

    void TellBlows()
    {
        var record = new HB415_tagMCBossHurtValueRankInfo
        {
            ObjID = guest,
            HurtValueList = [.. blows.OrderByDescending(static one => one.Value.Hurt).Take(Listed)
                .Select(static one => new HB415_tagMCBossHurtValueRankInfo.tagHurtValue
            {
                HurtType = APlayer, HurtID = one.Key, HurtName = one.Value.Name,
                HurtValue = (uint)(one.Value.Hurt % Higher), HurtValueEx = (uint)(one.Value.Hurt / Higher),
            })],
        };
        foreach (var hero in World.HeroesOn(Meadow).Where(IsNear)) hero.Send(record);
    }

    /// <summary>All who have struck it have beaten it.</summary>
    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (npc != Kind || guest == 0) return;
        var winners = World.Accounts.Heroes.Where(one => blows.ContainsKey(one.ID)).ToArray();
        World.Get<Notices>().SendToAll("Feast_Beaten", hero.Name);
        Gone();
        foreach (var one in winners) Count(one, Beaten, 1);
    }

    /// <summary>The feast is over, and it has to get up early as well.</summary>
    void SeeOff()
    {
        World.Get<Monsters>().SendHome(guest);
        Gone();
    }

    void Gone()
    {
        (guest, Now.Here) = (0, false);
        blows.Clear();
        foreach (var hero in World.OnlineHeroes) TellGuest(hero);
        Invite();
    }

    void TellGuest(Hero hero) => hero.Send(new HA902_tagGCGameWorldBossInfo
    {
        BossInfoList = [new() { BossID = (uint)Kind, IsAlive = (byte)(guest != 0 ? 1 : 0), KillRecord = "" }],
    });
}
