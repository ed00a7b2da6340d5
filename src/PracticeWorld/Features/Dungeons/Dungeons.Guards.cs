using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Dungeons in which the hero protects NPCs. Monsters attack the NPCs unless a hero attracts them.
sealed partial class Dungeons
{
    const float AtHand = 8, Wound = 1.4f;
    const int Listed = 5, Gratitude = 2000;

    Place PlaceOf(Run run, int x, int y) => new(run.Hero.MapID, x, y) { InstanceId = run.Hall };
    Place PlaceOf(Run run, GuardedNpc one) => PlaceOf(run, one.X, one.Y);

    /// <summary>Adds a wave of monsters. Each monster goes to one of the protected NPCs that are still alive.</summary>
    void Storm(Run run, MonsterWave wave)
    {
        GuardedNpc[] aims = [.. run.Plan.Guarded.Where((_, i) => run.Guarded[i] > 0)];
        int next = 0;
        foreach (var part in wave.Others.Prepend(wave))
            foreach (var (kind, count) in part.Who)
                for (int i = 0; i < count; i++)
                    World.Get<Monsters>().Spawn(kind, PlaceOf(run, part.X, part.Y).RandomNear(6), PlaceOf(run, aims[next++ % aims.Length]));
    }

    /// <summary>Once a second, reduces the health of NPCs that monsters stand next to. Returns false if none is alive.</summary>
    bool Stand(Run run, double now)
    {
        if (run.Guarded.Length == 0 || run.Wave == 0 || now < run.Counts) return true;
        run.Counts = now + 1;
        for (int i = 0; i < run.Guarded.Length; i++)
            run.Guarded[i] = Math.Max(0, run.Guarded[i] - Wound * World.Get<Monsters>().Idle(PlaceOf(run, run.Plan.Guarded[i]), AtHand));
        Tell(run);
        return run.Guarded.Any(static health => health > 0);
    }

    /// <summary>Counts the damage of the hero or of a helper for the ranking.</summary>
    internal void NoteHurt(Hero hero, uint by, uint damage)
    {
        if (runs.TryGetValue(hero.ID, out var run) && run.Guarded.Length > 0) run.Hurt[by] = run.Hurt.GetValueOrDefault(by) + damage;
    }

    /// <summary>Additional experience while one of the protected NPCs is alive, in hundredths of a percent.</summary>
    internal int Thanked(Hero hero) => runs.TryGetValue(hero.ID, out var run) && run.Guarded.Any(static health => health > 0) ? Gratitude : 0;

    static IEnumerable<KeyValuePair<uint, long>> Ranking(Run run) => run.Hurt.OrderByDescending(static one => one.Value);

    static Dictionary<string, int> Fact(int npc, string what, int value) => new() { ["NPCID"] = npc, [what] = value };

    void TellGuarded(Run run, Dictionary<string, object> told)
    {
        const int higher = 100_000_000;
        told["npc"] = run.Plan.Guarded.Select((one, i) => Fact(one.Npc, "HPPer", (int)MathF.Ceiling(run.Guarded[i]))).ToArray();
        told["hurtInfo"] = Ranking(run).Take(Listed).Select((one, i) => new Dictionary<string, object>
        {
            ["playerName"] = one.Key == 0 ? run.Hero.Name : World.Get<DungeonAssist>().NameOf(run.Hero, one.Key), ["rank"] = i + 1,
            ["hurt"] = (int)(one.Value % higher), ["hurtEx"] = (int)(one.Value / higher),
        }).ToArray();
    }

    /// <summary>Experience for the health that the protected NPCs have left.</summary>
    void RewardGuards(Run run, Dictionary<string, object> told)
    {
        int thanks = (int)(run.Guarded.Sum() * run.Hero.Level / 2);
        (told["rank"], told["scoreExp"]) = (Ranking(run).Select(static one => one.Key).ToList().IndexOf(0) + 1, thanks);
        World.Get<Experience>().AddExp(run.Hero, (uint)thanks);
    }
}
