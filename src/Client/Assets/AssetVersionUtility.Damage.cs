// A start looks at the length of packs only, because reading them all would take minutes. What is damaged shows when it is opened.
public static partial class AssetVersionUtility
{
    static AssetVersionUtility() => PackStore.IsWhole = IsWhole;

    /// <summary>A damaged file goes, so that the next start fetches it anew.</summary>
    static bool IsWhole(string path, byte[] content)
    {
        var store = Path.GetFullPath(Paths.ExternalStorePath);
        if (!path.StartsWith(store, StringComparison.Ordinal) || DigestOf(path[store.Length..]) is not { } digest
            || digest.Equals(SafeFiles.Md5(content), StringComparison.OrdinalIgnoreCase)) return true;
        File.Delete(path);
        return false;
    }

    /// <summary>As the list has it; before there is one, as the pack's manifest says in its second line. An older pack that still waits for its successor has none.</summary>
    static string? DigestOf(string key)
    {
        if (assetVersions.Count > 0) return GetAssetVersion(key) is { localValid: true } listed ? listed.md5 : null;
        var manifest = Paths.ExternalStorePath + key + ".manifest";
        return File.Exists(manifest) ? File.ReadLines(manifest).ElementAtOrDefault(1) : null;
    }
}
