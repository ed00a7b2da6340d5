using System.Collections;

/// <summary>Names an asset by its pack and its name in the pack. The letter case of the pack's name does not matter.</summary>
public record AssetInfo(string assetBundleName, string name);

/// <summary>A pack of a manifest, with all packs that it depends on directly or indirectly.</summary>
public record AssetBundleInfo(string name, string[] dependentBundles);

/// <summary>
/// Opens asset packs with their dependencies and caches the loaded assets until they are unloaded. Methods that begin with "Sync_" block the
/// frame; those that begin with "Co_" take several frames and call back.
/// </summary>
public partial class AssetBundleUtility : SingletonMonobehaviour<AssetBundleUtility>
{
    const string BuiltInKind = "builtin", ManifestSuffix = "_assetbundle";
    static readonly string[] kinds = ["audio", "video", "mobeffectshader", "config", "maps", "ui", "lua"];

    sealed record OpenBundle(PackFile Pack, Dictionary<string, LiveObject> Assets);

    readonly Dictionary<string, AssetBundleInfo> m_AssetBundleInfos = [];
    readonly HashSet<string> manifestsRead = [];
    readonly Dictionary<string, OpenBundle> m_AssetBundles = [];

    /// <summary>True once the manifests are read and the packs of the windows are open.</summary>
    public bool initialized { get; private set; }
    public bool initializedUIAssetBundle => initialized;

    static bool IsBuiltIn(string bundle) => bundle.Contains(BuiltInKind);
    static string GetPackPath(string bundle) =>
        IsBuiltIn(bundle) ? AssetVersionUtility.GetBuiltInAssetFilePath(bundle) : AssetVersionUtility.GetAssetFilePath(bundle);

    /// <summary>
    /// Opens a pack file. <see cref="PackStore.Open"/> deletes a damaged download. The second path then leads to the copy in the game's package.
    /// </summary>
    static PackFile? Open(string bundle)
    {
        var path = GetPackPath(bundle);
        return PackStore.Open(path) ?? (GetPackPath(bundle) is var other && other != path ? PackStore.Open(other) : null);
    }

    /// <summary>Reads all manifests again, because a download may have replaced their files.</summary>
    public IEnumerator Initialize()
    {
        foreach (var kind in kinds) ReadManifest(kind);
        yield return Co_LoadAssetBundle(ResourcesPath.windowFileBundleName);
        yield return Co_LoadAssetBundle(ResourcesPath.uiprefabFileBundleName);
        initialized = true;
    }

    public void InitBuiltInAsset() => ReadManifest(BuiltInKind);

    /// <summary>Call this after a download has replaced built-in packs. Assets that windows already use stay loaded.</summary>
    public void ReInitBuiltInAsset()
    {
        WindowConfig.Release();
        CloseAllIgnoreWindowConfig.Release();
        PriorityWindowConfig.Release();
        if (!ReadManifest(BuiltInKind)) return;
        foreach (var name in m_AssetBundles.Keys.Where(IsBuiltIn).ToArray()) Close(name, withObjects: false);
    }

    /// <summary>Reads the manifest of one kind of assets and replaces the earlier one.</summary>
    bool ReadManifest(string kind)
    {
        manifestsRead.Add(kind);
        var pack = Open(kind + ManifestSuffix);
        var manifest = pack?.Load<PackManifest>(ResourcesPath.AssetDependentFileAssetName);
        if (manifest is not null) Register(kind, manifest);
        else DebugEx.LogErrorFormat("{0} 没有 AssetBundleManifest", GetPackPath(kind + ManifestSuffix));
        pack?.Unload(withObjects: true);
        return manifest is not null;
    }

    void Register(string kind, PackManifest manifest)
    {
        if (kind == BuiltInKind) foreach (var old in m_AssetBundleInfos.Keys.Where(IsBuiltIn).ToArray()) m_AssetBundleInfos.Remove(old);
        foreach (var name in manifest.Packs) m_AssetBundleInfos[name] = new(name, manifest.GetDependencies(name));
    }

    /// <summary>
    /// Returns a pack's entry in the manifest. Reads the manifest first if necessary, because tools and tests don't run the game's start-up.
    /// </summary>
    public AssetBundleInfo? GetAssetBundleInfo(string assetBundleName)
    {
        if (m_AssetBundleInfos.TryGetValue(assetBundleName, out var known)) return known;
        var kind = GetKind(assetBundleName);
        if (kind != BuiltInKind && !kinds.Contains(kind) || manifestsRead.Contains(kind)) return null;
        ReadManifest(kind);
        return m_AssetBundleInfos.GetValueOrDefault(assetBundleName);
    }

    static string GetKind(string bundle) => IsBuiltIn(bundle) ? BuiltInKind : bundle.Split('/')[0] switch
    {
        "mob" or "effect" or "graphic" => "mobeffectshader",
        var folder => folder,
    };

    public bool JudgeExistAssetBundle(string assetBundleName) =>
        m_AssetBundles.TryGetValue(assetBundleName.ToLowerInvariant(), out var bundle) && bundle.Pack != null;
    public bool JudgeExistAsset(string assetBundleName, string assetName) =>
        GetCachedAsset(assetBundleName.ToLowerInvariant(), assetName, null) is not null;

    LiveObject? GetCachedAsset(string bundle, string asset, Type? type) =>
        m_AssetBundles.TryGetValue(bundle, out var open) && open.Assets.GetValueOrDefault(asset).IfAlive() is { } found
            && type?.IsInstanceOfType(found) != false ? found : null;
}
