using System.Globalization;
using Newtonsoft.Json.Linq;

public enum GestureType { Left, Right, Up, Down }

/// <summary>Geometry helpers. The ground is the x-z plane, and most methods ignore the height y.</summary>
public static class MathUtility
{
    // 18 years.
    const int AdultDays = 6574;

    public static Vector3 Rotate90_XZ_CW(Vector3 v) => new(v.Z, v.Y, -v.X);
    public static Vector3 Rotate90_XZ_CCW(Vector3 v) => new(-v.Z, v.Y, v.X);
    [PublicApi] public static Vector3 Rotate180_XZ(Vector3 v) => new(-v.X, v.Y, -v.Z);

    /// <summary>Direction of a swipe. An exact diagonal counts as down.</summary>
    public static GestureType GetGestureDirection(Vector2 start, Vector2 end)
    {
        var (x, y) = (end.X - start.X, end.Y - start.Y);
        if (y < x && y > -x) return GestureType.Right;
        if (y > x && y < -x) return GestureType.Left;
        return y > x && y > -x ? GestureType.Up : GestureType.Down;
    }

    /// <summary>Height after falling for this many seconds, starting at rest.</summary>
    [PublicApi] public static float FreeFall(float startY, float time) => startY - 5 * time * time;

    /// <summary>Factor by which the interface is taller on screens that are narrower than designed; 1 on all others.</summary>
    [PublicApi] public static float CalculateRefrenceScale(Vector2 designWH)
    {
        float width = ScreenSpace.Width, height = ScreenSpace.Height;
        return height / width > designWH.Y / designWH.X ? designWH.X / width * height / designWH.Y : 1;
    }

    /// <summary>The squared distance on the ground.</summary>
    public static float CalDistance(Vector3 srcPos, Vector3 desPos) => WithoutHeight(srcPos - desPos).LengthSquared();
    /// <inheritdoc cref="CalDistance"/>
    public static float DistanceSqrtXZ(Vector3 p1, Vector3 p2) => CalDistance(p1, p2);

    public static bool GetBitValue(uint value, ushort index) => (value & 1u << CheckBitIndex(index)) != 0;
    [PublicApi] public static int SetBitValue(int value, ushort index, bool bitValue) => bitValue ? value | 1 << CheckBitIndex(index)
        : value & ~(1 << CheckBitIndex(index));
    static int CheckBitIndex(ushort index) => index < 32 ? index : throw new ArgumentOutOfRangeException(nameof(index));

    public static bool IsPointInsideRectangel(Vector3 point, Vector3 rectStart, Vector3 rectEnd) =>
        point.X > rectStart.X && point.X < rectEnd.X && point.Z > rectStart.Z && point.Z < rectEnd.Z;

    /// <summary>The server divides a full turn into 256 steps.</summary>
    public static Quaternion GetClientRotationFromAngle(float angle) => Angle.ToRotation(new(0, Math.Clamp(angle * 1.40625f, 0, 359), 0));

    public static Vector3 ForwardXZ(Vector3 target, Vector3 self)
    {
        var direction = WithoutHeight(target - self);
        float length = direction.Length();
        return length < 0.00001f ? Vector3.Zero : direction / length;
    }

    [PublicApi] public static bool IsSameDir(Vector3 vec1, Vector3 vec2) => Vector3.Dot(WithoutHeight(vec1), WithoutHeight(vec2)) > 0;
    [PublicApi] public static bool OppositeDir(Vector3 vec1, Vector3 vec2) => Vector3.Dot(WithoutHeight(vec1), WithoutHeight(vec2)) < 0;
    static Vector3 WithoutHeight(Vector3 v) => v with { Y = 0 };

    public static int Power(int a, int e)
    {
        int product = 1;
        for (int i = 0; i < e; i++) product = unchecked(product * a);
        return product;
    }

    /// <summary>
    /// Reads the birth date from an 18-character identity number. Returns false if the date is invalid or less than 18 years ago. Numbers of
    /// other lengths pass, because they contain no readable date.
    /// </summary>
    public static bool CheckAdult(string? idNumber)
    {
        if (string.IsNullOrEmpty(idNumber)) return false;
        if (idNumber.Length != 18) return true;
        return DateTime.TryParseExact(idNumber.AsSpan(6, 8), "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var birth)
            && (Clocks.Now - birth).TotalDays >= AdultDays;
    }

    [PublicApi] public static float GetFloatFromJson(JToken? j) => j?.Type switch
    {
        JTokenType.Float => (float)(double)j,
        JTokenType.Integer => (long)j is >= int.MinValue and <= int.MaxValue and var whole ? whole : 0,
        _ => 0,
    };
}
