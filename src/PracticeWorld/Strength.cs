namespace PracticeWorld;

/// <summary>A hero's values by the numbers that tables name them with: "6" is health wherever a thing, a gem or a suit gives it.</summary>
public sealed class Strength
{
    public const int Health = 6, Attack = 7, Defence = 8, Aim = 9, Dodge = 10, AgainstBeasts = 67;

    readonly Dictionary<int, int> values = [];

    public int this[int property]
    {
        get => values.GetValueOrDefault(property);
        set => values[property] = value;
    }

    public void Add(int property, int value) => this[property] += value;

    /// <summary>One number for how strong somebody is: as much as a hero's own body of that kind is worth.</summary>
    public uint Power => (uint)Math.Max(0, (this[Health] / 2 + this[Attack] * 10 + this[Defence] * 20) / 3);
}
