using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Where somebody is guarded, beasts go for him as long as no hero draws them upon himself.
sealed partial class Dungeons
{
    const float AtHand = 8, Wound = 1.4f;
    const int Listed = 5, Gratitude = 2000;

    Place PlaceOf(Run run, int x, int y) => new(run.Hero.MapID, x, y) { InstanceId = run.Hall };
    Place PlaceOf(Run run, GuardedNpc one) => PlaceOf(run, one.X, one.Y);

    /// <summary>Each chooses one of those who still stand.</summary>
    void Storm(Run run, MonsterWave wave)
    {
        GuardedNpc[] aims = [.. run.Plan.Guarded.Where((_, i) => run.Guarded[i] > 0)];
        int next = 0;
        foreach (var part in wave.Others.Prepend(wave))
            foreach (var (kind, count) in part.Who)
                for (int i = 0; i < count; i++)
                    World.Get<Monsters>().Spawn(kind, PlaceOf(run, part.X, part.Y).RandomNear(6), PlaceOf(run, aims[next++ % aims.Length]));
    }

    /// <summary>Once a second. False when nobody stands any more.</summary>
    bool Stand(Run run, double now)
    {
        if (run.Guarded.Length == 0 || run.Wave == 0 || now < run.Counts) return true;
        run.Counts = now + 1;
        for (int i = 0; i < run.Guarded.Length; i++)
            run.Guarded[i] = Math.Max(0, run.Guarded[i] - Wound * World.Get<Monsters>().Idle(PlaceOf(run, run.Plan.Guarded[i]), AtHand));
        Tell(run);
        return run.Guarded.Any(static health => health > 0);
    }

    /// <summary>A blow has landed, the hero's or a companion's.</summary>
    internal void NoteHurt(Hero hero, uint by, uint damage)
    {
        if (runs.TryGetValue(hero.ID, out var run) && run.Guarded.Length > 0) run.Hurt[by] = run.Hurt.GetValueOrDefault(by) + damage;
    }

    /// <summary>So much more he learns there as long as one of them stands, in hundredths of a percent.</summary>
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

    /// <summary>Whoever still stands in the morning is grateful.</summary>
    void RewardGuards(Run run, Dictionary<string, object> told)
    {
        int thanks = (int)(run.Guarded.Sum() * run.Hero.Level / 2);
        (told["rank"], told["scoreExp"]) = (Ranking(run).Select(static one => one.Key).ToList().IndexOf(0) + 1, thanks);
        World.Get<Experience>().AddExp(run.Hero, (uint)thanks);
    }
}
