/// <summary>
/// Items that a player can use only a limited number of times: pet stones, mount stones, alchemy elixirs and others. The server counts the uses.
/// </summary>
public partial class AttrFruitConfig : TableRow<AttrFruitConfig>
{
    public int ID, FuncID;
    public Int2[] MaxUseCnt;
    /// <summary>
    /// Increases of the use limit that the player can buy: a JSON array of three-integer arrays (number of the increase, price in items,
    /// additional uses).
    /// </summary>
    public string AddItemMaxCnt;
    public int RecycleExp, FightPowerEx, drugType, Sort;

    /// <summary>Use limit at realm 0, before any increase.</summary>
    public int basicUseLimit => MaxUseCnt is [{ x: 0, y: var limit }, ..] ? limit : 0;
}
