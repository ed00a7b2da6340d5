/// <summary>File helpers for assets, downloads and the start-up.</summary>
[HiddenFromLua]
public static class FileExtersion
{
    const string VersionSeparator = "_version_";
    public static readonly string lineSplit = "\r\n";

    public struct LuaConfigData
    {
        public int length;
        public string[] lines;
    }

    public static void MakeSureDirectory(string filePath)
    {
        if (Path.GetDirectoryName(filePath) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
    }

    /// <summary>All files in the folder and its subfolders that match one of the patterns.</summary>
    [PublicApi] public static List<FileInfo>? GetFileInfos(string _path, string[]? _searchPatterns)
    {
        var folder = new DirectoryInfo(_path);
        return _searchPatterns is null || !folder.Exists ? null
            : [.. _searchPatterns.SelectMany(pattern => folder.GetFiles(pattern, SearchOption.AllDirectories))];
    }

    public static void GetAllDirectoryFileInfos(string _path, List<FileInfo> _fileInfos)
    {
        foreach (var entry in new DirectoryInfo(_path).GetFileSystemInfos())
            if (entry is FileInfo file) _fileInfos.Add(file); else GetAllDirectoryFileInfos(entry.FullName, _fileInfos);
    }

    public static string GetFileRelativePath(string _root, string _fileFullName)
    {
        var rest = _fileFullName.Replace('\\', '/').Replace(_root.Replace('\\', '/'), "");
        return rest.StartsWith('/') ? rest[1..] : rest;
    }

    /// <summary>"12_version_skin.png" has version 12. Names without "_version_" have version 0.</summary>
    public static int GetVersionFromFileName(string _fileName)
    {
        int separatorIndex = _fileName.IndexOf(VersionSeparator, StringComparison.Ordinal);
        return separatorIndex >= 0 && int.TryParse(_fileName.AsSpan(0, separatorIndex), out int version) ? version : 0;
    }

    public static string RemoveVersionFromFileFullName(string _fullName) =>
        Path.GetFileName(_fullName).Contains(VersionSeparator) ? GetSiblingPath(_fullName, GetNameWithoutVersion(_fullName)) : _fullName;

    public static string AddVersionToFileFullName(string _fullName, int _version) =>
        GetSiblingPath(_fullName, $"{_version}{VersionSeparator}{GetNameWithoutVersion(_fullName)}");

    static string GetNameWithoutVersion(string fullName)
    {
        var name = Path.GetFileName(fullName);
        int separatorIndex = name.IndexOf(VersionSeparator, StringComparison.Ordinal);
        return separatorIndex < 0 ? name : name[(separatorIndex + VersionSeparator.Length)..];
    }

    static string GetSiblingPath(string fullName, string name) => Path.Combine(Path.GetDirectoryName(fullName) ?? "", name);

    [PublicApi] public static void DirectoryCopy(string _from, string _to)
    {
        if (!Directory.Exists(_from)) return;
        Directory.CreateDirectory(_to);
        foreach (var file in Directory.GetFiles(_from)) File.Copy(file, Path.Combine(_to, Path.GetFileName(file)), overwrite: true);
        foreach (var folder in Directory.GetDirectories(_from)) DirectoryCopy(folder, Path.Combine(_to, Path.GetFileName(folder)));
    }

    public static string GetMD5HashFromFile(string fileName) => HashOrEmpty(SafeFiles.Md5, fileName);
    public static string GetStringMD5Hash(string str) => HashOrEmpty(SafeFiles.Md5OfText, str);

    static string HashOrEmpty(Func<string, string> hash, string of)
    {
        try { return hash(of); }
        catch (Exception failure) { throw new IOException("GetMD5HashFromFile() fail,error:" + failure.Message, failure); }
    }

    [PublicApi] public static LuaConfigData ReadFileAllLines(string path)
    {
        var lines = File.ReadAllLines(path);
        return new() { length = lines.Length, lines = lines };
    }
}

public static class PathUtility
{
    /// <summary>Path such as "A/B/C" below the root object, without the root's own name.</summary>
    public static string GetRelationPath(Transform tranform)
    {
        var names = new Stack<string>();
        for (var at = tranform; at.Parent is { } above; at = above) names.Push(at.Owner.Name);
        return string.Join('/', names);
    }
}
