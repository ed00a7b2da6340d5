/// <summary>Owns the script runtime and loads its files: "event.MapInitOk" is the text asset MapInitOk in the pack lua/event.</summary>
public class LuaUtility : SingletonMonobehaviour<LuaUtility>
{
    const float GCInterval = 1;
    static ScriptRuntime? m_Env;
    float lastGCTime;

    public static ScriptRuntime env => m_Env ??= new() { Loader = FindScript, Classes = LuaGenEx.FindClass };
    public static ScriptTable Global => env.Globals;

    /// <summary>Creates the runtime, and the object that runs its garbage collection.</summary>
    public static void Init() => _ = (env, Instance);

    [PublicApi] public static ScriptTable GetNewTable() => env.NewTable();

    /// <summary>Runs a script file every time it is called.</summary>
    public static void DoString(string _file, string chunkName = "chunk", ScriptTable? _table = null) =>
        env.Run(env.Loader(_file) ?? throw new ScriptError($"There is no script '{_file}'"), chunkName, _table);

    /// <summary>Runs a script file only once; later calls do nothing.</summary>
    public static void Do(string _file, string chunkName = "chunk", ScriptTable? _table = null) => env.Require(_file);

    static string? FindScript(string name)
    {
        if (!ScriptSandbox.IsValidModuleName(name)) throw new ScriptError($"'{name}' is no name of a script");
        int lastDot = name.LastIndexOf('.');
        if (lastDot < 0) throw new ScriptError($"The script '{name}' does not say in which folder it lies");
        var pack = StringUtility.Contact("lua/", name[..lastDot].Replace('.', '/')).ToLowerInvariant();
        if (!ScriptSandbox.MayRun(AssetVersionUtility.GetAssetFilePath(pack), ResourcesPath.Instance.StreamingAssetPath + pack))
            throw new ScriptError($"{pack} was downloaded and is not on the list of trusted packs");
        return AssetPacks.Load<PlainText>(pack, name[(lastDot + 1)..])?.Text;
    }

    protected override void OnStep()
    {
        if (Clocks.Game - lastGCTime <= GCInterval) return;
        env.Collect();
        lastGCTime = Clocks.Game;
    }
}
