/// <summary>One inspire (paid attack boost) offer of a data map.</summary>
public class DungeonInspireConfig : TableRow<DungeonInspireConfig>
{
    public int ID, DataMapId, InspireType, InspireCount;
    /// <summary>
    /// Cost formula, evaluated by the expression evaluator Equation with the variable "encourageLV" set to the inspire level
    /// already bought (all money types together).
    /// </summary>
    public string MoneyCount;
}

