/// <summary>Experience levels that the hero gains by dismantling equipment.</summary>
public class EquipDeComposeConfig : TableRow<EquipDeComposeConfig>
{
    public int LV, UpNeedExp;
    /// <summary>JSON object: by attribute id, the total bonus at this level.</summary>
    public string Attr;
    public Dictionary<int, int> Attributes => field ??= KeyedCells.ReadNumbers(Attr);
}
