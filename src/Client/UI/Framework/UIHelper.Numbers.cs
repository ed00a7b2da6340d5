// Formats large numbers in a short form.
public static partial class UIHelper
{
    const double HundredMillion = 100000000, TenThousand = 10000, Thousand = 1000;
    /// <summary>
    /// Language key of the units for thousands, such as "k|M|B|T". In languages without this text, numbers are grouped by ten thousand.
    /// </summary>
    internal const string ThousandUnitsKey = "NumberSteps";

    /// <summary>Three significant digits with a unit, such as "22.9k" or "2.29" with the unit for ten thousand.</summary>
    public static string ReplaceLargeNum(double num) =>
        FormatInThousands(num, roundDown: false) ?? FormatInUnit(num / HundredMillion, "L1070")
        ?? (num >= TenThousand ? FormatInUnit(num / TenThousand, "L1071") : null)
            ?? FormatNumber(num, 2);

    /// <summary>Like <see cref="ReplaceLargeNum"/>, but numbers below a million are written in full.</summary>
    public static string ReplaceXianYuanCoinsNum(double num) =>
        Round(num / TenThousand, 2) < 100 ? FormatNumber(num, 2)
        : FormatInThousands(num, roundDown: false) ?? FormatInUnit(num / HundredMillion, "L1070") ?? FormatInUnit(num / TenThousand, "L1071")!;

    /// <param name="roundDown">True to round down, so that players never see more than they have.</param> <returns>Null if the number is below ten
    /// thousand, or if the language doesn't group by thousand.</returns>
    internal static string? FormatInThousands(double num, bool roundDown)
    {
        if (num < TenThousand || LanguageConfig.Get(ThousandUnitsKey)?.content is not { Length: > 0 } names) return null;
        var unitNames = names.Split('|');
        int unitIndex = 0;
        for (num /= Thousand; RoundToThreeDigits(num) >= Thousand && unitIndex < unitNames.Length - 1; num /= Thousand) unitIndex++;
        return Numbers.Text((float)RoundToThreeDigits(num)) + unitNames[unitIndex];

        double RoundToThreeDigits(double value)
        {
            double scale = value >= 100 ? 1 : value >= 10 ? 10 : 100;
            return (roundDown ? Math.Floor(value * scale) : Math.Round(value * scale, MidpointRounding.ToEven)) / scale;
        }
    }

    static string? FormatInUnit(double units, string key) => Round(units, 2) switch
    {
        >= 100 => FormatNumber(units, 0) + Language.Get(key),
        >= 10 => FormatNumber(units, 1) + Language.Get(key),
        >= 1 => FormatNumber(units, 2) + Language.Get(key),
        _ => null,
    };

    static double Round(double value, int places) => Math.Round(value, places, MidpointRounding.ToEven);
    static string FormatNumber(double value, int places) => Numbers.Text((float)Round(value, places));
}
