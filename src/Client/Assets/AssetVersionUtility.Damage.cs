// At start-up only the packs of the interface are read, because reading all would take minutes. Damage inside another pack is found when it is
// opened.
public static partial class AssetVersionUtility
{
    static AssetVersionUtility() => PackStore.IsUndamaged = CheckOrDelete;

    /// <summary>Deletes the file if it is damaged, so that the next start downloads it again.</summary>
    static bool CheckOrDelete(string path, byte[] content)
    {
        var store = Path.GetFullPath(Paths.ExternalStorePath);
        if (!path.StartsWith(store, StringComparison.Ordinal) || GetExpectedDigest(path[store.Length..]) is not { } digest
            || digest.Equals(SafeFiles.Md5(content), StringComparison.OrdinalIgnoreCase)) return true;
        File.Delete(path);
        return false;
    }

    /// <summary>
    /// The expected digest: from the resource server's list, or, before that list has arrived, from the second line of the pack's manifest.
    /// Manifests of older packs have no digest.
    /// </summary>
    static string? GetExpectedDigest(string key)
    {
        if (assetVersions.Count > 0) return GetAssetVersion(key) is { localValid: true } listed ? listed.md5 : null;
        var manifest = Paths.ExternalStorePath + key + ".manifest";
        return File.Exists(manifest) ? File.ReadLines(manifest).ElementAtOrDefault(1) : null;
    }
}
