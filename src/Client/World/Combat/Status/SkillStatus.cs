/// <summary>
/// The status that a skill puts on its targets. The server uses it for its monsters, and this client for the monsters that only it knows.
/// </summary>
/// <param name="Id">Skill id of the status.</param>
/// <param name="DamageShare">Share of an attack that the status costs the target each time; 0 if it does no damage.</param>
public sealed record SkillStatus(int Id, int Milliseconds, float DamageShare, double SecondsPerDamage)
{
    public const int Stunned = 10900, Slowed = 10901, Rooted = 10902, Bleeding = 10903, Burning = 10904, Waxed = 10907;
    /// <summary>A slowed actor needs this many times as long for its way.</summary>
    public const int SlowFactor = 2;
    const int StatusEffect = 1113, PeriodicDamageEffect = 1114;
    const float FullShare = 10000;
    const double MillisecondsPerSecond = 1000;

    public double Seconds => Milliseconds / MillisecondsPerSecond;

    /// <summary>Returns null if the skill has no status.</summary>
    public static SkillStatus? Get(SkillConfig? skill)
    {
        if (skill is null) return null;
        var all = SkillConfig.GetSkillEffectValue(skill);
        int status = Array.IndexOf(all.effects, StatusEffect), damage = Array.IndexOf(all.effects, PeriodicDamageEffect);
        if (status < 0) return null;
        var (lasting, hurting) = (all.valueGroups[status], damage < 0 ? default : all.valueGroups[damage]);
        return new(lasting.value1, lasting.value2, hurting.value1 / FullShare, hurting.value2 / MillisecondsPerSecond);
    }

    /// <summary>The kind of a status, which the server's records also have.</summary>
    public static E_BuffType GetKind(int status) => status switch
    {
        Stunned or Rooted => E_BuffType.bfActionBuff,
        Slowed or Bleeding or Burning or Waxed => E_BuffType.bfDeBuff,
        _ => E_BuffType.bfBuff,
    };
}

/// <summary>Counts the time of a status: when it ends, and when it does damage.</summary>
public sealed class StatusTimer(double now, double seconds, double secondsPerDamage)
{
    double nextDamageTime = now + secondsPerDamage;

    public double EndTime { get; } = now + seconds;
    public bool IsOver(double now) => now >= EndTime;

    /// <summary>True once for each time that the status does damage. The last time is its end, even if that is noticed a little later.</summary>
    public bool TakeDamageTime(double now)
    {
        if (secondsPerDamage <= 0 || now < nextDamageTime || now >= EndTime + secondsPerDamage / 2) return false;
        nextDamageTime += secondsPerDamage;
        return true;
    }
}
