/// <summary>
/// This value comes from the function configuration, row <paramref name="key"/>, column <paramref name="column"/> of the five.
/// The property's type says how the cell is written: 5, 1.5, text, 3|5|8, 1_100|2_200, (x,y,z), or JSON where it starts with
/// { or [. On a method the attribute hands it the cells from the first on, one for each parameter.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
sealed class TunableAttribute(string key, int column = 1) : Attribute
{
    public string Key => key;
    public int Column => column;
    /// <summary>The number in the cell counts in units of this.</summary>
    public double Scale { get; init; } = 1;
    /// <summary>The property takes one entry of the list in the cell.</summary>
    public int Entry { get; init; } = -1;
    /// <summary>The cell lists the keys, this column the values that belong to them.</summary>
    public int Values { get; init; }
    /// <summary>Times of day, in minutes.</summary>
    public bool Times { get; init; }
    /// <summary>The game does without the row.</summary>
    public bool Optional { get; init; }
}
