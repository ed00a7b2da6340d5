/// <summary>What all loaders do: take an asset of a kind out of a pack, and say who missed it.</summary>
static class Packs
{
    /// <summary>None when the pack holds nothing of that name and kind.</summary>
    internal static T? Load<T>(string pack, string asset) where T : LiveObject => AssetBundleUtility.Instance.Sync_LoadAsset(pack, asset, typeof(T)) as T;

    /// <param name="asked">The loader's own name, for the log.</param>
    internal static T? Load<T>(string pack, string asset, string asked) where T : LiveObject
    {
        var found = Load<T>(pack, asset);
        if (found is null) DebugEx.LogErrorFormat(asked + " => 加载不到资源: {0}.", asset);
        return found;
    }
}
