using System.Text.RegularExpressions;

/// <summary>Two integers: a key, a position or a range.</summary>
public struct Int2(int x, int y) : IEquatable<Int2>
{
    public static readonly Int2 zero = new(0, 0);
    public int x = x, y = y;

    public int this[int index]
    {
        readonly get => index switch { 0 => x, 1 => y, _ => 0 };
        set { if (index == 0) x = value; else if (index == 1) y = value; }
    }

    /// <summary>Succeeds if the text contains exactly two integers, with any separators.</summary>
    public static bool TryParse(string? text, out Int2 value)
    {
        Span<int> found = stackalloc int[3];
        bool fits = WholeNumbers.Find(text, found) == 2;
        value = fits ? new(found[0], found[1]) : zero;
        return fits;
    }

    public static bool operator ==(Int2 a, Int2 b) => a.x == b.x && a.y == b.y;
    public static bool operator !=(Int2 a, Int2 b) => !(a == b);
    public static Int2 operator +(Int2 a, Int2 b) => new(a.x + b.x, a.y + b.y);
    public static Int2 operator -(Int2 a, Int2 b) => new(a.x - b.x, a.y - b.y);
    public readonly bool Equals(Int2 other) => this == other;
    public override readonly bool Equals(object? other) => other is Int2 value && this == value;
    public override readonly int GetHashCode() => x + y;
    public override readonly string ToString() => $"({x},{y})";
}

/// <summary>Three integers.</summary>
public struct Int3(int x, int y, int z = 0) : IEquatable<Int3>
{
    public static readonly Int3 zero = new(0, 0, 0);
    public int x = x, y = y, z = z;

    public int this[int index]
    {
        readonly get => index switch { 0 => x, 1 => y, 2 => z, _ => 0 };
        set { if (index == 0) x = value; else if (index == 1) y = value; else if (index == 2) z = value; }
    }

    /// <summary>Succeeds if the text contains two or three integers, with any separators.</summary>
    public static bool TryParse(string? text, out Int3 value)
    {
        Span<int> found = stackalloc int[3];
        bool fits = WholeNumbers.Find(text, found) is 2 or 3;
        value = fits ? new(found[0], found[1], found[2]) : zero;
        return fits;
    }

    public static bool operator ==(Int3 a, Int3 b) => a.x == b.x && a.y == b.y && a.z == b.z;
    public static bool operator !=(Int3 a, Int3 b) => !(a == b);
    public static Int3 operator +(Int3 a, Int3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static Int3 operator -(Int3 a, Int3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public readonly bool Equals(Int3 other) => this == other;
    public override readonly bool Equals(object? other) => other is Int3 value && this == value;
    public override readonly int GetHashCode() => x + y + z;
    public override readonly string ToString() => $"({x},{y},{z})";
}

static partial class WholeNumbers
{
    [GeneratedRegex("-?[0-9]+")] private static partial Regex Number();

    /// <summary>
    /// Returns how many integers the text contains and writes the first ones to <c>numbers</c>. Fails if one doesn't fit into 32 bits.
    /// </summary>
    internal static int Find(string? text, Span<int> numbers)
    {
        int count = 0;
        foreach (var at in Number().EnumerateMatches(text))
        {
            if (count < numbers.Length && !int.TryParse(text.AsSpan(at.Index, at.Length), out numbers[count])) return -1;
            count++;
        }
        return count;
    }
}
