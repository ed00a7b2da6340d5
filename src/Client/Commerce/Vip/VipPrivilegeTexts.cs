using System.Globalization;

/// <summary>Formats the value of a privilege as text.</summary>
public static class VipPrivilegeTexts
{
    /// <summary>Display types from the table. All other types only show whether the hero has the privilege.</summary>
    const int Number = 2, Hundredths = 3, Label = 4, NumberOrNothing = 5, LabelOrNothing = 6;
    const string Nothing = "Null";

    /// <summary>Text for the value; empty if a check mark is enough.</summary>
    public static string Format(VipPrivilegeInfoConfig row, int level, int value)
    {
        var label = VipPrivilegeInfoConfig.GetPrivilegeLabel(row.id, level);
        return row.displayType switch
        {
            Number or NumberOrNothing => FormatNumber(label, value),
            Hundredths => FormatNumber(label, value / 100),
            Label => label,
            LabelOrNothing => label == Nothing ? "" : label,
            _ => "",
        };
    }

    static string FormatNumber(string label, int value) => label == "" ? $"{value}" : string.Format(CultureInfo.InvariantCulture, label, value);

    /// <summary>True if heroes of this VIP level don't have the privilege.</summary>
    public static bool IsMissing(VipPrivilegeInfoConfig row, int level, int value) => row.displayType switch
    {
        Number or Hundredths or Label => false,
        LabelOrNothing => VipPrivilegeInfoConfig.GetPrivilegeLabel(row.id, level) == Nothing,
        _ => value == 0,
    };
}
