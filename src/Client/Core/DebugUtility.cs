using Vexal.UI;

/// <summary>Detects developers and testers, and stores their log settings.</summary>
public static partial class DebugUtility
{
    const string InfoLogKey = "DesignEnableLog", WarningLogKey = "DesignEnableLogWarning", ErrorLogKey = "DesignEnableLogError",
        OverlayPrefab = "UIRootDebug";

    sealed class DebugBranch { public int branch = -1; }
    sealed class DebugAuthority { public int dbg; }

    static bool m_DebugAccount;
    static TreeObject? debugRoot;
    static string requestedAccount = "";

    /// <summary>True for developers: all log levels are on, and the log is written to files.</summary>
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

    /// <summary>The server branch that the developer has chosen; -1 if none.</summary>
    public static int debugBranch { get; set; } = -1;
    /// <summary>True for accounts of internal testers, who may enter servers that are closed to others.</summary>
    public static bool isWhiteListAccount { get; set; }
    /// <summary>True to log in automatically, with a new account each time.</summary>
    public static bool autoLogin { get; private set; }

    static bool IsDebugBuild => VersionConfig.Get().debugVersion;
    static string GetFileInDataParent(string file) => Path.Combine(Path.GetDirectoryName(StoreRoots.Persistent) ?? "", file);

    /// <summary>Turns on developer mode in debug builds, or if there is a file "Debug" in the folder above the game's data.</summary>
    [HiddenFromLua] public static void Init()
    {
        (isWhiteListAccount, debugBranch) = (false, -1);
        var file = GetFileInDataParent("Debug");
        debugAccount = IsDebugBuild || File.Exists(file);
        if (debugAccount && File.Exists(file)) ReadBranch(SafeFiles.ReadText(file));
        DebugEx.EnableLog = debugAccount && LocalSave.GetBool(InfoLogKey, true);
        DebugEx.EnableLogWarning = debugAccount && LocalSave.GetBool(WarningLogKey, true);
        DebugEx.EnableLogError = debugAccount && LocalSave.GetBool(ErrorLogKey, true);
        DebugEx.EnableNetLog = false;
        autoLogin = IsDebugBuild && File.Exists(GetFileInDataParent("AutoLogin"));
    }

    /// <summary>Reads the branch from the file's text. Empty or invalid text means no branch.</summary>
    static void ReadBranch(string text)
    {
        if (text.Trim() == "") return;
        if (RecordReading.ReadLenient<DebugBranch>(text) is { } settings) debugBranch = settings.branch;
        else LogBook.Warning("The file Debug cannot be read: {0}", text);
    }

    static void SetLog(string key, bool isOn, out bool log)
    {
        LocalSave.SetBool(key, isOn);
        log = isOn;
    }

    public static void SetLogAble(bool isOn) => SetLog(InfoLogKey, isOn, out DebugEx.EnableLog);
    public static void SetLogWarningAble(bool isOn) => SetLog(WarningLogKey, isOn, out DebugEx.EnableLogWarning);
    public static void SetLogErrorAble(bool isOn) => SetLog(ErrorLogKey, isOn, out DebugEx.EnableLogError);
    public static void SetLogNetAble(bool isOn) => DebugEx.EnableNetLog = isOn;

    /// <summary>
    /// Asks the server whether the account is on the white list, once per account. This only shows closed servers in the list; each server checks
    /// the account itself.
    /// </summary>
    public static void RequestWhiteListAuthority(string account)
    {
        (isWhiteListAccount, requestedAccount) = (false, account);
        if (!IsDebugBuild) return;
        HttpRequest.Instance.RequestService(OutsideServices.Get().testers, "/dbg_player/", (isOk, answer) =>
        {
            if (isOk && requestedAccount == account) isWhiteListAccount = RecordReading.ReadLenient<DebugAuthority>(answer)?.dbg == 1;
        }, ("channel", VersionConfig.Get().appId), ("player", account));
    }

    /// <summary>Creates the debug overlay.</summary>
    [HiddenFromLua] public static void CreateDebugRoot()
    {
        if (!IsDebugBuild || debugRoot.IfAlive() is not null || BuiltInLoader.LoadPrefab(OverlayPrefab)?.Copy() is not { } made) return;
        made.Name = OverlayPrefab;
        debugRoot = made;
    }
}
