using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Dungeons in which the hero protects NPCs. Monsters attack the NPCs unless a hero attracts them.
sealed partial class Dungeons
{
    const float AttackDistance = 8, PercentPerMonster = 1.4f;
    const int MaxRows = 5, ExpBonus = 2000;

    Place PlaceAt(Run run, int x, int y) => new(run.Hero.MapID, x, y) { InstanceId = run.InstanceId };
    Place PlaceAt(Run run, GuardedNpc npc) => PlaceAt(run, npc.X, npc.Y);

    /// <summary>Adds a wave of monsters. Each monster goes to one of the protected NPCs that are still alive.</summary>
    void SpawnAttackers(Run run, MonsterWave wave)
    {
        GuardedNpc[] targets = [.. run.Plan.Guarded.Where((_, i) => run.GuardedHealth[i] > 0)];
        int next = 0;
        foreach (var group in wave.OtherGroups.Prepend(wave))
            foreach (var (kind, count) in group.Monsters)
                for (int i = 0; i < count; i++)
                    World.Get<Monsters>().Spawn(kind, PlaceAt(run, group.X, group.Y).RandomNear(6), PlaceAt(run, targets[next++ % targets.Length]));
    }

    /// <summary>Once a second, reduces the health of NPCs that monsters stand next to. Returns false if none is alive.</summary>
    bool UpdateGuardedNpcs(Run run, double now)
    {
        if (run.GuardedHealth.Length == 0 || run.Wave == 0 || now < run.NextUpdateAt) return true;
        run.NextUpdateAt = now + 1;
        for (int i = 0; i < run.GuardedHealth.Length; i++)
            run.GuardedHealth[i] = Math.Max(0, run.GuardedHealth[i] - PercentPerMonster * World.Get<Monsters>()
                .CountIdleNear(PlaceAt(run, run.Plan.Guarded[i]), AttackDistance));
        SendMission(run);
        return run.GuardedHealth.Any(static health => health > 0);
    }

    /// <summary>Counts the damage of the hero, or of one of his helpers, for the ranking.</summary>
    internal void AddDamage(Hero hero, uint helper, uint damage)
    {
        uint attacker = helper == 0 ? hero.ID : helper;
        if (runs.TryGetValue(hero.ID, out var run) && run.GuardedHealth.Length > 0)
            run.DamageByAttacker[attacker] = run.DamageByAttacker.GetValueOrDefault(attacker) + damage;
    }

    /// <summary>Additional experience while one of the protected NPCs is alive, in hundredths of a percent.</summary>
    internal int GetExpBonus(Hero hero) =>
        runs.TryGetValue(hero.ID, out var run) && run.GuardedHealth.Any(static health => health > 0) ? ExpBonus : 0;

    static IEnumerable<KeyValuePair<uint, long>> GetDamageRanking(Run run) => run.DamageByAttacker.OrderByDescending(static one => one.Value);

    static Dictionary<string, int> CreateNpcEntry(int npc, string key, int value) => new() { ["NPCID"] = npc, [key] = value };

    void FillGuardedNpcs(Run run, Dictionary<string, object> dictionary)
    {
        const int higher = 100_000_000;
        dictionary["npc"] = run.Plan.Guarded.Select((one, i) => CreateNpcEntry(one.Npc, "HPPer", (int)MathF.Ceiling(run.GuardedHealth[i]))).ToArray();
        dictionary["hurtInfo"] = GetDamageRanking(run).Take(MaxRows).Select((one, i) => new Dictionary<string, object>
        {
            ["playerName"] = World.Accounts.Heroes.FirstOrDefault(hero => hero.ID == one.Key)?.Name
                ?? World.Get<DungeonAssist>().GetName(run.Hero, one.Key),
            ["rank"] = i + 1,
            ["hurt"] = (int)(one.Value % higher), ["hurtEx"] = (int)(one.Value / higher),
        }).ToArray();
    }

    /// <summary>Experience for the health that the protected NPCs have left.</summary>
    void RewardGuard(Run run, Hero hero, Dictionary<string, object> dictionary)
    {
        int exp = (int)(run.GuardedHealth.Sum() * hero.Level / 2);
        (dictionary["rank"], dictionary["scoreExp"]) = (GetDamageRanking(run).Select(static one => one.Key).ToList().IndexOf(hero.ID) + 1, exp);
        World.Get<Experience>().AddExp(hero, (uint)exp);
    }
}
