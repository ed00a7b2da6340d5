using System.Globalization;
using System.Reflection;

/// <summary>The kind of login: in InterTest builds testers type an account name; in Release builds players log in through their platform.</summary>
public enum VersionAuthority { InterTest, Release }

/// <summary>How many of the assets are installed with the game. With IngoreDownLoad nothing is ever downloaded.</summary>
public enum InstalledAsset { NullAsset, HalfAsset, FullAsset, IngoreDownLoad }

/// <summary>Facts about this build, from assets/package/VersionConfig.xml.</summary>
public partial class VersionConfig : DataAsset
{
    public const string VERSION_ALTERNATIVE = "1.100.3";
    static VersionConfig? config;

    string m_AppId = "", m_SpID = "", m_Version = "", m_ClientPackageFlag = "", m_GameId = "", m_ProductName = "", m_BundleIdentifier = "",
        m_BanHao = "";
    string m_KeystoreFileName = "", m_KeystoreAlias = "", m_AppleDeveloperTeamID = "", m_BuildTime = "";
    VersionAuthority m_VersionAuthority;
    InstalledAsset m_AssetAccess = InstalledAsset.IngoreDownLoad;
    int m_Branch, m_BuildIndex;
    bool m_PartAssetPackage, m_DebugVersion, m_IsBanShu;
    Vector2 m_LogoPosition;

    public static VersionConfig Get() => config ??= PackageResources.Load<VersionConfig>(nameof(VersionConfig)) ?? new();

    // Some publishing channels replace these values with their own.
    public string appId { get => FirstNonEmpty(SDKUtility.Wend_AppID, m_AppId); internal set => m_AppId = value; }
    public string SpID => FirstNonEmpty(SDKUtility.Wend_SpID, m_SpID);
    /// <summary>Number of the publishing permit, shown on the login screen.</summary>
    public string banHao => FirstNonEmpty(SDKUtility.Wend_BanHao, m_BanHao);

    public VersionAuthority versionAuthority { get => m_VersionAuthority; internal set => m_VersionAuthority = value; }
    public string version => VersionCompare(m_Version, VERSION_ALTERNATIVE);
    public string clientPackageFlag => m_ClientPackageFlag;
    /// <summary>The group of servers and assets that this client uses.</summary>
    public int branch => DebugUtility.debugAccount && DebugUtility.debugBranch >= 0 ? DebugUtility.debugBranch : m_Branch;
    public string gameId => m_GameId != "" ? m_GameId : m_GameId = PackageResources.Text("Game") ?? "Mtvo";
    public InstalledAsset assetAccess { get => m_AssetAccess; set => m_AssetAccess = value; }
    public bool partAssetPackage { get => m_PartAssetPackage; set => m_PartAssetPackage = value; }
    public string productName => m_ProductName;
    public string bundleIdentifier => m_BundleIdentifier;
    public bool debugVersion { get => m_DebugVersion; set => m_DebugVersion = value; }
    /// <summary>True in the version for the regulator's review, in which many features are disabled.</summary>
    public bool isBanShu { get => m_IsBanShu; set => m_IsBanShu = value; }
    public string buildTime { get => m_BuildTime; set => m_BuildTime = value; }
    public int buildIndex { get => m_BuildIndex; set => m_BuildIndex = value; }
    public Vector2 logoPosition => m_LogoPosition;

    // Only used to build the packages. The passwords of the signing keys are deliberately not stored here.
    public string keystoreFileName => m_KeystoreFileName;
    public string keystoreAlias => m_KeystoreAlias;
    public string appleDeveloperTeamID => m_AppleDeveloperTeamID;

    static string FirstNonEmpty(string channelValue, string text) => channelValue != "" ? channelValue : text;

    /// <summary>Returns the higher of two versions. One with more parts always counts as higher.</summary>
    public static string VersionCompare(string a, string b)
    {
        var (first, second) = (a.Split('.'), b.Split('.'));
        if (first.Length != second.Length) return first.Length > second.Length ? a : b;
        return Value(first) > Value(second) ? a : b;
    }

    static int Value(string[] parts) => parts.Aggregate(0, static (sum, part) => unchecked(sum * 1000 + Number(part)));
    static int Number(string text) => int.TryParse(text, out int number) ? number : 0;

    /// <summary>Converts "1.100.3" to 1100003.</summary>
    [PublicApi] public static int GetVersionNumber(string version) =>
        version.Split('.').Zip([1_000_000, 1000, 1], static (part, weight) => unchecked(Number(part) * weight)).Sum();

    /// <summary>Reads one line of the list of builds. Stops at a cell that should be a number and isn't; values read before it stay.</summary>
    public void Read(string row)
    {
        var cells = row.Split('\t');
        if (cells.Length < 3) throw new FormatException("The line describes no build");
        try
        {
            m_AppId = cells[2];
            m_VersionAuthority = (VersionAuthority)ReadInt(3);
            (m_Version, m_ClientPackageFlag, m_Branch) = (cells[4], cells[5], ReadInt(6));
            (m_AssetAccess, m_PartAssetPackage) = ((InstalledAsset)ReadInt(8), ReadInt(9) == 1);
            (m_ProductName, m_BundleIdentifier) = (cells[10], cells[11]);
            (m_KeystoreFileName, m_KeystoreAlias, m_AppleDeveloperTeamID) = (cells[12], cells[14], cells[16]);
            (m_DebugVersion, m_IsBanShu) = (ReadInt(17) == 1, ReadInt(18) == 1);
            var position = cells[19].Trim('(', ')').Split(',');
            m_LogoPosition = new(ReadFloat(position, 0), ReadFloat(position, 1));
            (m_BanHao, m_SpID) = (cells[20], cells[21]);
        }
        catch (Exception wrong) when (wrong is FormatException or OverflowException or IndexOutOfRangeException) { DebugEx.Log(wrong); }

        int ReadInt(int cell) => int.Parse(cells[cell], CultureInfo.InvariantCulture);
        static float ReadFloat(string[] position, int index) =>
            index < position.Length && float.TryParse(position[index], NumberStyles.Float, CultureInfo.InvariantCulture, out float part) ? part : 0;
    }

    /// <summary>Copies all settings except the game's id and the build number.</summary>
    [HiddenFromLua] public static void Copy(VersionConfig from, VersionConfig to)
    {
        var (game, index) = (to.m_GameId, to.m_BuildIndex);
        foreach (var field in typeof(VersionConfig).GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            field.SetValue(to, field.GetValue(from));
        (to.m_GameId, to.m_BuildIndex) = (game, index);
    }
}
