using System.Globalization;
using System.Text;

public static class StringUtility
{
    public static readonly string[] splitSeparator = ["|"];
    static readonly StringBuilder s_CacheStringBuilder = new();
    static readonly Lock lockObject = new();

    /// <summary>Joins the texts of all objects that aren't null, for keys, file names and messages.</summary>
    public static string Contact(params object?[] _objects)
    {
        lock (lockObject)
        {
            s_CacheStringBuilder.Clear();
            foreach (var one in _objects) s_CacheStringBuilder.Append(one);
            return s_CacheStringBuilder.ToString();
        }
    }

    /// <summary>Levels above the limit start at 1 again, with a prefix in front.</summary>
    [PublicApi] public static string GetLevelString(int _level, int _confine) =>
        _level > _confine ? Language.Get("Nirvana") + Language.Get("Z1024", _level - _confine) : Language.Get("Z1024", _level);

    /// <summary>Formats a speed given in bytes per second.</summary>
    public static string FormatSpeed(float speed) => speed switch
    {
        > 1048576 => FormatOneDecimal(speed / 1048576) + " M/S",
        > 1024 => FormatOneDecimal(speed / 1024) + " KB/S",
        _ => FormatOneDecimal(speed) + " B/S",
    };

    static string FormatOneDecimal(float value) => value.ToString("f1", CultureInfo.InvariantCulture);
}
