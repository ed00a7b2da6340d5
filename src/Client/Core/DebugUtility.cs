/// <summary>What only developers see.</summary>
public static partial class DebugUtility
{
    public static bool debugAccount { get; set; }

    /// <summary>Developers are who runs a debug build, or has put a file "Debug" beside the game's data. Only they read every step in the log.</summary>
    [NoScripts] public static void Init()
    {
        debugAccount = VersionConfig.Get().debugVersion || File.Exists(Path.Combine(Path.GetDirectoryName(StoreRoots.Persistent) ?? "", "Debug"));
        DebugEx.EnableLog = DebugEx.EnableNetLog = debugAccount;
    }

    /// <summary>The developer's own choice of servers; -1 for none.</summary>
    public static int debugBranch { get; set; } = -1;
    /// <summary>The maker's own testers enter servers that are closed to others.</summary>
    public static bool isWhiteListAccount { get; set; }
    public static void RequestWhiteListAuthority(string account) { }
}
