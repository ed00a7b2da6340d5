/// <summary>
/// An INI file, read and written like the Windows profile functions do it: names ignore case, ";" starts a comment, quotes around values are
/// removed. All other lines stay unchanged.
/// </summary>
sealed class ProfileFile(string path)
{
    /// <summary>
    /// The file is read only here, and a missing one counts as empty. All queries scan this list,
    /// and the next Set overwrites whatever was changed on disk in the meantime.
    /// </summary>
    readonly List<string> lines = File.Exists(path) ? [.. File.ReadAllLines(path)] : [];

    public IEnumerable<string> Sections => lines.Select(ParseSectionName).OfType<string>();

    /// <summary>
    /// Comments and lines without "=" give no key and drop out. An unknown section gives an empty
    /// sequence.
    /// </summary>
    public IEnumerable<string> Keys(string section) =>
        FindSectionLines(section) is var (from, to) ? lines[from..to].Select(line => Split(line)?.Key).OfType<string>() : [];

    /// <summary>
    /// Find only returns lines that Split could parse, so its result can't be null here. "key="
    /// gives an empty string, a missing key gives null.
    /// </summary>
    public string? Get(string section, string key) => Find(section, key) is >= 0 and var at ? RemoveQuotes(Split(lines[at])!.Value.Value) : null;

    /// <summary>A null value deletes the key. A null key deletes the whole section.</summary>
    public void Set(string section, string? key, string? value)
    {
        if (key is null) RemoveSection(section);
        else if (Find(section, key) is >= 0 and var at) { if (value is null) lines.RemoveAt(at); else lines[at] = $"{key}={value}"; }
        else if (value is not null) Add(section, $"{key}={value}");
        // The whole file is written on each call, even if nothing changed, and every line then
        // ends in CR LF.
        SafeFiles.Write(path, string.Concat(lines.Select(line => line + "\r\n")));
    }

    void Add(string section, string line)
    {
        if (FindSectionLines(section) is not var (from, to))
        {
            lines.Add($"[{section}]");
            lines.Add(line);
            return;
        }
        while (to > from && string.IsNullOrWhiteSpace(lines[to - 1])) to--;
        // Blank lines before the next header stay behind the new entry. With the header at 0,
        // "a=1" at 1, a blank at 2 and the next header at 3, "to" drops from 3 to 2.
        lines.Insert(to, line);
    }

    void RemoveSection(string section)
    {
        // The range leaves out the header, so removal starts one line earlier and takes one line
        // more.
        if (FindSectionLines(section) is var (from, to)) lines.RemoveRange(from - 1, to - from + 1);
    }

    int Find(string section, string key)
    {
        if (FindSectionLines(section) is var (from, to))
            for (int i = from; i < to; i++)
                if (string.Equals(Split(lines[i])?.Key, key.Trim(), StringComparison.OrdinalIgnoreCase)) return i;
        return -1;
    }

    /// <summary>Range of the section's lines, without its header.</summary>
    (int From, int To)? FindSectionLines(string section)
    {
        int head = lines.FindIndex(line => string.Equals(ParseSectionName(line), section.Trim(), StringComparison.OrdinalIgnoreCase));
        if (head < 0) return null;
        // If the header is the last line, the search starts at the end of the list, which is
        // allowed and finds nothing.
        int next = lines.FindIndex(head + 1, line => ParseSectionName(line) is not null);
        return (head + 1, next < 0 ? lines.Count : next);
    }

    static string? ParseSectionName(string line) => line.Trim() is ['[', .. var name, ']'] ? name.Trim() : null;

    static (string Key, string Value)? Split(string line)
    {
        int separator = line.IndexOf('=');
        // Only the first "=" separates, so "a=b=c" has the key "a" and the value "b=c".
        return separator < 0 || line.TrimStart().StartsWith(';') ? null : (line[..separator].Trim(), line[(separator + 1)..].Trim());
    }

    /// <summary>
    /// The pattern needs two characters, so a lone quote stays. Only one pair is removed.
    /// </summary>
    static string RemoveQuotes(string value) => value is ['"', .., '"'] or ['\'', .., '\''] ? value[1..^1] : value;
}
