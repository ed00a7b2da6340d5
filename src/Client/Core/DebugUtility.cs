using Vexal.UI;

/// <summary>Who runs the game as a developer, and what the log tells him.</summary>
public static partial class DebugUtility
{
    const string Information = "DesignEnableLog", Warnings = "DesignEnableLogWarning", Errors = "DesignEnableLogError", Overlay = "UIRootDebug";

    sealed class DebugBranch { public int branch = -1; }
    sealed class DebugAuthority { public int dbg; }

    static bool m_DebugAccount;
    static TreeObject? debugRoot;
    static string askedFor = "";

    /// <summary>He reads every step in the log, and it is kept in files.</summary>
    public static bool debugAccount
    {
        get => m_DebugAccount;
        set
        {
            if (m_DebugAccount == value) return;
            m_DebugAccount = value;
            if (value) RunTimeExceptionUtility.Instance.Init();
        }
    }

    /// <summary>The developer's own choice of servers; -1 for none.</summary>
    public static int debugBranch { get; set; } = -1;
    /// <summary>The maker's own testers enter servers that are closed to others.</summary>
    public static bool isWhiteListAccount { get; set; }
    /// <summary>The game enters by itself, each time with another account.</summary>
    public static bool autoLogin { get; private set; }

    static bool IsDebugBuild => VersionConfig.Get().debugVersion;
    static string Beside(string file) => Path.Combine(Path.GetDirectoryName(StoreRoots.Persistent) ?? "", file);

    /// <summary>Developers are who runs a debug build, or has put a file "Debug" beside the game's data.</summary>
    [NoScripts] public static void Init()
    {
        (isWhiteListAccount, debugBranch) = (false, -1);
        var file = Beside("Debug");
        debugAccount = IsDebugBuild || File.Exists(file);
        if (debugAccount && File.Exists(file)) ReadBranch(SafeFiles.ReadText(file));
        DebugEx.EnableLog = debugAccount && LocalSave.GetBool(Information, true);
        DebugEx.EnableLogWarning = debugAccount && LocalSave.GetBool(Warnings, true);
        DebugEx.EnableLogError = debugAccount && LocalSave.GetBool(Errors, true);
        DebugEx.EnableNetLog = false;
        autoLogin = IsDebugBuild && File.Exists(Beside("AutoLogin"));
    }

    /// <summary>An empty file names no branch; what is no proper text counts as empty.</summary>
    static void ReadBranch(string text)
    {
        if (text.Trim() == "") return;
        if (RecordReading.Lenient<DebugBranch>(text) is { } told) debugBranch = told.branch;
        else LogBook.Warning("The file Debug cannot be read: {0}", text);
    }

    static void SetLog(string key, bool isOn, out bool log)
    {
        LocalSave.SetBool(key, isOn);
        log = isOn;
    }

    public static void SetLogAble(bool isOn) => SetLog(Information, isOn, out DebugEx.EnableLog);
    public static void SetLogWarningAble(bool isOn) => SetLog(Warnings, isOn, out DebugEx.EnableLogWarning);
    public static void SetLogErrorAble(bool isOn) => SetLog(Errors, isOn, out DebugEx.EnableLogError);
    public static void SetLogNetAble(bool isOn) => DebugEx.EnableNetLog = isOn;

    /// <summary>Each account is asked for anew. The servers look for themselves; this only opens the door to them.</summary>
    public static void RequestWhiteListAuthority(string account)
    {
        (isWhiteListAccount, askedFor) = (false, account);
        if (!IsDebugBuild) return;
        HttpRequest.Instance.Ask(OutsideServices.Get().testers, "/dbg_player/", (isOk, answer) =>
        {
            if (isOk && askedFor == account) isWhiteListAccount = RecordReading.Lenient<DebugAuthority>(answer)?.dbg == 1;
        }, ("channel", VersionConfig.Get().appId), ("player", account));
    }

    /// <summary>What developers see over the game.</summary>
    [NoScripts] public static void CreateDebugRoot()
    {
        if (!IsDebugBuild || debugRoot.Live() is not null || BuiltInLoader.LoadPrefab(Overlay)?.Copy() is not { } made) return;
        made.Name = Overlay;
        debugRoot = made;
    }
}
