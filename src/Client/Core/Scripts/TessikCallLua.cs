/// <summary>All calls from the game into its scripts. If the scripts don't define a function, the call does nothing, or returns false.</summary>
public static class TessikCallLua
{
    public delegate void GeneralDelegate();
    public delegate bool boolReturnedValueDelegate(int id);
    public delegate void OnRecieveNetPackage(ushort cmd, byte[] bytes, ServerType socketType);

    static OnRecieveNetPackage? onRecieveLuaNetPackage;
    /// <summary>
    /// These stay null until RegisterLuaEvent binds them, and also afterwards if the scripts lack
    /// the function.
    /// </summary>
    static GeneralDelegate? beforePlayerDataInitialize, afterPlayerDataInitialize, switchAccount, playerLoginOk, mapInitOk;
    static boolReturnedValueDelegate? isLuaDungeonVictoryWin, isLuaDungeonDefeatWin, isLuaDailyQuest, gotoLuaDailyQuest;
    /// <summary>
    /// Lets only one thread at a time run the script's package handler.
    /// </summary>
    static readonly Lock lockojb1 = new();

    public static void LaunchStart()
    {
        // Must run before the next line, which looks up the function LaunchStart among the script
        // globals.
        LuaUtility.DoString("manager.Launch", "Launch");
        CallGlobal("LaunchStart");
        // Do runs this script only once, even if LaunchStart is called again, whereas DoString
        // runs its file each time. The editor skips it.
        if (DeviceFacts.Identity != PlatformIdentity.WindowsEditor) LuaUtility.Do("hotfix.hotfix");
    }

    /// <summary>
    /// Runs the scripts that define the hooks, and binds them. Must run before the first connection opens, because the scripts also register the
    /// network commands that they handle.
    /// </summary>
    public static void RegisterLuaEvent()
    {
        // Each script runs before the Bind that follows it, because Bind reads the global at that
        // moment. Calling this method again reruns the scripts and replaces the bound functions.
        LuaUtility.DoString("protocol.manager.LuaProtocalRegister");
        Bind("OnRecieveNetPackage", out onRecieveLuaNetPackage);
        // Unlike the hooks, this table is required. Without it the error ends the method, and the
        // hooks below stay unbound. Its keys are command numbers.
        PackageRegedit.RegisterLua(LuaUtility.Global.Get<Dictionary<ushort, object>>("ProtocalRegister")
            ?? throw new ScriptError("The scripts define no table 'ProtocalRegister'"));
        LuaUtility.DoString("event.AfterPlayerDataInitialize");
        Bind("OnAfterPlayerDataInitialize", out afterPlayerDataInitialize);
        LuaUtility.DoString("event.BeforePlayerDataInitialize");
        Bind("OnBeforePlayerDataInitialize", out beforePlayerDataInitialize);
        LuaUtility.DoString("event.MapInitOk");
        Bind("OnMapInitOk", out mapInitOk);
        LuaUtility.DoString("event.SwitchAccount");
        Bind("OnSwitchAccount", out switchAccount);
        LuaUtility.DoString("event.PlayerLoginOk");
        Bind("OnPlayerLoginOk", out playerLoginOk);
        // One script defines both dungeon functions, so it runs once for two binds. The same goes
        // for the daily quests below.
        LuaUtility.DoString("interface.DungeonInterface");
        Bind("IsLuaDungeonVictoryWin", out isLuaDungeonVictoryWin);
        Bind("IsLuaDungeonDefeatWin", out isLuaDungeonDefeatWin);
        LuaUtility.DoString("interface.DailyQuestInterface");
        Bind("IsLuaDailyQuest", out isLuaDailyQuest);
        Bind("GotoDailyQuest", out gotoLuaDailyQuest);
    }

    public static void ConfigInit()
    {
        LuaUtility.DoString("config.ConfigInit", "ConfigInit");
        // The script has to run first, since the function is looked up only now.
        CallGlobal("ConfigInit");
    }

    /// <summary>
    /// Runs no script itself, so the function must come from one that ran earlier; otherwise
    /// nothing happens.
    /// </summary>
    public static void LaunchPostProcess() => CallGlobal("LaunchPostProcess");

    /// <summary>
    /// Keeps the function found now, or null. A script that redefines the global later has no
    /// effect until it is bound again.
    /// </summary>
    static void Bind<T>(string name, out T? function) where T : Delegate => function = LuaUtility.Global.Get<T>(name);
    /// <summary>
    /// Looks the function up on every call, so it uses the current definition, unlike the bound
    /// hooks.
    /// </summary>
    static void CallGlobal(string name) => LuaUtility.Global.Get<GeneralDelegate>(name)?.Invoke();

    public static void OnBeforePlayerDataInitialize() => beforePlayerDataInitialize?.Invoke();
    public static void OnAfterPlayerDataInitialize() => afterPlayerDataInitialize?.Invoke();
    public static void OnSwitchAccount() => switchAccount?.Invoke();
    public static void OnPlayerLoginOk() => playerLoginOk?.Invoke();
    public static void OnMapInitOk() => mapInitOk?.Invoke();

    /// <summary>True if a script provides the victory window of this dungeon.</summary>
    public static bool IsLuaDungeonVictoryWin(int dataMapId) => isLuaDungeonVictoryWin?.Invoke(dataMapId) ?? false;
    public static bool IsLuaDungeonDefeatWin(int dataMapId) => isLuaDungeonDefeatWin?.Invoke(dataMapId) ?? false;
    public static bool IsLuaDailyQuest(int dailyQuest) => isLuaDailyQuest?.Invoke(dailyQuest) ?? false;
    /// <summary>
    /// Shares the delegate type of the queries, but the returned bool is dropped.
    /// </summary>
    public static void GotoLuaDailyQuest(int dailyquest) => gotoLuaDailyQuest?.Invoke(dailyquest);

    public static void OnRecieveLuaNetPackage(LuaGameNetPack pack)
    {
        // Packages wait here for each other, so a slow handler holds up other threads that deliver
        // one.
        lock (lockojb1) onRecieveLuaNetPackage?.Invoke(pack.cmd, pack.PackBytes, pack.socketType);
    }
}
