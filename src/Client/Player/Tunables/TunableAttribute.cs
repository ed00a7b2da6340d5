/// <summary>
/// Reads the value from the function configuration: row <paramref name="key"/>, column <paramref name="column"/> of the five. The type of the
/// property decides how the cell is parsed: 5, 1.5, text, 3|5|8, 1_100|2_200, (x,y,z), or JSON if it starts with { or [. A method with the
/// attribute is called with the cells from the first column on, one for each parameter.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
sealed class TunableAttribute(string key, int column = 1) : Attribute
{
    public string Key => key;
    public int Column => column;
    /// <summary>Factor for the number in the cell.</summary>
    public double Scale { get; init; } = 1;
    /// <summary>Index of the entry to take if the cell holds a list.</summary>
    public int EntryIndex { get; init; } = -1;
    /// <summary>Column with the values of a dictionary. The cell itself then only lists the keys.</summary>
    public int ValuesColumn { get; init; }
    /// <summary>The cell holds times of day, which are converted to minutes.</summary>
    public bool AreTimesOfDay { get; init; }
    /// <summary>The row may be missing from the table.</summary>
    public bool IsOptional { get; init; }
}
