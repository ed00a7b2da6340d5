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
    internal const int RatioUnit = 10000;

    readonly Dictionary<int, int> values = [];
    /// <summary>The part of each attribute that counts for the fighting power.</summary>
    readonly Dictionary<int, int> counted = [];

    public int this[int property] => values.GetValueOrDefault(property);

    public void Add(int property, int value)
    {
        AddUncounted(property, value);
        counted[property] = counted.GetValueOrDefault(property) + value;
    }

    /// <summary>Adds to the attribute, but not to the fighting power.</summary>
    internal void AddUncounted(int property, int value) => values[property] = this[property] + value;

    public float GetShare(int property) => this[property] / (float)RatioUnit;

    /// <summary>Decides at random. The attribute is the chance of true.</summary>
    internal bool Roll(int chance) => this[chance] > 0 && Chance.Int(0, RatioUnit) < this[chance];

    /// <summary>Called when all attributes are added: raises attack and dodge by their percentages.</summary>
    internal void ApplyShares()
    {
        Raise(Attack, this[AttackShare]);
        Raise(Dodge, this[DodgeShare]);
    }

    /// <summary>
    /// Raises an attribute by shares of its value, in hundredths of a percent. Only the second share adds fighting power. The first one is for
    /// skills, which have a power of their own (<see cref="AddSkillPower"/>), for meals, which soon end, and for percentages from roots and the
    /// like, for which windows show no power.
    /// </summary>
    internal void Raise(int property, int share, int countedShare = 0)
    {
        AddUncounted(property, (int)((long)this[property] * (share + countedShare) / RatioUnit));
        counted[property] = (int)(counted.GetValueOrDefault(property) * (long)(RatioUnit + countedShare) / RatioUnit);
    }

    /// <summary>Level of the hero. At a higher one, some attributes are worth more fighting power.</summary>
    internal int Level { get; init; } = 1;

    /// <summary>Fighting power of skills and companions that isn't in their attributes.</summary>
    internal int AdditionalPower { get; set; }

    /// <summary>
    /// Adds the fighting power of skills, as their windows announce it. The attributes that such a skill raises don't count a second time.
    /// </summary>
    internal void AddSkillPower(IEnumerable<int> skills) =>
        AdditionalPower += skills.Sum(static skill => ServerTables<SkillConfig>.Get(skill)?.FightPower ?? 0);

    /// <summary>Fighting power. Attributes count as in the windows of the client, which show the power that an upgrade will add.</summary>
    public uint Power => (uint)Math.Max(0, AdditionalPower
        + FightPowerParamConfig.GetFightPower(ServerTables.Text("FightpowerFormula"), ServerTables<FightPowerParamConfig>.Get(Level), GetCounted()));

    /// <summary>More attack against monsters counts like attack.</summary>
    IEnumerable<(PlayerPropertyConfig? Property, int Value)> GetCounted() =>
        counted.GroupBy(static one => one.Key == MonsterDamage ? Attack : one.Key, static one => one.Value)
            .Select(static group => (ServerTables<PlayerPropertyConfig>.Get(group.Key), group.Sum()));
}
