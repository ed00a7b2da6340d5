namespace PracticeWorld;

/// <summary>A hero's values by the numbers that tables name them with: "6" is health wherever a thing, a gem or a suit gives it.</summary>
public sealed class HeroAttributes
{
    public const int Health = 6, Attack = 7, Defence = 8, HitRate = 9, Dodge = 10, AgainstMonsters = 67;
    /// <summary>In hundredths of a percent: what skills do more, what dodge and attack grow by, what hard blows do more.</summary>
    public const int SkillDamage = 18, DodgeShare = 45, AttackShare = 51, CriticalDamage = 70;
    /// <summary>What one feels in a fight. Chances: of a hard blow, of one past half the defence, of taking half, of dazing, of striking twice.</summary>
    public const int CriticalChance = 12, PiercingChance = 15, Block = 30, Stun = 33, DoubleHitChance = 39;
    /// <summary>Shares: of the health that comes back, of a blow that goes back, of what pets do more. The last is plain health for each hit.</summary>
    public const int Recovery = 21, Thorns = 22, PetDamage = 25, Leech = 32;
    /// <summary>What blows between people do more, and what of them is kept off.</summary>
    public const int PvpDamage = 37, PvpDefence = 38;
    const int Whole = 10000;

    readonly Dictionary<int, int> values = [];

    public int this[int property]
    {
        get => values.GetValueOrDefault(property);
        set => values[property] = value;
    }

    public void Add(int property, int value) => this[property] += value;

    public float ShareOf(int property) => this[property] / (float)Whole;

    /// <summary>Whoever has none of it tempts no luck.</summary>
    internal bool Roll(int chance) => this[chance] > 0 && Chance.Int(0, Whole) < this[chance];

    /// <summary>All has been added: now its shares of itself.</summary>
    internal void ApplyShares()
    {
        Add(Attack, (int)(this[Attack] * ShareOf(AttackShare)));
        Add(Dodge, (int)(this[Dodge] * ShareOf(DodgeShare)));
    }

    /// <summary>One number for how strong somebody is: as much as a hero's own body of that kind is worth.</summary>
    public uint Power => (uint)Math.Max(0, (this[Health] / 2 + this[Attack] * 10 + this[Defence] * 20) / 3);
}
