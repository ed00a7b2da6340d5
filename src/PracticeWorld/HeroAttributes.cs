namespace PracticeWorld;

/// <summary>A hero's attributes by the ids that the tables use. For example, 6 is health for items, gems and sets alike.</summary>
public sealed class HeroAttributes
{
    public const int Health = 6, Attack = 7, Defence = 8, HitRate = 9, Dodge = 10, MonsterDamage = 67;
    /// <summary>In hundredths of a percent: more skill damage, dodge, attack and critical damage.</summary>
    public const int SkillDamage = 18, DodgeShare = 45, AttackShare = 51, CriticalDamage = 70;
    /// <summary>
    /// Chances in hundredths of a percent: for a critical hit, for ignoring half of the defence, for blocking half of a hit, for stunning, and
    /// for hitting twice.
    /// </summary>
    public const int CriticalChance = 12, PiercingChance = 15, Block = 30, Stun = 33, DoubleHitChance = 39;
    /// <summary>
    /// Shares in hundredths of a percent: recovered health, returned damage and more pet damage. Leech is the health that each hit restores.
    /// </summary>
    public const int Recovery = 21, Thorns = 22, PetDamage = 25, Leech = 32;
    /// <summary>The sum of all pets. It only counts for the fighting power, because pets calculate their hits themselves.</summary>
    public const int PetAttack = 24;
    /// <summary>Shares in hundredths of a percent: more damage to players, and less damage from them.</summary>
    public const int PvpDamage = 37, PvpDefence = 38;
    /// <summary>Numbers that are added to each hit of the hero, and subtracted from each hit that he takes.</summary>
    public const int FinalDamage = 35, FinalDefence = 36;
    /// <summary>Shares in hundredths of a percent: more damage to monsters, and less damage from everybody.</summary>
    public const int MonsterDamageShare = 89, DefenceShare = 143;
    const int RatioUnit = 10000;

    readonly Dictionary<int, int> values = [];

    public int this[int property]
    {
        get => values.GetValueOrDefault(property);
        set => values[property] = value;
    }

    public void Add(int property, int value) => this[property] += value;

    public float GetShare(int property) => this[property] / (float)RatioUnit;

    /// <summary>Decides at random. The attribute is the chance of true.</summary>
    internal bool Roll(int chance) => this[chance] > 0 && Chance.Int(0, RatioUnit) < this[chance];

    /// <summary>Called when all attributes are added: raises attack and dodge by their percentages.</summary>
    internal void ApplyShares()
    {
        Add(Attack, (int)(this[Attack] * GetShare(AttackShare)));
        Add(Dodge, (int)(this[Dodge] * GetShare(DodgeShare)));
    }

    /// <summary>Fighting power of skills and companions that isn't in their attributes.</summary>
    internal int AdditionalPower { get; set; }

    /// <summary>Adds the fighting power of skills. Those that raise health, attack or defence already count by these.</summary>
    /// <param name="haveEffect">False for the skills of a pet that doesn't accompany the hero. They raise nothing.</param>
    internal void AddSkillPower(IEnumerable<int> skills, bool haveEffect = true) =>
        AdditionalPower += skills.Select(static skill => ServerTables<SkillConfig>.Get(skill)).OfType<SkillConfig>()
            .Where(row => !haveEffect || !RaisesAttributes(row)).Sum(static row => row.FightPower);

    static bool RaisesAttributes(SkillConfig row) => row is
        { Effect1: Features.Skills.AttributeEffect or Features.PassiveEffects.RaiseEffect, EffectValue11: Health or Attack or Defence };

    /// <summary>
    /// Fighting power. Attributes count as in the formula "FightpowerFormula", with which the client shows the power that an upgrade will add.
    /// </summary>
    public uint Power => (uint)Math.Max(0, this[Health] / 5 + (this[Attack] + this[Defence]) * 4 + this[PetAttack] * 2 + AdditionalPower);
}
