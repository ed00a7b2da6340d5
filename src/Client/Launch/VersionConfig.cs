public enum VersionAuthority { InterTest, Release }

/// <summary>What this build is.</summary>
public partial class VersionConfig
{
    static readonly VersionConfig config = new();

    public VersionAuthority versionAuthority;
    public bool isBanShu, debugVersion;
    public string appId = "", gameId = "", SpID = "", version = "1.100.3", clientPackageFlag = "", productName = "";
    public int branch, buildIndex;

    public static VersionConfig Get() => config;
}
