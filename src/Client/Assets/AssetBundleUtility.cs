using System.Collections;

/// <summary>An asset by its pack and its name within; the pack's letter case does not matter.</summary>
public record AssetInfo(string assetBundleName, string name);

/// <summary>A pack that a manifest names, with every other that it needs, directly or not.</summary>
public record AssetBundleInfo(string name, string[] dependentBundles);

/// <summary>
/// Opens the packs of assets, each with those that it needs, and keeps what was taken from them until somebody says that it may
/// go. "At once" holds up the frame; the other way takes some frames and then calls back.
/// </summary>
public partial class AssetBundleUtility : SingletonMonobehaviour<AssetBundleUtility>
{
    const string BuiltIn = "builtin", ManifestEnding = "_assetbundle";
    static readonly string[] kinds = ["audio", "video", "mobeffectshader", "config", "maps", "ui", "lua"];

    sealed record OpenBundle(PackFile Pack, Dictionary<string, LiveObject> Assets);

    readonly Dictionary<string, AssetBundleInfo> m_AssetBundleInfos = [];
    readonly HashSet<string> manifestsRead = [];
    readonly Dictionary<string, OpenBundle> m_AssetBundles = [];

    /// <summary>The manifests are read and the packs of the windows open.</summary>
    public bool initialized { get; private set; }
    public bool initializedUIAssetBundle => initialized;

    static bool IsBuiltIn(string bundle) => bundle.Contains(BuiltIn);
    static string PathOf(string bundle) =>
        IsBuiltIn(bundle) ? AssetVersionUtility.GetBuiltInAssetFilePath(bundle) : AssetVersionUtility.GetAssetFilePath(bundle);

    /// <summary>A damaged file of the store is gone after the first try; of the built-in set the package then has its own.</summary>
    static PackFile? Open(string bundle)
    {
        var path = PathOf(bundle);
        return PackStore.Open(path) ?? (PathOf(bundle) is var other && other != path ? PackStore.Open(other) : null);
    }

    /// <summary>Reads the manifests anew, because their files may have been replaced since.</summary>
    public IEnumerator Initialize()
    {
        foreach (var kind in kinds) ReadManifest(kind);
        yield return Co_LoadAssetBundle(ResourcesPath.windowFileBundleName);
        yield return Co_LoadAssetBundle(ResourcesPath.uiprefabFileBundleName);
        initialized = true;
    }

    public void InitBuiltInAsset() => ReadManifest(BuiltIn);

    /// <summary>After a download has replaced packs of the built-in set. What windows have from them already lives on.</summary>
    public void ReInitBuiltInAsset()
    {
        WindowConfig.Release();
        CloseAllIgnoreWindowConfig.Release();
        PriorityWindowConfig.Release();
        if (!ReadManifest(BuiltIn)) return;
        foreach (var name in m_AssetBundles.Keys.Where(IsBuiltIn).ToArray()) Close(name, withObjects: false);
    }

    /// <summary>The new manifest of a kind takes the place of the old one.</summary>
    bool ReadManifest(string kind)
    {
        manifestsRead.Add(kind);
        var pack = Open(kind + ManifestEnding);
        var manifest = pack?.Load<PackManifest>(ResourcesPath.AssetDependentFileAssetName);
        if (manifest is not null) Register(kind, manifest); else DebugEx.LogErrorFormat("{0} 没有 AssetBundleManifest", PathOf(kind + ManifestEnding));
        pack?.Unload(withObjects: true);
        return manifest is not null;
    }

    void Register(string kind, PackManifest manifest)
    {
        if (kind == BuiltIn) foreach (var old in m_AssetBundleInfos.Keys.Where(IsBuiltIn).ToArray()) m_AssetBundleInfos.Remove(old);
        foreach (var name in manifest.Packs) m_AssetBundleInfos[name] = new(name, manifest.NeedsOf(name));
    }

    /// <summary>A kind whose manifest nobody has read yet is read now: tools and tests run without a start-up before them.</summary>
    public AssetBundleInfo? GetAssetBundleInfo(string assetBundleName)
    {
        if (m_AssetBundleInfos.TryGetValue(assetBundleName, out var known)) return known;
        var kind = KindOf(assetBundleName);
        if (kind != BuiltIn && !kinds.Contains(kind) || manifestsRead.Contains(kind)) return null;
        ReadManifest(kind);
        return m_AssetBundleInfos.GetValueOrDefault(assetBundleName);
    }

    static string KindOf(string bundle) => IsBuiltIn(bundle) ? BuiltIn : bundle.Split('/')[0] switch
    {
        "mob" or "effect" or "graphic" => "mobeffectshader",
        var folder => folder,
    };

    public bool JudgeExistAssetBundle(string assetBundleName) =>
        m_AssetBundles.TryGetValue(assetBundleName.ToLowerInvariant(), out var bundle) && bundle.Pack != null;
    public bool JudgeExistAsset(string assetBundleName, string assetName) => Cached(assetBundleName.ToLowerInvariant(), assetName, null) is not null;

    LiveObject? Cached(string bundle, string asset, Type? type) =>
        m_AssetBundles.TryGetValue(bundle, out var open) && open.Assets.GetValueOrDefault(asset).Live() is { } found
            && type?.IsInstanceOfType(found) != false ? found : null;
}
