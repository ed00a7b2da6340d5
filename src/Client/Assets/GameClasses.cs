using System.Runtime.CompilerServices;

/// <summary>Registers the game's classes, so that layouts, scenes, data assets and patches can refer to them by their short names.</summary>
static class GameClasses
{
#pragma warning disable CA2255  // A module initializer, because tests and tools need the classes too and don't run the game's start-up.
    [ModuleInitializer]
    internal static void RegisterAssembly()
    {
        ClassNames.Add(typeof(GameClasses).Assembly);
        AssetFinder.Add(static name => AssetPacks.Load<DataAsset>("builtin/scriptableobjects", name));
        AssetFinder.Add(static name => AssetPacks.Load<Material>("builtin/materials", name));
        MethodPatches.GetScriptRuntime = static () => LuaUtility.env;
    }
#pragma warning restore CA2255
}
