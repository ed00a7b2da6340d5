/// <summary>Opens the packs of assets and keeps what was taken from them.</summary>
public partial class AssetBundleUtility : SingletonMonobehaviour<AssetBundleUtility>
{
    public void UnloadAssetBundle(string assetBundleName, bool unloadAllLoadedObjects, bool includeDependenice) { }
}
