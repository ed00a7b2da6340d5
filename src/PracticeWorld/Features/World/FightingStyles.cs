namespace PracticeWorld.Features;

/// <summary>
/// Passive fighting effects from divine beasts, runes and souls. Features provide them as skills with <see cref="PassiveEffects"/>. If several
/// sources have the same effect, only the strongest counts.
/// </summary>
sealed class FightingStyles : Feature
{
    const int FirstBlow = 1131, AfterRoll = 1132, StandingStill = 1133, NotYet = 1134, SlowsThem = 1135, InCrowds = 1136, OneOnOne = 1137, InCompany = 1139, Misses = 1141;
    const int Crowd = 5;
    const float Whole = 10000;

    /// <summary>
    /// State for these effects: where the hero stands and since when, until when the bonus after a roll lasts, when he can survive a deadly hit
    /// again, and how many hits he has taken.
    /// </summary>
    sealed class StyleState
    {
        internal (ushort X, ushort Y) At;
        internal double Since, RolledUntil, Saved;
        internal int Blows;
    }

    readonly Dictionary<uint, StyleState> stances = [];

    StyleState Of(Hero hero) => stances.TryGetValue(hero.ID, out var stance) ? stance : stances[hero.ID] = new();
    public override void OnDisconnected(Hero hero) => stances.Remove(hero.ID);

    static (int Value, int More)? Way(Hero hero, int effect) => Skills.AtWork(hero).Where(row => row.Effect1 == effect)
        .MaxBy(row => effect == Misses ? -row.EffectValue11 : row.EffectValue11) is { } best ? (best.EffectValue11, best.EffectValue12) : null;

    /// <summary>The effect as a share. It is halved in arena duels.</summary>
    static float Share(Hero hero, int effect) => (Way(hero, effect)?.Value ?? 0) / Whole * (hero.MapID == MapIds.Duel ? 0.5f : 1);

    public override void OnUpdate(double seconds)
    {
        foreach (var hero in World.Heroes)
            if (Of(hero) is var stance && stance.At != (hero.X, hero.Y)) (stance.At, stance.Since) = ((hero.X, hero.Y), Clocks.ExactReal);
    }

    internal void Rolls(Hero hero) => Of(hero).RolledUntil = Clocks.ExactReal + (Way(hero, AfterRoll)?.More ?? 0) / 1000.0;

    /// <summary>Damage factor of the next attack for all its targets. The bonus after a roll is used up by one attack.</summary>
    internal float Swings(Hero hero)
    {
        var stance = Of(hero);
        if (Clocks.ExactReal >= stance.RolledUntil) return 1;
        stance.RolledUntil = 0;
        return 1 + Share(hero, AfterRoll);
    }

    /// <summary>Additional damage factor for one target.</summary>
    /// <param name="near">Returns how many enemies fight the hero within a distance in server cells.</param>
    internal float Hits(Hero hero, bool unhurt, Func<float, int> near)
    {
        float harder = 1;
        if (unhurt) harder += Share(hero, FirstBlow);
        if (Way(hero, InCrowds) is { } crowd) harder += Share(hero, InCrowds) * Math.Min(Crowd, near(crowd.More));
        if (Way(hero, OneOnOne) is { } one && near(one.More) == 1) harder += Share(hero, OneOnOne);
        return harder;
    }

    /// <summary>Damage factor of the hero's helpers.</summary>
    internal float Helps(Hero hero) => 1 + Share(hero, InCompany);

    /// <summary>Factor for the damage that the hero takes.</summary>
    internal float Stands(Hero hero) =>
        Way(hero, StandingStill) is { } still && Clocks.ExactReal - Of(hero).Since >= still.More / 1000.0 ? 1 - Share(hero, StandingStill) : 1;

    /// <summary>True if this hit misses the hero. With the effect, every n-th hit does.</summary>
    internal bool Avoids(Hero hero) => Way(hero, Misses) is { Value: > 0 and var every } && ++Of(hero).Blows % every == 0;

    /// <summary>Reduces a deadly hit so that the hero survives, if the effect is ready again.</summary>
    internal uint Endures(Hero hero, uint damage)
    {
        uint health = World.Get<HeroHealth>().HealthOf(hero);
        if (damage < health || health == 0 || Way(hero, NotYet) is not { } way || Clocks.ExactReal < Of(hero).Saved) return damage;
        Of(hero).Saved = Clocks.ExactReal + way.More / 1000.0;
        return health - Math.Min((uint)way.Value, health);
    }

    /// <summary>For how many seconds an attacker is slowed down; usually 0.</summary>
    internal double Hampers(Hero hero) => Way(hero, SlowsThem) is { } way && Chance.Float(0, 1) < Share(hero, SlowsThem) ? way.More / 1000.0 : 0;
}
