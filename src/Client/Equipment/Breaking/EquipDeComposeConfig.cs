/// <summary>The levels that the hero reaches by breaking up equipment.</summary>
public class EquipDeComposeConfig : TableRow<EquipDeComposeConfig>
{
    public int LV, UpNeedExp;
    /// <summary>A JSON object: attribute id (as a quoted number) → total bonus value at this level.</summary>
    public string Attr;
    public Dictionary<int, int> Attributes => field ??= KeyedCells.ReadNumbers(Attr);
}
