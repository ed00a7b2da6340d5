public enum TextColType
{
    None, White, Blue, Purple, Orange, Red, Pink, NavyBrown, Green = 9, Black = 10, DarkGreen = 12, NavyYellow, LightGreen, LightYellow, Gray,
}

/// <summary>The named colours of texts.</summary>
public static partial class UIHelper
{
    public static readonly Tint
        s_BrightPinkColor = Tint.Parse("#f6408d"), s_BrightRedColor = Tint.Parse("#ff0303"), s_BrightPurpleColor = Tint.Parse("#da48d5"),
        s_BrightBlueColor = Tint.Parse("#006be3"), s_BrightOrangeColor = Tint.Parse("#ff6701"), s_BrightWhiteColor = Tint.Parse("#686868"),
        s_BrightGreenColor = Tint.Parse("#109d06"), s_DarkPinkColor = Tint.Parse("#ff7c7c"), s_DarkRedColor = Tint.Parse("#fa0101"),
        s_DarkPurpleColor = Tint.Parse("#ec4bf6"), s_DarkBlueColor = Tint.Parse("#31cefb"), s_DarkOrangeColor = Tint.Parse("#f8983b"),
        s_DarkWhiteColor = Tint.Parse("#f7f7f7"), s_DarkGreenColor = Tint.Parse("#35e122"), s_NavyBrown = Tint.Parse("#401c06"),
        s_Black = Tint.Black, s_NavyYellow = Tint.Parse("#ffef47"), s_LightGreen = Tint.Parse("#8ddc11"), s_LightYellow = Tint.Parse("#fff4cd"),
        s_Gray = Tint.Parse("#cccccc"), s_Gold = Tint.Parse("#ffef47"), s_EarthYellow = Tint.Parse("#f8983b");

    /// <summary>Colours of the seven arena ranks, for light and for dark backgrounds.</summary>
    public static readonly Tint
        s_BrightDanLV0 = Tint.Parse("#666666"), s_BrightDanLV1 = Tint.Parse("#9460ff"), s_BrightDanLV2 = Tint.Parse("#0066ff"),
        s_BrightDanLV3 = Tint.Parse("#00b337"),
        s_BrightDanLV4 = Tint.Parse("#ff6600"), s_BrightDanLV5 = Tint.Parse("#ff0000"), s_BrightDanLV6 = Tint.Parse("#ff00f6"),
        s_GrayDanLV0 = Tint.Parse("#dddddd"), s_GrayDanLV1 = Tint.Parse("#7999ff"), s_GrayDanLV2 = Tint.Parse("#00c6ff"),
        s_GrayDanLV3 = Tint.Parse("#66ff00"),
        s_GrayDanLV4 = Tint.Parse("#ff9000"), s_GrayDanLV5 = Tint.Parse("#ff0000"), s_GrayDanLV6 = Tint.Parse("#f000ff");

    /// <param name="bright">True for a light background.</param>
    public static Tint GetUIColor(TextColType type, bool bright = false) => type switch
    {
        TextColType.Blue => bright ? s_BrightBlueColor : s_DarkBlueColor,
        TextColType.Purple => bright ? s_BrightPurpleColor : s_DarkPurpleColor,
        TextColType.Orange => bright ? s_BrightOrangeColor : s_DarkOrangeColor,
        TextColType.Red => bright ? s_BrightRedColor : s_DarkRedColor,
        TextColType.Pink => bright ? s_BrightPinkColor : s_DarkPinkColor,
        TextColType.Green => bright ? s_BrightGreenColor : s_DarkGreenColor,
        TextColType.DarkGreen => s_BrightGreenColor,
        TextColType.NavyBrown => s_NavyBrown,
        TextColType.Black => s_Black,
        TextColType.NavyYellow => s_NavyYellow,
        TextColType.LightGreen => s_LightGreen,
        TextColType.LightYellow => s_LightYellow,
        TextColType.Gray => s_Gray,
        _ => bright ? s_BrightWhiteColor : s_DarkWhiteColor,
    };
}
