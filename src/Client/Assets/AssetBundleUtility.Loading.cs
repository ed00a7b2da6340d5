using System.Collections;

// Opens asset packs, loads assets from them, and unloads both.
[HiddenFromLua]
public partial class AssetBundleUtility
{
    /// <summary>
    /// Opens the pack and all packs that it depends on. The manifest lists indirect dependencies as well, so circular ones can't cause an endless
    /// loop.
    /// </summary>
    public void Sync_LoadAssetBundle(string assetBundleName)
    {
        if (JudgeExistAssetBundle(assetBundleName)) return;
        if (GetAssetBundleInfo(assetBundleName) is not { } info)
        {
            DebugEx.LogErrorFormat("Sync_LoadAssetBundle(): {0} 出现错误 => 不存在AssetBundleInfo. ", assetBundleName);
            return;
        }
        foreach (var name in (IEnumerable<string>)[.. info.dependentBundles, assetBundleName])
            if (!JudgeExistAssetBundle(name)) CacheAssetBundle(name, Open(name));
    }

    public void Sync_LoadAll(string assetBundleName) => Sync_LoadAssetBundle(assetBundleName.ToLowerInvariant());

    /// <summary>Opens a pack and loads all its assets, unless the pack is open already.</summary>
    public void Sync_LoadAllAssets(string assetBundleName)
    {
        var name = assetBundleName.ToLowerInvariant();
        if (JudgeExistAssetBundle(name)) return;
        Sync_LoadAssetBundle(name);
        m_AssetBundles.GetValueOrDefault(name)?.Pack.LoadAll();
    }

    public LiveObject? Sync_LoadAsset(AssetInfo assetInfo, Type? type = null) => Sync_LoadAsset(assetInfo.assetBundleName, assetInfo.name, type);

    public LiveObject? Sync_LoadAsset(string assetBundleName, string assetName, Type? type = null)
    {
        var bundle = assetBundleName.ToLowerInvariant();
        if (GetCachedAsset(bundle, assetName, type) is { } known) return known;
        Sync_LoadAssetBundle(bundle);
        var asset = m_AssetBundles.TryGetValue(bundle, out var open) && open.Pack.Contains(assetName, type) ? open.Pack.Load(assetName, type) : null;
        if (asset is null) DebugEx.LogErrorFormat("Sync_LoadAsset(): {0} 出现错误 => null. ", assetName);
        else CacheAsset(open!, assetName, asset);
        return asset;
    }

    /// <summary>Returns true if the pack contains the asset. Doesn't load the asset.</summary>
    public bool ContainsAsset(string assetBundleName, string assetName)
    {
        var bundle = assetBundleName.ToLowerInvariant();
        Sync_LoadAssetBundle(bundle);
        return m_AssetBundles.TryGetValue(bundle, out var open) && open.Pack.Contains(assetName);
    }

    public void Co_LoadAsset(AssetInfo assetInfo, Action<bool, LiveObject?>? callBack) =>
        Co_LoadAsset(assetInfo.assetBundleName, assetInfo.name, callBack);

    /// <summary>
    /// Calls back with the asset, or with false if it can't be loaded. The callback comes before this method returns if the asset is loaded
    /// already, otherwise in a later frame.
    /// </summary>
    public void Co_LoadAsset(string assetBundleName, string assetName, Action<bool, LiveObject?>? callBack)
    {
        var bundle = assetBundleName.ToLowerInvariant();
        if (GetCachedAsset(bundle, assetName, null) is { } known) callBack?.Invoke(true, known);
        else StartRoutine(Co_DoLoadAsset(bundle, assetName, callBack));
    }

    IEnumerator Co_DoLoadAsset(string bundle, string assetName, Action<bool, LiveObject?>? callBack)
    {
        yield return Co_LoadAssetBundle(bundle);
        if (m_AssetBundles.TryGetValue(bundle, out var open) && open.Pack.Contains(assetName))
        {
            // Further requests for the same asset join this queue and get the same object.
            var work = open.Pack.LoadAsync(assetName);
            while (!work.Done) yield return null;
            if (work.Result is { IsDestroyed: false } asset)
            {
                CacheAsset(open, assetName, asset);
                callBack?.Invoke(true, asset);
                yield break;
            }
        }
        callBack?.Invoke(false, null);
    }

    /// <summary>Opens a pack after the packs that it depends on. Parallel requests for the same pack share one attempt and its result.</summary>
    public IEnumerator Co_LoadAssetBundle(string assetBundleName)
    {
        var bundle = assetBundleName.ToLowerInvariant();
        if (JudgeExistAssetBundle(bundle)) yield break;
        if (GetAssetBundleInfo(bundle) is not { } info)
        {
            DebugEx.LogErrorFormat("Co_LoadAssetBundle(): {0}出现错误 => 不存在AssetBundleInfo. ", bundle);
            yield break;
        }
        foreach (var name in (IEnumerable<string>)[.. info.dependentBundles, bundle])
        {
            if (JudgeExistAssetBundle(name)) continue;
            var path = GetPackPath(name);
            DebugEx.LogFormat("Co_LoadAssetBundle(): 将要加载的assetBundle包路径 => {0}", path);
            var work = PackStore.OpenAsync(path);
            while (!work.Done) yield return null;
            if (!JudgeExistAssetBundle(name)) CacheAssetBundle(name, work.Result);
        }
    }

    void CacheAssetBundle(string name, PackFile? pack)
    {
        if (pack is null) { DebugEx.LogErrorFormat("CacheAssetBundle(): {0}出现错误 => 将要缓存的包为 null. ", name); return; }
        m_AssetBundles[name] = new(pack, []);
        DebugEx.LogFormat("CacheAssetBundle(): 成功缓存assetBundle包资源 => {0}. 目前有 {1} 个资源.", name, m_AssetBundles.Count);
    }

    static void CacheAsset(OpenBundle bundle, string assetName, LiveObject asset)
    {
        if (asset is TreeObject template) template.Active = true;
        bundle.Assets[assetName] = asset;
        DebugEx.LogFormat("CacheAsset(): 成功缓存asset => {0}. ", assetName);
    }

    /// <param name="unloadAllLoadedObjects">Also destroys the assets that were loaded from the pack, even if they are in use. Copies of prefabs stay.</param> <param name="includeDependenice">Also closes the packs that it depends on, even if others still need them.</param>
    public void UnloadAssetBundle(string assetBundleName, bool unloadAllLoadedObjects, bool includeDependenice)
    {
        var bundle = assetBundleName.ToLowerInvariant();
        if (!JudgeExistAssetBundle(bundle))
        {
            DebugEx.LogWarningFormat("UnloadAssetBundle(): 要卸载的包不在缓存中或者已经被卸载 => {0}. ", bundle);
            return;
        }
        if (includeDependenice)
            foreach (var name in GetAssetBundleInfo(bundle)?.dependentBundles ?? [])
                if (name != bundle) UnloadAssetBundle(name, unloadAllLoadedObjects, false);
        Close(bundle, unloadAllLoadedObjects);
        DebugEx.LogFormat("UnloadAssetBundle(): 成功卸载assetBundle包 => {0}. ", bundle);
    }

    void Close(string bundle, bool withObjects)
    {
        if (m_AssetBundles.Remove(bundle, out var open)) open.Pack.Unload(withObjects);
    }

    public void UnloadAsset(AssetInfo assetInfo) => UnloadAsset(assetInfo.assetBundleName, assetInfo.name);

    /// <summary>Unloads one asset, so that the next request reads it from the pack again. The pack stays open.</summary>
    public void UnloadAsset(string assetBundleName, string assetName)
    {
        var bundle = assetBundleName.ToLowerInvariant();
        if (GetCachedAsset(bundle, assetName, null) is not { } asset)
        {
            DebugEx.LogWarningFormat("UnloadAsset(): 要卸载的资源不在缓存中 => {0}. ", $"{bundle}@{assetName}");
            return;
        }
        m_AssetBundles[bundle].Assets.Remove(assetName);
        m_AssetBundles[bundle].Pack.Unload(asset);
        DebugEx.LogFormat("UnloadAsset(): 成功卸载asset资源 => {0}. 类型为{1}, 不做其他处理. ", assetName, asset.GetType().Name);
    }

    [PublicApi] public void UnloadAll()
    {
        foreach (var name in m_AssetBundles.Keys.ToArray()) UnloadAssetBundle(name, true, false);
    }
}
