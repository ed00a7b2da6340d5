using System.Globalization;

namespace Groundwork;

/// <summary>How a number is rounded. The game's rules differ, so each caller must choose. Cut drops the fraction.</summary>
public enum Rounding { HalfEven, HalfAway, Up, Down, Cut }

/// <summary>
/// Converts numbers as the game's rules and files require: casts wrap around on overflow, texts have few digits, there is no "-0", and the
/// decimal separator is always a point.
/// </summary>
public static class Numbers
{
    static readonly CultureInfo plain = CultureInfo.InvariantCulture;

    // A normal cast from a floating-point number stops at the largest value. These keep the lower bits, like casts between integers.
    public static int WrapInt(double value) => (int)(long)value;
    public static uint WrapUInt(double value) => (uint)(long)value;
    public static ulong WrapULong(double value) => value >= long.MaxValue ? (ulong)value : (ulong)(long)value;

    public static double Round(double value, int digits, Rounding mode) => mode switch
    {
        Rounding.HalfEven => Math.Round(value, digits, MidpointRounding.ToEven),
        Rounding.HalfAway => Math.Round(value, digits, MidpointRounding.AwayFromZero),
        Rounding.Up => Math.Round(value, digits, MidpointRounding.ToPositiveInfinity),
        Rounding.Down => Math.Round(value, digits, MidpointRounding.ToNegativeInfinity),
        _ => Math.Round(value, digits, MidpointRounding.ToZero),
    };

    public static int RoundInt(double value, Rounding mode) => (int)Round(value, 0, mode);

    /// <summary>With at most seven significant digits.</summary>
    public static string Text(float value) => (value + 0f).ToString("G7", plain);
    /// <summary>With at most fifteen significant digits.</summary>
    public static string Text(double value) => (value + 0d).ToString("G15", plain);
    /// <summary>With a fixed number of decimal places.</summary>
    public static string Text(double value, int digits, Rounding mode) => (Round(value, digits, mode) + 0d).ToString("F" + digits, plain);

    /// <summary>Parses a number. The whole text must be a number of type T: no decimal places for integers, and no thousands separators.</summary>
    public static bool TryRead<T>(string? text, out T value) where T : struct, INumber<T> => T.TryParse(text, GetStyle<T>(), plain, out value);

    public static T Read<T>(string? text) where T : struct, INumber<T> =>
        TryRead(text, out T value) ? value : throw new FormatException($"'{text}' is no {typeof(T).Name}");

    public static T ReadOr<T>(string? text, T otherwise = default) where T : struct, INumber<T> => TryRead(text, out T value) ? value : otherwise;

    static NumberStyles GetStyle<T>() =>
        typeof(T) == typeof(float) || typeof(T) == typeof(double) || typeof(T) == typeof(decimal) ? NumberStyles.Float : NumberStyles.Integer;
}
