using System.Runtime.CompilerServices;

/// <summary>Makes the game's classes known to layouts, scenes, data assets and patches, which name them bare.</summary>
static class GameClasses
{
#pragma warning disable CA2255 // Whoever touches the game at all needs its classes, tests and tools too.
    [ModuleInitializer]
    internal static void Tell()
    {
        ClassNames.Add(typeof(GameClasses).Assembly);
        AssetFinder.Add(static name => Packs.Load<DataAsset>("builtin/scriptableobjects", name));
        AssetFinder.Add(static name => Packs.Load<Surface>("builtin/materials", name));
        MethodPatches.Scripts = static () => LuaUtility.env;
    }
#pragma warning restore CA2255
}
