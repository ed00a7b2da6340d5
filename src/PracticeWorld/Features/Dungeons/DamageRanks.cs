using Hurt = HB415_tagMCBossHurtValueRankInfo.tagHurtValue;
using Helped = HB415_tagMCBossHurtValueRankInfo.tagAssistHurtValue;

namespace PracticeWorld.Features;

/// <summary>
/// Damage rankings of shared bosses. All attackers see the ranking, and the boss's loot goes to the hero or team with the most damage. Damage by
/// a helper counts for the player whom he helps.
/// </summary>
sealed class DamageRanks : Feature
{
    const double UpdateSeconds = 1;
    /// <summary>Maximum distance in server cells between a hero and the boss for which he still takes part.</summary>
    const float Sight = 44;
    const int MaxRows = 10;
    const byte Player = 1, Team = 2;
    /// <summary>Damage is sent as two numbers: how many times 100 million, and the rest.</summary>
    const uint HighPartUnit = 100_000_000;

    sealed class Fight
    {
        /// <summary>Damage by hero id. It includes the damage that others did for him.</summary>
        internal readonly Dictionary<uint, long> DamageByHero = [];
        /// <summary>Damage of the helpers by their id.</summary>
        internal readonly Dictionary<uint, (string Name, long Damage)> HelperDamage = [];
        /// <summary>Heroes who have attacked themselves, and heroes who have lost their connection since.</summary>
        internal readonly HashSet<uint> Attackers = [], Disconnected = [];
        internal bool HasChanged;
        internal double NextUpdate;
    }

    readonly Dictionary<Monsters.Monster, Fight> fights = [];
    double nextOwnerUpdate;

    /// <summary>True for bosses that several players fight together.</summary>
    internal static bool IsShared(int kind) =>
        ServerTables<WorldBossConfig>.Get(kind) is not null || ServerTables<BossHomeConfig>.Get(kind) is { MonsterType: 2 }
        || ServerTables<CrossServerBossConfig>.Get(kind) is { MonsterType: 4 } || ServerTables<DemonJarConfig>.Get(kind) is not null
        || ServerTables<ElderGodAreaConfig>.Get(kind) is { MonsterType: 2 } || HasOwnRanking(kind);
    /// <summary>These bosses send their ranking with their own mission record.</summary>
    static bool HasOwnRanking(int kind) => ServerTables<SablecrestBossConfig>.Get(kind) is not null;

    /// <param name="helper">Id of the simulated helper who did the damage, or 0 if it was the hero himself.</param>
    internal void AddDamage(Hero hero, Monsters.Monster monster, uint damage, uint helper)
    {
        if (!IsShared(monster.Config.NPCID) || WorldBosses.IsDungeonCopy(monster.Config.NPCID, monster.Home) || damage == 0) return;
        var fight = fights.TryGetValue(monster, out var known) ? known : StartFight(monster);
        uint creditedHeroId = World.Get<BossAssist>().GetHelpedPlayer(hero, monster) is { } helpedPlayer
            && fight.DamageByHero.ContainsKey(helpedPlayer) ? helpedPlayer : hero.ID;
        fight.DamageByHero[creditedHeroId] = fight.DamageByHero.GetValueOrDefault(creditedHeroId) + damage;
        if (helper == 0) fight.Attackers.Add(hero.ID);
        if (creditedHeroId != hero.ID) Add(fight, hero.ID, hero.Name, damage);
        else if (World.Get<BossAssistNpcs>().GetName(helper) is { } name) Add(fight, helper, name, damage);
        fight.HasChanged = true;
    }

    Fight StartFight(Monsters.Monster monster)
    {
        // A dungeon that closes removes its boss without a death.
        foreach (var removed in fights.Keys.Where(one => !World.Get<Monsters>().Has(one)).ToArray()) fights.Remove(removed);
        return fights[monster] = new();
    }

    static void Add(Fight fight, uint helper, string name, uint damage) =>
        fight.HelperDamage[helper] = (name, fight.HelperDamage.GetValueOrDefault(helper).Damage + damage);

    /// <summary>Called when the boss is dead, or has returned home with full health. In the second case the clients get an empty ranking.</summary>
    internal void RemoveFight(Monsters.Monster monster)
    {
        if (!fights.Remove(monster, out var fight) || !monster.Alive) return;
        var emptyFight = new Fight();
        emptyFight.Attackers.UnionWith(fight.Attackers);
        SendRanking(monster, emptyFight);
    }

    Hero? FindHeroNear(uint id, Monsters.Monster monster) =>
        World.HeroesOn(monster.Home).FirstOrDefault(one => one.ID == id && IsNear(one, monster.Position));

    /// <summary>True if the hero is close enough to get a share of the loot.</summary>
    internal static bool IsNear(Hero hero, Place at) =>
        hero.IsInWorld && hero.MapID == at.Map && hero.InstanceId == at.InstanceId && Place.Of(hero).DistanceTo(at) <= Sight;

    public override void OnDisconnected(Hero hero)
    {
        foreach (var fight in fights.Values) if (fight.DamageByHero.ContainsKey(hero.ID)) fight.Disconnected.Add(hero.ID);
    }
    public override void OnCrossServerDisconnected(Hero hero) => OnDisconnected(hero);

    /// <summary>A hero who is back at the boss gets his share only if he stays.</summary>
    public override void OnMapEntered(Hero hero)
    {
        foreach (var (monster, fight) in fights)
            if (monster.Home.Map == hero.MapID && monster.Home.InstanceId == hero.InstanceId) fight.Disconnected.Remove(hero.ID);
    }

    /// <summary>The boss's next target when the current one is gone: the hero who has done the most damage.</summary>
    internal Hero? GetNextTarget(Monsters.Monster monster, Func<Hero, bool> canAttack) => !fights.TryGetValue(monster, out var fight) ? null
        : fight.DamageByHero.OrderByDescending(static one => one.Value).Select(one => FindHeroNear(one.Key, monster))
            .FirstOrDefault(one => one is not null && canAttack(one));

    /// <summary>
    /// The owner of a killed monster, and the others who get experience for it. A monster without a damage ranking belongs to the hero who killed
    /// it. In a dungeon his whole team shares the experience, elsewhere all who have fought it, so that their quests count it, too.
    /// </summary>
    internal (Hero Owner, Hero[] Others) GetOwner(Monsters.Monster monster, Hero last)
    {
        if (!fights.TryGetValue(monster, out var fight))
        {
            if (monster.Home.InstanceId != 0) return (last, [.. World.Get<Dungeons>().GetTeammates(last)]);
            return (last, [.. monster.Attackers.Append(monster.Target).OfType<Hero>().Distinct()
                .Where(one => one != last && IsNear(one, monster.Position))]);
        }
        SendRanking(monster, fight);
        var owner = FindOwner(monster, fight) ?? last;
        return (owner, [.. fight.Attackers.Append(last.ID).Distinct()
            .Select(one => FindSharer(one, fight, monster)).OfType<Hero>().Where(one => one != owner)]);
    }

    /// <summary>The hero who gets the boss's items if it dies now. Heroes who have used up today's rewards are skipped if there is another.</summary>
    Hero? FindOwner(Monsters.Monster monster, Fight fight)
    {
        Hero[] candidates = [.. GroupBySide(fight).SelectMany(static side => side.OrderByDescending(static one => one.Value))
            .Select(one => FindSharer(one.Key, fight, monster)).OfType<Hero>()];
        return candidates.FirstOrDefault(one => World.Get<WorldBosses>().CanGetLoot(one, monster.Config.NPCID)) ?? candidates.FirstOrDefault();
    }

    /// <summary>Shows a sign above the heroes to whom the items of a boss would belong now.</summary>
    void UpdateOwnerSigns()
    {
        const double untilRemoved = 24 * 3600;
        var owners = fights.Where(fight => World.Get<Monsters>().Has(fight.Key)).Select(fight => FindOwner(fight.Key, fight.Value)).ToHashSet();
        var statuses = World.Get<Statuses>();
        foreach (var hero in World.Heroes)
        {
            if (owners.Contains(hero) == statuses.Has(hero.ID, Statuses.BossOwnerBuff)) continue;
            if (owners.Contains(hero)) statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, Statuses.BossOwnerBuff, untilRemoved);
            else statuses.Remove(hero.ID, Statuses.BossOwnerBuff);
        }
    }

    /// <summary>A hero who lost his connection still gets his share. A hero who left does not.</summary>
    Hero? FindSharer(uint id, Fight fight, Monsters.Monster monster) =>
        FindHeroNear(id, monster) ?? (fight.Disconnected.Contains(id) ? World.Accounts.Heroes.FirstOrDefault(one => one.ID == id) : null);

    /// <summary>Damage of each hero so far, in descending order.</summary>
    internal IEnumerable<(uint Id, string Name, long Damage)> GetDamageRanking(Monsters.Monster monster) =>
        !fights.TryGetValue(monster, out var fight) ? []
        : fight.DamageByHero.OrderByDescending(static one => one.Value).Select(one => (one.Key, GetName(one.Key), one.Value));
    /// <summary>The hero's damage to this boss, or null if the boss has no ranking.</summary>
    internal long? GetDamage(Hero hero, Monsters.Monster monster) =>
        fights.TryGetValue(monster, out var fight) ? fight.DamageByHero.GetValueOrDefault(hero.ID) : null;
    /// <summary>Ids of the players who helped others against this boss.</summary>
    internal IEnumerable<uint> GetHelpers(Monsters.Monster monster) => !fights.TryGetValue(monster, out var fight) ? []
        : fight.HelperDamage.OrderByDescending(static one => one.Value.Damage).Select(static one => one.Key);

    string GetName(uint hero) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == hero)?.Name ?? "";

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        if (now >= nextOwnerUpdate)
        {
            nextOwnerUpdate = now + UpdateSeconds;
            UpdateOwnerSigns();
        }
        foreach (var (monster, fight) in fights)
        {
            if (!fight.HasChanged || now < fight.NextUpdate) continue;
            (fight.HasChanged, fight.NextUpdate) = (false, now + UpdateSeconds);
            SendRanking(monster, fight);
        }
    }

    void SendRanking(Monsters.Monster monster, Fight fight)
    {
        if (HasOwnRanking(monster.Config.NPCID)) return;
        var record = new HB415_tagMCBossHurtValueRankInfo
        {
            ObjID = monster.ID, HurtValueList = [.. ToRecords(fight).Take(MaxRows)],
            AssistHurtValueList = [.. fight.HelperDamage.OrderByDescending(static one => one.Value.Damage).Take(MaxRows)
            .Select(static one => new Helped
            {
                PlayerID = one.Key, PlayerName = one.Value.Name, HurtValue = (uint)(one.Value.Damage % HighPartUnit),
                HurtValueEx = (uint)(one.Value.Damage / HighPartUnit),
            })],
        };
        foreach (uint id in fight.DamageByHero.Keys.Union(fight.Attackers)) FindHeroNear(id, monster)?.Send(record);
    }

    /// <summary>Damage grouped by team, highest first. A team is listed under its captain's name.</summary>
    IEnumerable<IGrouping<(byte Type, uint Id, uint NamedHeroId), KeyValuePair<uint, long>>> GroupBySide(Fight fight) => fight.DamageByHero
        .GroupBy(one => World.Get<Teams>().GetTeam(one.Key) is { Members.Count: > 1 } team ? (Team, team.ID, team.Leader)
        : (Player, one.Key, one.Key))
        .OrderByDescending(static side => side.Sum(static one => one.Value));

    IEnumerable<Hurt> ToRecords(Fight fight) =>
        GroupBySide(fight).Select(side => (side.Key, Sum: side.Sum(static one => one.Value))).Select(one => new Hurt
    {
        HurtType = one.Key.Type, HurtID = one.Key.Id, HurtName = GetName(one.Key.NamedHeroId),
        HurtValue = (uint)(one.Sum % HighPartUnit), HurtValueEx = (uint)(one.Sum / HighPartUnit),
    });
}
