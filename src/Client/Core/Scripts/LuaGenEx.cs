/// <summary>The classes that Lua scripts can use: all public classes of the game, and these of the engine.</summary>
public static class LuaGenEx
{
    /// <summary>
    /// Scripts look classes up by their simple name. Two types with the same name would make
    /// ToDictionary throw when this class is first used.
    /// </summary>
    static readonly Dictionary<string, Type> engineClasses = new[]
    {
        typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion), typeof(Tint), typeof(Extent), typeof(Numbers), typeof(Chance),
        typeof(Texts),
        typeof(Clocks), typeof(Waits), typeof(LogBook), typeof(TreeObject), typeof(Transform), typeof(Component), typeof(Curve), typeof(Camera),
        typeof(UIRect), typeof(Picture), typeof(TexturePicture), typeof(Label), typeof(PressButton), typeof(TickBox), typeof(SlideBar),
        typeof(TextEntry),
        typeof(ScrollArea), typeof(RecyclingList), typeof(ListCell), typeof(ScreenSpace),
    }.ToDictionary(type => type.Name);

    /// <summary>
    /// Engine classes win over game classes of the same name. A game class must be public,
    /// including the types around it, and come from this assembly. The hiding attribute isn't
    /// inherited, so a subclass needs its own.
    /// </summary>
    public static Type? FindClass(string name) => engineClasses.GetValueOrDefault(name) ?? (ClassNames.Find(name) is { IsVisible: true } type &&
        type.Assembly == typeof(LuaGenEx).Assembly && !type.IsDefined(typeof(HiddenFromLuaAttribute), inherit: false) ? type : null);
}
