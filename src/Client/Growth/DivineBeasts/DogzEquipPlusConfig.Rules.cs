// How gifts grow by care. The server reckons with the same.
public partial class DogzEquipPlusConfig
{
    /// <summary>The level that so much care makes, of those that the gift's quality allows.</summary>
    /// <param name="rowOf">The rows of its place, by level.</param>
    public static int LevelAfter(int care, int most, Func<int, DogzEquipPlusConfig?> rowOf)
    {
        for (int level = 0; level < most; level++) if (rowOf(level) is not { } row || care < row.upExpTotal) return level;
        return most;
    }
}

/// <summary>What a gift gets from the things that are spent on it, and what it costs in diamonds to get twice as much from them.</summary>
public readonly record struct Care(int SingleProficiency, int DoubleProficiency, int Price)
{
    const int Gives = 235;

    /// <summary>Other things of the beasts would be spent for nothing.</summary>
    public static bool IsIn(ItemConfig thing) => thing is { Effect1: Gives, EffectValueA1: > 0 };

    /// <param name="before">What the thing has got itself, which goes on with it; none for one that nobody has cared for. Only that can be doubled.</param>
    public static Care Of(ItemConfig thing, int count, int? before)
    {
        if (!IsIn(thing)) return default;
        int plain = thing.EffectValueA1 * count;
        return before is { } own ? new(plain + own, plain + own, 0) : new(plain, plain * 2, thing.EffectValueB1 * count);
    }

    public static Care operator +(Care one, Care other) =>
        new(one.SingleProficiency + other.SingleProficiency, one.DoubleProficiency + other.DoubleProficiency, one.Price + other.Price);
}
