/// <summary>Shared by all loaders: loads an asset of a given type from a pack and logs if it is missing.</summary>
static class AssetPacks
{
    /// <summary>Returns null if the pack has no asset of this name and type.</summary>
    internal static T? Load<T>(string pack, string asset) where T : LiveObject =>
        AssetBundleUtility.Instance.Sync_LoadAsset(pack, asset, typeof(T)) as T;

    /// <param name="caller">Name of the calling method, for the log.</param>
    internal static T? Load<T>(string pack, string asset, string caller) where T : LiveObject
    {
        var found = Load<T>(pack, asset);
        if (found is null) DebugEx.LogErrorFormat(caller + " => 加载不到资源: {0}.", asset);
        return found;
    }
}
