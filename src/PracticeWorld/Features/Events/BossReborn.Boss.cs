namespace PracticeWorld.Features;

// The boss that comes to the festival. It stands on a meadow near the village; simulated players help, and everybody nearby sees the damage
// ranking.
sealed partial class BossReborn
{
    const float Near = 40, Blow = 1.2f, Arm = 5;
    const byte APlayer = 1;
    /// <summary>Rows of the damage ranking, and the divisor of the boss's health. Its health is made for a larger group than usually comes.</summary>
    const int Listed = 10, Missing = 2;
    const uint Higher = 100_000_000;
    /// <summary>Seconds between the announcement and the boss's arrival, so that players can get there.</summary>
    const double OnTheRoad = 20;

    /// <summary>Object id of the boss; 0 while it isn't there.</summary>
    uint guest;
    double tells, arrives;
    bool struck;
    readonly Dictionary<uint, (string Name, long Hurt)> blows = [];
    readonly Dictionary<uint, double> rests = [];

    static int Kind => ServerTables.Number("BossRebornServerBoss", 3);
    static Place Meadow => ServerTables<MonsterRefreshPointConfig>.Get(Kind) is { } row ? new((ushort)row.MapId, row.Position.X, row.Position.Y) : default;

    /// <summary>Announces the boss if there are enough points and it isn't there yet.</summary>
    void Invite()
    {
        if (Now.Here || Now.Points < Needed) return;
        (Now.Here, Now.Points) = (true, 0);
        Now.Came++;
        arrives = Clocks.ExactReal + OnTheRoad;
        World.Get<Notices>().SendToAll("Feast_Comes");
    }

    /// <summary>Adds the boss when it is due, also after a restart. Then it has full health again.</summary>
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

    /// <summary>Current position of the boss, which follows its attackers.</summary>
    Place Spot => World.Get<Monsters>().PositionOf(guest) ?? Meadow;
    bool IsNear(Hero hero) => Place.Of(hero).DistanceTo(Spot) <= Near;

    /// <summary>Simulated players run to the boss and attack it while a hero is near.</summary>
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

    /// <summary>Adds a hit to the ranking if it was against this boss. Damage by a pet counts for its owner.</summary>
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

    /// <summary>Everybody who did damage has defeated the boss.</summary>
    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (npc != Kind || guest == 0) return;
        var winners = World.Accounts.Heroes.Where(one => blows.ContainsKey(one.ID)).ToArray();
        World.Get<Notices>().SendToAll("Feast_Beaten", hero.Name);
        Gone();
        foreach (var one in winners) Count(one, Beaten, 1);
    }

    /// <summary>Removes the boss when the festival is over.</summary>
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
