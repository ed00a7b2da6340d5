using System.Globalization;

// Formats large amounts of money.
public partial class ItemLogicUtility
{
    /// <summary>Amounts are rounded down, so that the player never sees more than he has.</summary>
    public string OnChangeCoinsUnit(ulong money)
    {
        if (UIHelper.FormatInThousands(money, roundDown: true) is { } shortText) return shortText;
        var digits = money.ToString(CultureInfo.InvariantCulture);
        switch (digits.Length)
        {
            case <= 4: return digits;
            case <= 6: return Shorten(money, 4) + Language.Get("KnapS114");
            case <= 8: return money / 10_000 + Language.Get("KnapS114");
            case <= 10: return Shorten(money, 8) + Language.Get("KnapS115");
            case <= 12: return money / 100_000_000 + Language.Get("KnapS115");
            case <= 18: return Shorten(money, 12) + Language.Get("KnapS126");
        }
        ServerTipDetails.DisplayNormalTip(Language.Get("KnapS127"));
        return digits;
    }

    static string Shorten(ulong money, int zeros) => ((decimal)money / (decimal)Math.Pow(10, zeros)) switch
    {
        var value => (Math.Truncate(value * 100) / 100).ToString("0.00", CultureInfo.InvariantCulture).Replace(".00", ""),
    };

    [PublicApi] public double numto2Decimals(double value) => Math.Truncate(value * 100) / 100;
}
