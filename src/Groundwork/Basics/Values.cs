namespace Groundwork;

/// <summary>A colour. Its components are floats, so that they are read back exactly as they were set.</summary>
public record struct Tint(float R, float G, float B, float A = 1)
{
    public static readonly Tint White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    public static Tint FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Parses "#rgb", "#rrggbb" or "#rrggbbaa".</summary>
    public static bool TryParse(string? text, out Tint tint)
    {
        tint = White;
        if (text is not { Length: 4 or 7 or 9 } || text[0] != '#') return false;
        if (!uint.TryParse(text.AsSpan(1), System.Globalization.NumberStyles.AllowHexSpecifier, null, out uint n)) return false;
        tint = text.Length switch
        {
            4 => FromBytes((byte)(n >> 8 & 15) is var r ? (byte)(r * 17) : (byte)0, (byte)((n >> 4 & 15) * 17), (byte)((n & 15) * 17)),
            7 => FromBytes((byte)(n >> 16), (byte)(n >> 8), (byte)n),
            _ => FromBytes((byte)(n >> 24), (byte)(n >> 16), (byte)(n >> 8), (byte)n),
        };
        return true;
    }

    public static Tint Parse(string text) => TryParse(text, out var tint) ? tint : throw new FormatException($"'{text}' is no colour");
    public Tint WithAlpha(float alpha) => this with { A = alpha };
    public static Tint Mix(Tint from, Tint to, float fraction) =>
        new(from.R + (to.R - from.R) * fraction, from.G + (to.G - from.G) * fraction, from.B + (to.B - from.B) * fraction,
        from.A + (to.A - from.A) * fraction);
    public static Tint operator *(Tint a, Tint b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}

/// <summary>A rectangle, given by its lower left corner and its size.</summary>
public record struct Extent(float X, float Y, float Width, float Height)
{
    public readonly float Right => X + Width;
    public readonly float Top => Y + Height;
    public readonly Vector2 Min => new(X, Y);
    public readonly Vector2 Max => new(Right, Top);
    public readonly Vector2 Size => new(Width, Height);
    public readonly Vector2 Center => new(X + Width / 2, Y + Height / 2);
    /// <summary>The left and bottom edges are inside, the right and top edges are not.</summary>
    public readonly bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;
    public static Extent Between(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
}
