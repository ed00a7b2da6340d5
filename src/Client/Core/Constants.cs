public static class Constants
{
    public const float GRAVITY_RATE = 10;
    public const char STR_TAB = '\t';
    public const int PriorityStand = 51, PriorityMove = 50;
    public const float F_BETA = 0.01f, F_GAMMA = 0.001f, F_DELTA = 0.0001f, F_EPSILON = 0.00001f;
    /// <summary>Large experience values are sent as two numbers: the first one times this, plus the second.</summary>
    public const int ExpPointValue = 100000000;

    /// <summary>Position far outside the map, where objects are moved to hide them.</summary>
    public static readonly Vector3 Special_Hide_Position = new(10000, -10000, 10000);
    public static readonly Vector2 DESIGN_RESOLUTION = new(ScreenSpace.DesignWidth, ScreenSpace.DesignHeight);
    /// <summary>Seconds after which an unused model of a window is unloaded.</summary>
    public static readonly int UnUsedRes_Unload_Delay = 300;

    public static AnimationCurveConfig? deadAniCurve => field ??= LoadCurve("DeadFly");
    /// <summary>The white flash of a character that is hit.</summary>
    public static AnimationCurveConfig? hurtAniCurve => field ??= LoadCurve("HurtFlash");
    /// <summary>The height of a jump between two platforms.</summary>
    public static AnimationCurveConfig? zoomAniCurve => field ??= LoadCurve("Zoom");
    public static AnimationCurveConfig? shakeAniCurve => field ??= LoadCurve("Shake");

    static AnimationCurveConfig? LoadCurve(string name) => BuiltInLoader.LoadScriptableObject<AnimationCurveConfig>("Anim_Curve_" + name);
}

public enum PlatformKind { Editor, Android, Iphone, Standalone }

public static class VexalUtility
{
    /// <summary>Always Android, because all platforms use the settings of the Android version.</summary>
    public static PlatformKind flatForm => PlatformKind.Android;
}

public static class ColorUtility
{
    public static readonly Tint dwhite = new(1, 1, 1, 1), dgray = new(0.5f, 0.5f, 0.5f, 1);
    [PublicApi] public static Tint SetR(this Tint color, float r) => color with { R = r };
    [PublicApi] public static Tint SetG(this Tint color, float g) => color with { G = g };
    [PublicApi] public static Tint SetB(this Tint color, float b) => color with { B = b };
    public static Tint SetA(this Tint color, float a) => color with { A = a };
}

/// <summary>General callback types.</summary>
public static class CommonDel
{
    public delegate void Del();
    public delegate void Del1(object obj1);
    public delegate void Del2(object obj1, object obj2);
    public delegate void Del3(object obj1, object obj2, object obj3);
    public delegate bool Del4();
    public delegate bool Del5(object obj1);
    public delegate bool Del6(object obj1, object obj2, object obj3);
    public delegate bool Del7();
}

/// <summary>Marks an integer field that layouts may set by the names of an enumeration.</summary>
[AttributeUsage(AttributeTargets.Field)]
[PublicApi] public sealed class EnumLabelAttribute(Type enumType) : Attribute
{
    public Type enumType { get; } = enumType;
}

/// <summary>Layouts may contain this component, but it does nothing.</summary>
[PublicApi] public class GenerateUICode : Component;

/// <inheritdoc cref="GenerateUICode"/>
public class BasicFunction : Component;
