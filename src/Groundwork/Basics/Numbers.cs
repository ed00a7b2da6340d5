using System.Globalization;

namespace Groundwork;

/// <summary>What becomes of the rest when a number is rounded. Rules of the game differ, so each caller says which it means.</summary>
public enum Rounding { HalfEven, HalfAway, Up, Down, Cut }

/// <summary>
/// Numbers as the game's rules and files mean them: casts that wrap instead of stopping at the largest value, few digits in
/// texts, no minus before a zero, a point for the fraction in every language.
/// </summary>
public static class Numbers
{
    static readonly CultureInfo plain = CultureInfo.InvariantCulture;

    // A plain cast of a float stops at the ends of the range; these keep the low bits, like casts between whole numbers do.
    public static int WrapInt(double value) => (int)(long)value;
    public static uint WrapUInt(double value) => (uint)(long)value;
    public static ulong WrapULong(double value) => value >= long.MaxValue ? (ulong)value : (ulong)(long)value;

    /// <summary>Stops at the ends of the range, where a plain cast of a whole number would wrap.</summary>
    public static int HoldInt(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);

    public static double Round(double value, int digits, Rounding mode) => mode switch
    {
        Rounding.HalfEven => Math.Round(value, digits, MidpointRounding.ToEven),
        Rounding.HalfAway => Math.Round(value, digits, MidpointRounding.AwayFromZero),
        Rounding.Up => Math.Round(value, digits, MidpointRounding.ToPositiveInfinity),
        Rounding.Down => Math.Round(value, digits, MidpointRounding.ToNegativeInfinity),
        _ => Math.Round(value, digits, MidpointRounding.ToZero),
    };

    public static int RoundInt(double value, Rounding mode) => (int)Round(value, 0, mode);

    /// <summary>At most seven digits, as files and windows show a float.</summary>
    public static string Text(float value) => (value + 0f).ToString("G7", plain);
    /// <summary>At most fifteen digits.</summary>
    public static string Text(double value) => (value + 0d).ToString("G15", plain);
    /// <summary>Always so many digits after the point.</summary>
    public static string Text(double value, int digits, Rounding mode) => (Round(value, digits, mode) + 0d).ToString("F" + digits, plain);

    /// <summary>A number that must stand there as its kind is written: no fraction for whole numbers, no separators.</summary>
    public static bool TryRead<T>(string? text, out T value) where T : struct, INumber<T> => T.TryParse(text, StyleOf<T>(), plain, out value);

    public static T Read<T>(string? text) where T : struct, INumber<T> =>
        TryRead(text, out T value) ? value : throw new FormatException($"'{text}' is no {typeof(T).Name}");

    public static T ReadOr<T>(string? text, T otherwise = default) where T : struct, INumber<T> => TryRead(text, out T value) ? value : otherwise;

    static NumberStyles StyleOf<T>() =>
        typeof(T) == typeof(float) || typeof(T) == typeof(double) || typeof(T) == typeof(decimal) ? NumberStyles.Float : NumberStyles.Integer;
}
