/// <summary>Shared by all loaders: loads an asset of a given type from a pack and logs if it is missing.</summary>
static class Packs
{
    /// <summary>Returns null if the pack has no asset of this name and type.</summary>
    internal static T? Load<T>(string pack, string asset) where T : LiveObject =>
        AssetBundleUtility.Instance.Sync_LoadAsset(pack, asset, typeof(T)) as T;

    /// <param name="asked">Name of the calling method, for the log.</param>
    internal static T? Load<T>(string pack, string asset, string asked) where T : LiveObject
    {
        var found = Load<T>(pack, asset);
        if (found is null) DebugEx.LogErrorFormat(asked + " => 加载不到资源: {0}.", asset);
        return found;
    }
}
