namespace PracticeWorld.Features;

/// <summary>Rules of a battle in which simulated fighters take part.</summary>
interface IBattlefield
{
    /// <summary>Where a fighter goes while no opponent is near, or null.</summary>
    Place? GetGoal(SimulatedFighter fighter);
    /// <summary>True if the fighter is doing something that he doesn't interrupt for a fight.</summary>
    bool IsBusy(SimulatedFighter fighter);
    /// <summary>False before the fight has begun. Nobody can be hurt then.</summary>
    bool IsOpen => true;
    /// <summary>Limits a position to the battlefield.</summary>
    Place LimitToField(Place goal) => goal;
    /// <summary>Damage factor of a side.</summary>
    float GetDamageFactor(byte side);
    /// <summary>Called when a real or simulated player was killed.</summary>
    void OnKilled(uint victimId, uint killerId);
}

/// <summary>Strength of a simulated fighter, relative to the hero whom he meets.</summary>
/// <param name="Health">Health, in the hero's basic attacks.</param>
/// <param name="Damage">Damage of one basic attack.</param>
readonly record struct FighterStrength(uint Health, int Damage)
{
    /// <summary>
    /// Number of basic attacks that the hero needs against a fighter of his own strength, and that such a fighter needs against him.
    /// </summary>
    const float HitsToWin = 20, HitsToLose = 26;

    /// <param name="damageFactor">Damage factor; lower if a hero meets several fighters at once.</param>
    internal static FighterStrength Calculate(HeroHealth heroHealth, Hero hero, float damageFactor = 1)
    {
        var attributes = heroHealth.GetAttributes(hero);
        return new((uint)(attributes[HeroAttributes.Attack] * HitsToWin),
            (int)(attributes[HeroAttributes.Defence] + attributes[HeroAttributes.Health] / HitsToLose * damageFactor));
    }
}

/// <summary>A simulated fighter. His fighting style is a row of the table of duellists.</summary>
sealed class SimulatedFighter(uint id, string name, byte job, ushort level, byte side, DuellistConfig style, IBattlefield field)
{
    internal readonly uint ID = id;
    internal readonly string Name = name;
    internal readonly byte Job = job, Side = side;
    internal readonly ushort Level = level;
    internal readonly DuellistConfig Style = style;
    internal readonly IBattlefield Field = field;
    /// <summary>NPC id if the client shows him as an NPC, or 0 if he looks like a player.</summary>
    internal int NpcId { get; init; }
    internal uint[] Equipment { get; init; } = GroupDungeon.DefaultEquipment(job);
    internal uint GuildId { get; init; }
    internal string GuildName { get; init; } = "";

    internal DuelOpponentAI AI = new(style, 1, Clocks.ExactReal);
    internal Place Position, Goal;
    internal uint Health, MaxHealth;
    internal int AttackDamage;
    /// <summary>End of his current roll, when he moves next and when he next looks for an opponent.</summary>
    internal double RollEndsAt, NextMoveAt, NextDecisionAt;
    internal ushort MillisecondsPerCell = SimulatedFighters.RunMillisecondsPerCell;
    internal readonly Dictionary<int, double> Cooldowns = [];
    internal int BasicAttackCount;
    internal bool IsSlowed;
    /// <summary>The skill that he prepares, its target and when it hits. The clients show a warning there.</summary>
    internal (SkillConfig Skill, Place At, double HitsAt)? PreparedSkill;
    /// <summary>Object id of the helper that he has summoned.</summary>
    internal uint Helper;

    internal bool Alive => Health > 0;
    internal GameObjType Type => NpcId > 0 ? GameObjType.gotNPC : GameObjType.gotPlayer;
    internal float HealthShare => MaxHealth == 0 ? 0 : (float)Health / MaxHealth;
}
