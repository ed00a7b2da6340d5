/// <summary>Download priority of each asset file, and the map that needs it.</summary>
public partial class PriorBundleConfig : TableRow<PriorBundleConfig>, IConfigPostProcess
{
    enum Kind { Scene = 1, Mob, Audio, Effect, Video }

    public int id;
    public string AssetABName;
    public int AssetType, Prior, mapId;

    // Filled while the table loads, because the thread that checks files can't call the table's main-thread methods.
    static readonly Dictionary<(Kind, string), PriorBundleConfig> byName = [];
    public void OnConfigParseCompleted() => byName[((Kind)AssetType, AssetABName.ToLowerInvariant())] = this;

    static PriorBundleConfig? Find(Kind kind, string fileName) => byName.GetValueOrDefault((kind, fileName.ToLowerInvariant()));

    /// <summary>
    /// Files with a priority below 2 are needed before the game can start. The others are downloaded while it runs, lowest number first.
    /// </summary>
    public static int GetAssetPrior(AssetVersion.AssetCategory category, string fileName) => category switch
    {
        AssetVersion.AssetCategory.UI => fileName.ToLowerInvariant() == "loadingbg" ? 3 : 0,
        AssetVersion.AssetCategory.Scene => Find(Kind.Scene, fileName)?.Prior ?? 100,
        AssetVersion.AssetCategory.Mob => Find(Kind.Mob, fileName)?.Prior ?? 101,
        AssetVersion.AssetCategory.Effect => Find(Kind.Effect, fileName)?.Prior ?? 102,
        AssetVersion.AssetCategory.Audio => Find(Kind.Audio, fileName)?.Prior ?? 103,
        AssetVersion.AssetCategory.Video => Find(Kind.Video, fileName)?.Prior ?? 104,
        _ => 0,
    };

    /// <summary>The map that needs the file; 0 if it belongs to no map.</summary>
    public static int GetAssetBelongToMap(AssetVersion.AssetCategory category, string fileName) => category switch
    {
        AssetVersion.AssetCategory.Scene => Find(Kind.Scene, fileName)?.mapId ?? 0,
        AssetVersion.AssetCategory.Mob => Find(Kind.Mob, fileName)?.mapId ?? 0,
        AssetVersion.AssetCategory.Effect => Find(Kind.Effect, fileName)?.mapId ?? 0,
        AssetVersion.AssetCategory.Audio => Find(Kind.Audio, fileName)?.mapId ?? 0,
        _ => 0,
    };
}
