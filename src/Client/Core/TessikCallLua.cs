/// <summary>The fixed set of calls from the game into its scripts.</summary>
public static partial class TessikCallLua
{
    public static void OnRecieveLuaNetPackage(LuaGameNetPack pack) { }
}
