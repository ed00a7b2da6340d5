using System.Globalization;

/// <summary>What a privilege is worth at a rank, in words.</summary>
public static class VipPrivilegeWords
{
    /// <summary>How a row of the table wants its value told; all other kinds are simply there or not.</summary>
    const int Number = 2, Hundredths = 3, Label = 4, NumberOrNothing = 5, LabelOrNothing = 6;
    const string Nothing = "Null";

    /// <summary>Empty where the value needs no words.</summary>
    public static string Of(VipPrivilegeInfoConfig row, int level, int value)
    {
        var label = VipPrivilegeInfoConfig.GetPrivilegeLabel(row.id, level);
        return row.displayType switch
        {
            Number or NumberOrNothing => Counted(label, value),
            Hundredths => Counted(label, value / 100),
            Label => label,
            LabelOrNothing => label == Nothing ? "" : label,
            _ => "",
        };
    }

    static string Counted(string label, int value) => label == "" ? $"{value}" : string.Format(CultureInfo.InvariantCulture, label, value);

    /// <summary>Nobody of that rank has it.</summary>
    public static bool IsMissing(VipPrivilegeInfoConfig row, int level, int value) => row.displayType switch
    {
        Number or Hundredths or Label => false,
        LabelOrNothing => VipPrivilegeInfoConfig.GetPrivilegeLabel(row.id, level) == Nothing,
        _ => value == 0,
    };
}
