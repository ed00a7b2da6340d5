// Enhancement of beast equipment, shared by client and server.
public partial class DogzEquipPlusConfig
{
    /// <summary>Returns the enhancement level for the given experience.</summary>
    /// <param name="experience">Total enhancement experience of the item.</param>
    /// <param name="most">Highest level that the item's quality allows.</param>
    /// <param name="rowOf">Returns the row of the item's slot for a level.</param>
    public static int GetLevel(int experience, int most, Func<int, DogzEquipPlusConfig?> rowOf)
    {
        for (int level = 0; level < most; level++) if (rowOf(level) is not { } row || experience < row.upExpTotal) return level;
        return most;
    }
}

/// <summary>Enhancement experience from consumed items: the normal amount, the doubled amount, and the price in diamonds for doubling it.</summary>
public readonly record struct EnhancementGain(int SingleProficiency, int DoubleProficiency, int Price)
{
    const int ExperienceEffect = 235;

    /// <summary>Returns whether the item gives enhancement experience.</summary>
    public static bool HasExperience(ItemConfig thing) => thing is { Effect1: ExperienceEffect, EffectValueA1: > 0 };

    /// <summary>Returns the experience from consuming the item.</summary>
    /// <param name="before">Enhancement experience already in the item. It is passed on, and such items can't be doubled. Null if the item
    /// was never enhanced.</param>
    public static EnhancementGain Calculate(ItemConfig thing, int count, int? before)
    {
        if (!HasExperience(thing)) return default;
        int plain = thing.EffectValueA1 * count;
        return before is { } own ? new(plain + own, plain + own, 0) : new(plain, plain * 2, thing.EffectValueB1 * count);
    }

    public static EnhancementGain operator +(EnhancementGain gain, EnhancementGain other) =>
        new(gain.SingleProficiency + other.SingleProficiency, gain.DoubleProficiency + other.DoubleProficiency, gain.Price + other.Price);
}
