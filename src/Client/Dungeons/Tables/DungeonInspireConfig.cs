/// <summary>One inspire (paid attack boost) offer of a data map.</summary>
public class DungeonInspireConfig : TableRow<DungeonInspireConfig>
{
    public int ID, DataMapId, InspireType, InspireCount;
    /// <summary>Formula of the price.</summary>
    public string MoneyCount;

    /// <summary>Price of the next level. Client and practice world use the same method.</summary>
    /// <param name="levels">Levels that were bought so far, with all currencies together.</param>
    public int GetPrice(int levels) => Equation.Calculate<int>(MoneyCount, ("encourageLV", levels));
}

