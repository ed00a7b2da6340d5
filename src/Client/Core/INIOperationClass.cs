using System.Text;

/// <summary>Reads and writes INI files, with some helpers for text files.</summary>
[HiddenFromLua]
public static class INIOperationClass
{
    const int MaxListChars = 0x7FFFF, MaxValueChars = 0xFFFF;

    static INIOperationClass() => Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);

    /// <summary>
    /// Writes the value into the buffer and returns its length. Without a section it lists all sections, without a key all keys of the section.
    /// </summary>
    public static int GetPrivateProfileString(string? strTitle, string? strKey, string? strDefaultValue, byte[] buffer, int size, string strFilePath)
    {
        var bytes = Encoding.UTF8.GetBytes(ReadProfile(strTitle, strKey, strDefaultValue, strFilePath, out bool isList));
        int maxLength = Math.Max(0, Math.Min(size, buffer.Length) - (isList ? 2 : 1)), copied = Math.Min(bytes.Length, maxLength);
        Array.Clear(buffer);
        Array.Copy(bytes, buffer, copied);
        return copied;
    }

    /// <inheritdoc cref="GetPrivateProfileString(string?, string?, string?, byte[], int, string)"/>
    public static int GetPrivateProfileString(string? strTitle, string? strKey, string? strDefaultValue, StringBuilder buffer, int size,
        string strFilePath)
    {
        var text = ReadProfile(strTitle, strKey, strDefaultValue, strFilePath, out bool isList);
        int copied = Math.Min(text.Length, Math.Max(0, size - (isList ? 2 : 1)));
        buffer.Clear().Append(text, 0, copied);
        return copied;
    }

    static string ReadProfile(string? title, string? key, string? defaultValue, string path, out bool isList)
    {
        isList = title is null || key is null;
        var file = new ProfileFile(path);
        if (title is null) return JoinWithZeros(file.Sections);
        return key is null ? JoinWithZeros(file.Keys(title)) : file.Get(title, key) ?? defaultValue ?? "";

        static string JoinWithZeros(IEnumerable<string> names) => string.Concat(names.Select(name => name + '\0'));
    }

    public static bool WritePrivateProfileString(string strTitle, string? strKey, string? strValue, string strFilePath)
    {
        new ProfileFile(strFilePath).Set(strTitle, strKey, strValue);
        return true;
    }

    public static List<string> ReadIniArray(string? strTitle, string strFileName)
    {
        var buffer = new byte[MaxListChars];
        GetPrivateProfileString(strTitle, null, null, buffer, MaxListChars, strFileName);
        return [.. Encoding.UTF8.GetString(buffer).Split('\0').TakeWhile(name => !string.IsNullOrWhiteSpace(name))];
    }

    public static List<string> ReadIniTitles(string strFileName, bool RepeatTitle = false) =>
        RemoveDuplicates(ReadIniArray(null, strFileName), RepeatTitle);
    public static List<string> ReadIniKeys(string strTitle, string strFileName, bool RepeatKey = false) =>
        RemoveDuplicates(ReadIniArray(strTitle, strFileName), RepeatKey);
    static List<string> RemoveDuplicates(List<string> names, bool keepsDuplicates) => keepsDuplicates ? names : [.. names.Distinct()];

    public static string ReadIniValue(string strTitle, string strKey, string strDefaultValue, string strFileName)
    {
        var value = new StringBuilder();
        GetPrivateProfileString(strTitle, strKey, strDefaultValue, value, MaxValueChars, strFileName);
        return value.ToString();
    }

    public static void WriteIniValue(string strTitle, string strKey, string? strValue, string strFileName)
    {
        ClearFileReadOnly(strFileName);
        WritePrivateProfileString(strTitle, strKey, strValue, strFileName);
    }

    [PublicApi] public static void DelIniKey(string strTitle, string strKey, string strFileName) =>
        WriteIniValue(strTitle, strKey, null, strFileName);

    public static void DelIniTitle(string strTitle, string strFileName)
    {
        ClearFileReadOnly(strFileName);
        WritePrivateProfileString(strTitle, null, null, strFileName);
    }

    /// <summary>Reads a value from INI text. <paramref name="iCutBlank"/>: 0 trims spaces at both ends, 1 at the start, 2 at the end.</summary>
    public static string ReadIniValue(string? strTitle, string? strKey, string strDefaultValue, string? strIniLines, int iCutBlank)
    {
        if (strTitle is null || strKey is null || strIniLines is null) return strDefaultValue;
        var header = $"[{strTitle.Trim()}]";
        var section = strIniLines.Split('\n').SkipWhile(line => !line.Trim().Equals(header, StringComparison.OrdinalIgnoreCase)).Skip(1)
            .TakeWhile(line => line.Trim() is not ['[', .., ']']);
        var found = section.FirstOrDefault(line => line.TrimStart().Replace(" ", "").StartsWith(strKey + "=", StringComparison.OrdinalIgnoreCase));
        if (found is null) return strDefaultValue;
        var value = found[(found.IndexOf('=') + 1)..];
        return iCutBlank switch { 0 => value.Trim(), 1 => value.TrimStart(), 2 => value.TrimEnd(), _ => value };
    }

    [PublicApi] public static string GetIniFileLines(string strFileName)
    {
        try { return File.ReadAllText(strFileName); }
        catch (Exception) { return ""; }
    }

    /// <summary>True if the text neither starts nor ends with the separator and never has two in a row.</summary>
    [PublicApi] public static bool CheckStringValidity(string strContent, string strIllegalSplit) =>
        !strContent.StartsWith(strIllegalSplit, StringComparison.Ordinal) && !strContent.EndsWith(strIllegalSplit, StringComparison.Ordinal)
        && !strContent.Contains(strIllegalSplit + strIllegalSplit, StringComparison.Ordinal);

    public static void ClearFileReadOnly(string strFilePath) { }
    [PublicApi] public static void ClearDirectoryReadOnly(string strDirectoryPath) { }

    [PublicApi] public static void DelSingleFile(string strFilePath)
    {
        try { File.Delete(strFilePath); }
        catch (Exception) { /* It may be gone, or in use: then it stays. */ }
    }

    /// <summary>The last part of a path that is separated by "\".</summary>
    public static string GetFileName(string strFilePath) => strFilePath.Trim().Split('\\')[^1];

    /// <summary>Removes the extension if <paramref name="bFileSuffix"/> is false; then a name without an extension gives "".</summary>
    public static string GetFileName(string? strFilePath, bool bFileSuffix)
    {
        if (strFilePath is null) return "";
        var name = GetFileName(strFilePath);
        return bFileSuffix ? name : name[..Math.Max(0, name.LastIndexOf('.'))];
    }

    [PublicApi] public static string FormatFileSize(long lFileSize) => lFileSize switch
    {
        >= 1L << 30 => FormatInUnit(lFileSize, 1 << 30) + " GB",
        >= 1L << 20 => FormatInUnit(lFileSize, 1 << 20) + " MB",
        >= 1L << 10 => FormatInUnit(lFileSize, 1 << 10) + " KB",
        _ => Language.Get("FileSize", lFileSize),
    };

    static string FormatInUnit(long size, double unit) => Numbers.Text(Numbers.Round(size / unit, 2, Rounding.HalfEven));

    [PublicApi] public static void CreateFile(string strFilePath, string strContents) =>
        CreateOrModifyFile(strFilePath, strContents, FileMode.Create, Encoding.Default);
    [PublicApi] public static void CreateFile(string strFilePath, string strContents, string strCode) =>
        CreateOrModifyFile(strFilePath, strContents, FileMode.Create, GetEncoding(strCode));
    [PublicApi] public static void ModifyFile(string strFilePath, string strContents) =>
        CreateOrModifyFile(strFilePath, strContents, FileMode.Append, Encoding.Default);
    [PublicApi] public static void ModifyFile(string strFilePath, string strContents, string strCode) =>
        CreateOrModifyFile(strFilePath, strContents, FileMode.Append, GetEncoding(strCode));
    static Encoding GetEncoding(string number) => Encoding.GetEncoding(Numbers.Read<int>(number));

    public static void CreateOrModifyFile(string strFilePath, string sbContent, FileMode fileMode, Encoding encoding)
    {
        FileExtersion.MakeSureDirectory(strFilePath);
        if (File.Exists(strFilePath)) ClearFileReadOnly(strFilePath);
        using var file = new FileStream(strFilePath, fileMode, FileAccess.Write);
        file.Write(encoding.GetBytes(sbContent));
    }
}
