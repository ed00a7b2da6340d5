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
    const float RatioUnit = 10000;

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

    StyleState GetState(Hero hero) => states.TryGetValue(hero.ID, out var state) ? state : states[hero.ID] = new();
    public override void OnDisconnected(Hero hero) => states.Remove(hero.ID);

    static (int Value, int SecondValue)? GetBestEffect(Hero hero, int effect) => Skills.GetPassiveSkills(hero).Where(row => row.Effect1 == effect)
        .MaxBy(row => effect == DodgeEffect ? -row.EffectValue11 : row.EffectValue11) is { } best ? (best.EffectValue11, best.EffectValue12) : null;

    /// <summary>The effect as a share. It is halved in arena duels.</summary>
    static float GetShare(Hero hero, int effect) => (GetBestEffect(hero, effect)?.Value ?? 0) / RatioUnit * (hero.MapID == MapIds.Duel ? 0.5f : 1);

    public override void OnUpdate(double seconds)
    {
        foreach (var hero in World.Heroes)
            if (GetState(hero) is var state && state.Position != (hero.X, hero.Y))
                (state.Position, state.StandingSince) = ((hero.X, hero.Y), Clocks.ExactReal);
    }

    internal void OnRolled(Hero hero) =>
        GetState(hero).RollBonusUntil = Clocks.ExactReal + (GetBestEffect(hero, AfterRollEffect)?.SecondValue ?? 0) / 1000.0;

    /// <summary>Damage factor of the next attack for all its targets. The bonus after a roll is used up by one attack.</summary>
    internal float GetAttackFactor(Hero hero)
    {
        var state = GetState(hero);
        if (Clocks.ExactReal >= state.RollBonusUntil) return 1;
        state.RollBonusUntil = 0;
        return 1 + GetShare(hero, AfterRollEffect);
    }

    /// <summary>Additional damage factor for one target.</summary>
    /// <param name="countEnemies">Returns how many enemies fight the hero within a distance in server cells.</param>
    internal float GetTargetFactor(Hero hero, bool hasFullHealth, Func<float, int> countEnemies)
    {
        float factor = 1;
        if (hasFullHealth) factor += GetShare(hero, FullHealthTargetEffect);
        if (GetBestEffect(hero, ManyEnemiesEffect) is { } enemyEffect)
            factor += GetShare(hero, ManyEnemiesEffect) * Math.Min(MaxCountedEnemies, countEnemies(enemyEffect.SecondValue));
        if (GetBestEffect(hero, SingleEnemyEffect) is { } one && countEnemies(one.SecondValue) == 1) factor += GetShare(hero, SingleEnemyEffect);
        return factor;
    }

    /// <summary>Damage factor of the hero's helpers.</summary>
    internal float GetHelperFactor(Hero hero) => 1 + GetShare(hero, HelperDamageEffect);

    /// <summary>Factor for the damage that the hero takes.</summary>
    internal float GetDefenceFactor(Hero hero) =>
        GetBestEffect(hero, StandingStillEffect) is { } standingEffect
        && Clocks.ExactReal - GetState(hero).StandingSince >= standingEffect.SecondValue / 1000.0
            ? 1 - GetShare(hero, StandingStillEffect) : 1;

    /// <summary>True if this hit misses the hero. With the effect, every n-th hit does.</summary>
    internal bool DodgesHit(Hero hero) =>
        GetBestEffect(hero, DodgeEffect) is { Value: > 0 and var interval } && ++GetState(hero).HitsTaken % interval == 0;

    /// <summary>Reduces a deadly hit so that the hero survives, if the effect is ready again.</summary>
    internal uint LimitDeadlyHit(Hero hero, uint damage)
    {
        uint health = World.Get<HeroHealth>().GetHealth(hero);
        if (damage < health || health == 0 || GetBestEffect(hero, SurviveEffect) is not { } survival
            || Clocks.ExactReal < GetState(hero).SurvivesAgainAt)
            return damage;
        GetState(hero).SurvivesAgainAt = Clocks.ExactReal + survival.SecondValue / 1000.0;
        return health - Math.Min((uint)survival.Value, health);
    }

    /// <summary>For how many seconds an attacker is slowed down; usually 0.</summary>
    internal double GetSlowSeconds(Hero hero) =>
        GetBestEffect(hero, SlowAttackersEffect) is { } slow && Chance.Float(0, 1) < GetShare(hero, SlowAttackersEffect)
        ? slow.SecondValue / 1000.0 : 0;
}
