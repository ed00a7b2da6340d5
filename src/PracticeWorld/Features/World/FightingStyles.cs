namespace PracticeWorld.Features;

/// <summary>
/// Ways of fighting that a hero has from whoever comes along, from what he says and from what he is. They are skills that work by
/// themselves, and whoever brings one adds it to <see cref="PassiveEffects"/>. The same way from two owners counts once, the better one.
/// </summary>
sealed class FightingStyles : Feature
{
    const int FirstBlow = 1131, AfterRoll = 1132, StandingStill = 1133, NotYet = 1134, SlowsThem = 1135, InCrowds = 1136, OneOnOne = 1137, InCompany = 1139, Misses = 1141;
    const int Crowd = 5;
    const float Whole = 10000;

    /// <summary>What he does now and has done: since when he stands where, until when his blow is harder, when he may be saved again, how many blows have come.</summary>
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

    /// <summary>Across the river they count half.</summary>
    static float Share(Hero hero, int effect) => (Way(hero, effect)?.Value ?? 0) / Whole * (hero.MapID == MapIds.Duel ? 0.5f : 1);

    public override void OnUpdate(double seconds)
    {
        foreach (var hero in World.Heroes)
            if (Of(hero) is var stance && stance.At != (hero.X, hero.Y)) (stance.At, stance.Since) = ((hero.X, hero.Y), Clocks.ExactReal);
    }

    internal void Rolls(Hero hero) => Of(hero).RolledUntil = Clocks.ExactReal + (Way(hero, AfterRoll)?.More ?? 0) / 1000.0;

    /// <summary>How much harder his next blow is, whomever it hits. A roll helps only one.</summary>
    internal float Swings(Hero hero)
    {
        var stance = Of(hero);
        if (Clocks.ExactReal >= stance.RolledUntil) return 1;
        stance.RolledUntil = 0;
        return 1 + Share(hero, AfterRoll);
    }

    /// <summary>How much harder it is for this one.</summary>
    /// <param name="near">How many fight with him within so many cells.</param>
    internal float Hits(Hero hero, bool unhurt, Func<float, int> near)
    {
        float harder = 1;
        if (unhurt) harder += Share(hero, FirstBlow);
        if (Way(hero, InCrowds) is { } crowd) harder += Share(hero, InCrowds) * Math.Min(Crowd, near(crowd.More));
        if (Way(hero, OneOnOne) is { } one && near(one.More) == 1) harder += Share(hero, OneOnOne);
        return harder;
    }

    /// <summary>How much harder those strike who fight at his side.</summary>
    internal float Helps(Hero hero) => 1 + Share(hero, InCompany);

    /// <summary>What a blow against him leaves of itself.</summary>
    internal float Stands(Hero hero) =>
        Way(hero, StandingStill) is { } still && Clocks.ExactReal - Of(hero).Since >= still.More / 1000.0 ? 1 - Share(hero, StandingStill) : 1;

    /// <summary>Some blows go where he was.</summary>
    internal bool Avoids(Hero hero) => Way(hero, Misses) is { Value: > 0 and var every } && ++Of(hero).Blows % every == 0;

    /// <summary>The blow that would fell him leaves him standing, now and then.</summary>
    internal uint Endures(Hero hero, uint damage)
    {
        uint health = World.Get<HeroHealth>().HealthOf(hero);
        if (damage < health || health == 0 || Way(hero, NotYet) is not { } way || Clocks.ExactReal < Of(hero).Saved) return damage;
        Of(hero).Saved = Clocks.ExactReal + way.More / 1000.0;
        return health - Math.Min((uint)way.Value, health);
    }

    /// <summary>Seconds for which whoever strikes him is slower; mostly none.</summary>
    internal double Hampers(Hero hero) => Way(hero, SlowsThem) is { } way && Chance.Float(0, 1) < Share(hero, SlowsThem) ? way.More / 1000.0 : 0;
}
