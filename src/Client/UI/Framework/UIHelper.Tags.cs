using System.Text.RegularExpressions;

/// <summary>Adds colour tags to texts, and maps item qualities to colours, icons and grades.</summary>
public static partial class UIHelper
{
    [GeneratedRegex("<color=#[0-9a-zA-Z]+>(.*)</color>", RegexOptions.Singleline)] private static partial Regex m_TextColorRegex { get; }

    // Some colours in texts differ slightly from those of widgets. Yellow has no tag.
    static string? GetTagColour(TextColType type, bool bright) => type switch
    {
        TextColType.Red when !bright => "ff0101",
        TextColType.Gray => "686868",
        TextColType.NavyYellow => null,
        _ when Enum.IsDefined(type) => ToHex(GetUIColor(type, bright)),
        _ => null,
    };

    static string ToHex(Tint colour) =>
        $"{(int)MathF.Round(colour.R * 255):x2}{(int)MathF.Round(colour.G * 255):x2}{(int)MathF.Round(colour.B * 255):x2}";
    static string Tag(string hex, string msg) => $"<color=#{hex}>{msg}</color>";

    /// <summary>Puts the text into a colour tag. Removes one that already surrounds the whole text.</summary>
    public static string AppendColor(TextColType type, string msg, bool bright = false)
    {
        if (m_TextColorRegex.Match(msg) is { Success: true } match && msg.StartsWith("<color=#", StringComparison.OrdinalIgnoreCase)
            && msg.EndsWith("</color>", StringComparison.OrdinalIgnoreCase))
            msg = match.Groups[1].Value;
        return GetTagColour(type, bright) is { } hex ? Tag(hex, msg) : msg;
    }

    static TextColType? GetColourOfQuality(int itemColor) => itemColor switch
    {
        0 or 1 => TextColType.White,
        >= 2 and <= 6 => (TextColType)itemColor,
        9 => TextColType.Green,
        _ => null,
    };

    /// <summary>Items of quality 9 are white here, but green in texts.</summary>
    public static Tint GetUIColor(int itemColor, bool bright = false) =>
        GetUIColor(itemColor is >= 2 and <= 6 ? (TextColType)itemColor : TextColType.White, bright);
    public static string AppendColor(int itemColor, string msg, bool bright = false) =>
        GetColourOfQuality(itemColor) is { } type ? AppendColor(type, msg, bright) : msg;
    /// <summary>Name of the colour for a quality. The texts 42 to 47 are the names for 1 to 6.</summary>
    public static string GetColorNameByItemColor(int itemColor) => itemColor is >= 1 and <= 6 ? Language.Get("Market_Text_" + (41 + itemColor)) : "";

    public static void SetItemBackGround(Picture? _image, int itemColor, int ColorEx = 0)
    {
        var key = itemColor switch
        {
            0 or 1 => "NormalBG",
            2 => "BlueBG",
            3 => "PurpleBG",
            4 => "OrangeBG",
            5 => ColorEx switch { 1 => "RedBGJi", 2 => "RedBGXian", 3 => "RedBGShen", _ => "RedBG" },
            6 => "PinkBG",
            _ => null,
        };
        if (key is not null) _image.SetSprite("Common_Public_Item" + key);
    }

    public static void SetIconWithMoneyType(Picture? _image, int moneyType) => _image.SetSprite("Money_Type_" + moneyType);

    /// <summary>Colours of the elements metal, wood, water, fire and earth.</summary>
    [PublicApi] public static Tint GetPropertyColor(int property) => property switch
    {
        201 => s_Gold,
        202 => s_LightGreen,
        203 => s_DarkBlueColor,
        204 => s_GrayDanLV5,
        205 => s_EarthYellow,
        _ => s_NavyBrown,
    };

    /// <summary>Adds spaces to short names, so that all names have the same width.</summary>
    [PublicApi] public static string GetSuitNameByName(string attrName) => attrName.Length switch
    {
        2 => $"{attrName[0]}        {attrName[1]}",
        3 => $"{attrName[0]}  {attrName[1]}  {attrName[2]}",
        _ => attrName,
    };

    public static string GetGrade(int _star) => _star switch { 2 => "C", 3 => "B", 4 => "A", 5 => "S", _ => "D" };
    public static string GetStar(int star) => star switch { 1 => "D", 2 => "C", 3 => "B", 4 => "A", 5 => "S", _ => "" };
}
