namespace PracticeWorld.Features;

/// <summary>
/// Passive fighting effects from divine beasts, runes and souls. Features provide them as skills with <see cref="PassiveEffects"/>. If several
/// sources have the same effect, only the strongest counts.
/// </summary>
sealed class FightingStyles : Feature
{
    const int FullHealthTargetEffect = 1131, AfterRollEffect = 1132, StandingStillEffect = 1133, SurviveEffect = 1134, SlowAttackersEffect = 1135,
        ManyEnemiesEffect = 1136, SingleEnemyEffect = 1137, HelperDamageEffect = 1139, DodgeEffect = 1141;
    const int MaxCountedEnemies = 5;
    const float Whole = 10000;

    /// <summary>
    /// State for these effects: where the hero stands and since when, until when the bonus after a roll lasts, when he can survive a deadly hit
    /// again, and how many hits he has taken.
    /// </summary>
    sealed class StyleState
    {
        internal (ushort X, ushort Y) Position;
        internal double StandingSince, RollBonusUntil, SurvivesAgainAt;
        internal int HitsTaken;
    }

    readonly Dictionary<uint, StyleState> states = [];

    StyleState GetState(Hero hero) => states.TryGetValue(hero.ID, out var stance) ? stance : states[hero.ID] = new();
    public override void OnDisconnected(Hero hero) => states.Remove(hero.ID);

    static (int Value, int More)? GetBestEffect(Hero hero, int effect) => Skills.GetPassiveSkills(hero).Where(row => row.Effect1 == effect)
        .MaxBy(row => effect == DodgeEffect ? -row.EffectValue11 : row.EffectValue11) is { } best ? (best.EffectValue11, best.EffectValue12) : null;

    /// <summary>The effect as a share. It is halved in arena duels.</summary>
    static float GetShare(Hero hero, int effect) => (GetBestEffect(hero, effect)?.Value ?? 0) / Whole * (hero.MapID == MapIds.Duel ? 0.5f : 1);

    public override void OnUpdate(double seconds)
    {
        foreach (var hero in World.Heroes)
            if (GetState(hero) is var stance && stance.Position != (hero.X, hero.Y))
                (stance.Position, stance.StandingSince) = ((hero.X, hero.Y), Clocks.ExactReal);
    }

    internal void OnRolled(Hero hero) =>
        GetState(hero).RollBonusUntil = Clocks.ExactReal + (GetBestEffect(hero, AfterRollEffect)?.More ?? 0) / 1000.0;

    /// <summary>Damage factor of the next attack for all its targets. The bonus after a roll is used up by one attack.</summary>
    internal float GetAttackFactor(Hero hero)
    {
        var stance = GetState(hero);
        if (Clocks.ExactReal >= stance.RollBonusUntil) return 1;
        stance.RollBonusUntil = 0;
        return 1 + GetShare(hero, AfterRollEffect);
    }

    /// <summary>Additional damage factor for one target.</summary>
    /// <param name="near">Returns how many enemies fight the hero within a distance in server cells.</param>
    internal float GetTargetFactor(Hero hero, bool unhurt, Func<float, int> near)
    {
        float harder = 1;
        if (unhurt) harder += GetShare(hero, FullHealthTargetEffect);
        if (GetBestEffect(hero, ManyEnemiesEffect) is { } crowd)
            harder += GetShare(hero, ManyEnemiesEffect) * Math.Min(MaxCountedEnemies, near(crowd.More));
        if (GetBestEffect(hero, SingleEnemyEffect) is { } one && near(one.More) == 1) harder += GetShare(hero, SingleEnemyEffect);
        return harder;
    }

    /// <summary>Damage factor of the hero's helpers.</summary>
    internal float GetHelperFactor(Hero hero) => 1 + GetShare(hero, HelperDamageEffect);

    /// <summary>Factor for the damage that the hero takes.</summary>
    internal float GetDefenceFactor(Hero hero) =>
        GetBestEffect(hero, StandingStillEffect) is { } still && Clocks.ExactReal - GetState(hero).StandingSince >= still.More / 1000.0
            ? 1 - GetShare(hero, StandingStillEffect) : 1;

    /// <summary>True if this hit misses the hero. With the effect, every n-th hit does.</summary>
    internal bool DodgesHit(Hero hero) => GetBestEffect(hero, DodgeEffect) is { Value: > 0 and var every } && ++GetState(hero).HitsTaken % every == 0;

    /// <summary>Reduces a deadly hit so that the hero survives, if the effect is ready again.</summary>
    internal uint LimitDeadlyHit(Hero hero, uint damage)
    {
        uint health = World.Get<HeroHealth>().GetHealth(hero);
        if (damage < health || health == 0 || GetBestEffect(hero, SurviveEffect) is not { } way || Clocks.ExactReal < GetState(hero).SurvivesAgainAt)
            return damage;
        GetState(hero).SurvivesAgainAt = Clocks.ExactReal + way.More / 1000.0;
        return health - Math.Min((uint)way.Value, health);
    }

    /// <summary>For how many seconds an attacker is slowed down; usually 0.</summary>
    internal double GetSlowSeconds(Hero hero) =>
        GetBestEffect(hero, SlowAttackersEffect) is { } way && Chance.Float(0, 1) < GetShare(hero, SlowAttackersEffect) ? way.More / 1000.0 : 0;
}
