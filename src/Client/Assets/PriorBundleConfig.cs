/// <summary>How early a file of art is downloaded, and to which map it belongs.</summary>
public partial class PriorBundleConfig : TableRow<PriorBundleConfig>, IConfigPostProcess
{
    enum Kind { Scene = 1, Mob, Audio, Effect, Video }

    public int id;
    public string AssetABName;
    public int AssetType, Prior, mapId;

    // Filled while the table loads, because the check of the files asks from another thread.
    static readonly Dictionary<(Kind, string), PriorBundleConfig> byName = [];
    public void OnConfigParseCompleted() => byName[((Kind)AssetType, AssetABName.ToLowerInvariant())] = this;

    static PriorBundleConfig? Find(Kind kind, string fileName) => byName.GetValueOrDefault((kind, fileName.ToLowerInvariant()));

    /// <summary>Below 2 the game cannot begin without it; the others come while it runs, the smallest number first.</summary>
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

    /// <summary>0 for what belongs to no map.</summary>
    public static int GetAssetBelongToMap(AssetVersion.AssetCategory category, string fileName) => category switch
    {
        AssetVersion.AssetCategory.Scene => Find(Kind.Scene, fileName)?.mapId ?? 0,
        AssetVersion.AssetCategory.Mob => Find(Kind.Mob, fileName)?.mapId ?? 0,
        AssetVersion.AssetCategory.Effect => Find(Kind.Effect, fileName)?.mapId ?? 0,
        AssetVersion.AssetCategory.Audio => Find(Kind.Audio, fileName)?.mapId ?? 0,
        _ => 0,
    };
}
