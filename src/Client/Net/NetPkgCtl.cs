/// <summary>One line of the packet log for developers.</summary>
public class NetPackage
{
    public enum NetPackagetType { Client = 1, Server, All }

    public ServerType socketType;
    public bool show;
    public string time = "", serverTime = "", content = "", name = "", fields = "";
    public NetPackagetType type;
    public List<string> fieldDetails = [];
}

/// <summary>Packet log for developers. Recording is disabled in this build.</summary>
[HiddenFromLua]
public static class NetPkgCtl
{
    /// <summary>
    /// Counts log entries, not lines of text: with details, one entry takes several lines.
    /// </summary>
    const int MaxLines = 20001;

    static readonly List<NetPackage> packages = [], tempPackages = [];
    public static bool stopRecieve;

    [PublicApi] public static List<NetPackage> GetPackages() => packages;
    [PublicApi] public static List<NetPackage> GetTempPackages() => tempPackages;

    [PublicApi]
    public static void RecordPackage(ServerType socketType, byte[] vBytes, NetPackage.NetPackagetType packType, string packageName, string fields, List<string> fieldDetails) { }

    /// <summary>Writes the log to a file, newest lines first.</summary>
    [PublicApi] public static void WriteAllNetLog(bool details)
    {
        // The name holds only the time of day, so a second log of the same kind with the same time
        // replaces the first.
        var path = $"{StoreRoots.Persistent}/PackageLogs_{(details ? "details" : "abstract")}_{Clocks.Now:HH_mm_ss}.txt";
        // Called as a static method because List has its own Reverse, which would turn the log
        // itself around. Reversing before Take keeps the newest entries when there are more than
        // MaxLines.
        File.WriteAllLines(path, Enumerable.Reverse(packages).Take(MaxLines).Select(one => Line(one, details)));
    }

    /// <summary>
    /// Only Client gets the mark for sent; Server and any other value get the one for received.
    /// </summary>
    static string Line(NetPackage package, bool details) =>
        (package.type == NetPackage.NetPackagetType.Client ? "【发送】\t" : "【接收】\t") + package.time + ":" + package.name
        + (details ? "\r\n" + string.Concat(package.fieldDetails.Select(detail => "\t\t\t" + detail + "\r\n")) : "-->" + package.fields);
}
