// Enhancement of beast equipment, shared by client and server.
public partial class DogzEquipPlusConfig
{
    /// <summary>Returns the enhancement level for the given experience.</summary>
    /// <param name="experience">Total enhancement experience of the item.</param>
    /// <param name="maxLevel">Highest level that the item's quality allows.</param>
    /// <param name="getRow">Returns the row of the item's slot for a level.</param>
    public static int GetLevel(int experience, int maxLevel, Func<int, DogzEquipPlusConfig?> getRow)
    {
        for (int level = 0; level < maxLevel; level++) if (getRow(level) is not { } row || experience < row.upExpTotal) return level;
        return maxLevel;
    }
}

/// <summary>Enhancement experience from consumed items: the normal amount, the doubled amount, and the price in diamonds for doubling it.</summary>
public readonly record struct EnhancementGain(int SingleProficiency, int DoubleProficiency, int Price)
{
    const int ExperienceEffect = 235;

    /// <summary>Returns whether the item gives enhancement experience.</summary>
    public static bool HasExperience(ItemConfig item) => item is { Effect1: ExperienceEffect, EffectValueA1: > 0 };

    /// <summary>Returns the experience from consuming the item.</summary>
    /// <param name="passedOn">Enhancement experience already in the item. It is passed on, and such items can't be doubled. Null if the item
    /// was never enhanced.</param>
    public static EnhancementGain Calculate(ItemConfig item, int count, int? passedOn)
    {
        if (!HasExperience(item)) return default;
        int itemExperience = item.EffectValueA1 * count;
        return passedOn is { } extra ? new(itemExperience + extra, itemExperience + extra, 0)
            : new(itemExperience, itemExperience * 2, item.EffectValueB1 * count);
    }

    public static EnhancementGain operator +(EnhancementGain gain, EnhancementGain other) =>
        new(gain.SingleProficiency + other.SingleProficiency, gain.DoubleProficiency + other.DoubleProficiency, gain.Price + other.Price);
}
