using Hurt = HB415_tagMCBossHurtValueRankInfo.tagHurtValue;
using Helped = HB415_tagMCBossHurtValueRankInfo.tagAssistHurtValue;

namespace PracticeWorld.Features;

/// <summary>
/// Who does how much to a great beast that belongs to many. All who fight it see the ranking, and in the end it belongs to whoever has done
/// most; what somebody does to help another counts for the other.
/// </summary>
sealed class DamageRanks : Feature
{
    const double Every = 1;
    /// <summary>In cells: whoever is farther away does not fight.</summary>
    const float Sight = 44;
    const int Listed = 10;
    const byte Player = 1, Team = 2;
    const uint Higher = 100_000_000;

    sealed class Fight
    {
        /// <summary>By hero, and of that what others did for him, by helper.</summary>
        internal readonly Dictionary<uint, long> Done = [];
        internal readonly Dictionary<uint, (string Name, long Hurt)> Help = [];
        /// <summary>Whoever has struck it himself, and whoever has lost the line since.</summary>
        internal readonly HashSet<uint> Struck = [], CutOff = [];
        internal bool IsNew;
        internal double Told;
    }

    readonly Dictionary<Monsters.Monster, Fight> fights = [];

    /// <summary>Those for whom several come at once.</summary>
    internal static bool IsShared(int kind) => ServerTables<WorldBossConfig>.Get(kind) is not null || ServerTables<BossHomeConfig>.Get(kind) is { MonsterType: 2 }
        || ServerTables<CrossServerBossConfig>.Get(kind) is { MonsterType: 4 } || ServerTables<DemonJarConfig>.Get(kind) is not null
        || ServerTables<ElderGodAreaConfig>.Get(kind) is { MonsterType: 2 } || IsBehindDoor(kind);
    /// <summary>The doors tell it in a window of their own.</summary>
    static bool IsBehindDoor(int kind) => ServerTables<SablecrestBossConfig>.Get(kind) is not null;

    /// <param name="helper">Somebody whom nobody plays and who strikes for the hero; 0 for himself.</param>
    internal void Note(Hero hero, Monsters.Monster beast, uint damage, uint helper)
    {
        if (!IsShared(beast.Config.NPCID) || WorldBosses.IsGuest(beast.Config.NPCID, beast.Home) || damage == 0) return;
        var fight = fights.TryGetValue(beast, out var known) ? known : fights[beast] = new();
        uint by = World.Get<BossAssist>().WhomHelps(hero, beast) is { } other && fight.Done.ContainsKey(other) ? other : hero.ID;
        fight.Done[by] = fight.Done.GetValueOrDefault(by) + damage;
        if (helper == 0) fight.Struck.Add(hero.ID);
        if (by != hero.ID) Add(fight, hero.ID, hero.Name, damage);
        else if (World.Get<BossAssistNpcs>().NameOf(helper) is { } name) Add(fight, helper, name, damage);
        fight.IsNew = true;
    }

    static void Add(Fight fight, uint helper, string name, uint damage) => fight.Help[helper] = (name, fight.Help.GetValueOrDefault(helper).Hurt + damage);

    /// <summary>It has fallen, or went home and is whole again.</summary>
    internal void Forget(Monsters.Monster beast)
    {
        if (!fights.Remove(beast, out var fight) || !beast.Alive) return;
        var nothing = new Fight();
        nothing.Struck.UnionWith(fight.Struck);
        Tell(beast, nothing);
    }

    Hero? Here(uint id, Monsters.Monster beast) => World.HeroesOn(beast.Home).FirstOrDefault(one => one.ID == id && IsAt(one, beast.At));

    /// <summary>Near enough to take what it leaves.</summary>
    internal static bool IsAt(Hero hero, Place at) =>
        hero.IsInWorld && hero.MapID == at.Map && hero.InstanceId == at.InstanceId && Place.Of(hero).DistanceTo(at) <= Sight;

    public override void OnDisconnected(Hero hero) { foreach (var fight in fights.Values) if (fight.Done.ContainsKey(hero.ID)) fight.CutOff.Add(hero.ID); }
    public override void OnCrossServerDisconnected(Hero hero) => OnDisconnected(hero);

    /// <summary>When the one is gone whom it fought, it turns on the next: whoever hurts it most.</summary>
    internal Hero? NextFoe(Monsters.Monster beast, Func<Hero, bool> may) => !fights.TryGetValue(beast, out var fight) ? null
        : fight.Done.OrderByDescending(static one => one.Value).Select(one => Here(one.Key, beast)).FirstOrDefault(one => one is not null && may(one));

    /// <summary>
    /// The owner of a killed monster, and the others who get experience for it. A monster without a damage ranking belongs to the hero with the last
    /// blow; in a dungeon his whole team shares it, in the open country the hero whom it fought.
    /// </summary>
    internal (Hero Owner, Hero[] Others) Settle(Monsters.Monster beast, Hero last)
    {
        if (!fights.TryGetValue(beast, out var fight))
        {
            if (beast.Home.InstanceId != 0) return (last, [.. World.Get<Dungeons>().TeammatesOf(last)]);
            return (last, beast.Target is { } foe && foe != last && IsAt(foe, beast.At) ? [foe] : []);
        }
        Tell(beast, fight);
        // Who has had enough of today leaves it to the next.
        Hero[] order = [.. Sides(fight).SelectMany(static side => side.OrderByDescending(static one => one.Value))
            .Select(one => Sharer(one.Key, fight, beast)).OfType<Hero>()];
        var owner = order.FirstOrDefault(one => World.Get<WorldBosses>().MayHave(one, beast.Config.NPCID)) ?? order.FirstOrDefault() ?? last;
        return (owner, [.. fight.Struck.Append(last.ID).Distinct()
            .Select(one => Sharer(one, fight, beast)).OfType<Hero>().Where(one => one != owner)]);
    }

    /// <summary>Whoever was cut off has his part all the same. Whoever went away has not.</summary>
    Hero? Sharer(uint id, Fight fight, Monsters.Monster beast) =>
        Here(id, beast) ?? (fight.CutOff.Contains(id) ? World.Accounts.Heroes.FirstOrDefault(one => one.ID == id) : null);

    /// <summary>Who has done how much so far, whoever has done most first.</summary>
    internal IEnumerable<(uint Id, string Name, long Hurt)> Standing(Monsters.Monster beast) => !fights.TryGetValue(beast, out var fight) ? []
        : fight.Done.OrderByDescending(static one => one.Value).Select(one => (one.Key, NameOf(one.Key), one.Value));
    /// <summary>None where nobody has counted.</summary>
    internal long? HurtOf(Hero hero, Monsters.Monster beast) => fights.TryGetValue(beast, out var fight) ? fight.Done.GetValueOrDefault(hero.ID) : null;
    /// <summary>Those who have done it for others.</summary>
    internal IEnumerable<uint> Helpers(Monsters.Monster beast) => !fights.TryGetValue(beast, out var fight) ? []
        : fight.Help.OrderByDescending(static one => one.Value.Hurt).Select(static one => one.Key);

    string NameOf(uint hero) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == hero)?.Name ?? "";

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var (beast, fight) in fights)
        {
            if (!fight.IsNew || now < fight.Told) continue;
            (fight.IsNew, fight.Told) = (false, now + Every);
            Tell(beast, fight);
        }
    }

    void Tell(Monsters.Monster beast, Fight fight)
    {
        if (IsBehindDoor(beast.Config.NPCID)) return;
        var record = new HB415_tagMCBossHurtValueRankInfo
        {
            ObjID = beast.ID, HurtValueList = [.. Ranked(fight).Take(Listed)],
            AssistHurtValueList = [.. fight.Help.OrderByDescending(static one => one.Value.Hurt).Take(Listed).Select(static one => new Helped
            {
                PlayerID = one.Key, PlayerName = one.Value.Name, HurtValue = (uint)(one.Value.Hurt % Higher), HurtValueEx = (uint)(one.Value.Hurt / Higher),
            })],
        };
        foreach (uint id in fight.Done.Keys.Union(fight.Struck)) Here(id, beast)?.Send(record);
    }

    /// <summary>Teams count as one, under their captain's name.</summary>
    IEnumerable<IGrouping<(byte Type, uint Id, uint Named), KeyValuePair<uint, long>>> Sides(Fight fight) => fight.Done
        .GroupBy(one => World.Get<Teams>().Of(one.Key) is { Members.Count: > 1 } team ? (Team, team.ID, team.Leader) : (Player, one.Key, one.Key))
        .OrderByDescending(static side => side.Sum(static one => one.Value));

    IEnumerable<Hurt> Ranked(Fight fight) => Sides(fight).Select(side => (side.Key, Sum: side.Sum(static one => one.Value))).Select(one => new Hurt
    {
        HurtType = one.Key.Type, HurtID = one.Key.Id, HurtName = NameOf(one.Key.Named),
        HurtValue = (uint)(one.Sum % Higher), HurtValueEx = (uint)(one.Sum / Higher),
    });
}
