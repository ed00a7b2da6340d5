public static class VectorUtility
{
    [PublicApi] public static Vector3 SetX(this Vector3 vector3, float x) => vector3 with { X = x };
    [PublicApi] public static Vector3 SetY(this Vector3 vector3, float y) => vector3 with { Y = y };
    [PublicApi] public static Vector3 SetZ(this Vector3 vector3, float z) => vector3 with { Z = z };
    [PublicApi] public static Vector2 SetX(this Vector2 vector2, float x) => vector2 with { X = x };
    [PublicApi] public static Vector2 SetY(this Vector2 vector2, float y) => vector2 with { Y = y };

    /// <summary>Angle in degrees between "up" and the direction from one point to the other; negative to the right.</summary>
    public static float VectorAngle(Vector2 to, Vector2 from)
    {
        var direction = to - from;
        float length = direction.Length();
        if (length < 1e-15f) return 0;
        float angle = MathF.Acos(Math.Clamp(direction.Y / length, -1, 1)) * 180 / MathF.PI;
        return direction.X > 0 ? -angle : angle;
    }

    /// <summary>Parses "(1.5,2,3)". Missing or invalid parts are 0.</summary>
    public static Vector3 Vector3Parse(string? input)
    {
        if (string.IsNullOrEmpty(input)) return Vector3.Zero;
        var parts = input.Replace("(", "").Replace(")", "").Split(',');
        return new(ReadPart(0), ReadPart(1), ReadPart(2));

        float ReadPart(int index) => index < parts.Length ? Numbers.ReadOr<float>(parts[index]) : 0;
    }
}
