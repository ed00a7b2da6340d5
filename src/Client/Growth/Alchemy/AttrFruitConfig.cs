/// <summary>
/// Every item whose eating the server counts per player (pet stones, mount stones, alchemy elixirs and the like).
/// </summary>
public partial class AttrFruitConfig : TableRow<AttrFruitConfig>
{
    public int ID, FuncID;
    public Int2[] MaxUseCnt;
    /// <summary>
    /// Over-limit steps of alchemy elixirs: a JSON array of three-integer arrays (step number, count of the over-limit item,
    /// uses that the step adds).
    /// </summary>
    public string AddItemMaxCnt;
    public int RecycleExp, FightPowerEx, drugType, Sort;

    /// <summary>Use limit at realm 0, before any increase.</summary>
    public int basicUseLimit => MaxUseCnt is [{ x: 0, y: var limit }, ..] ? limit : 0;
}
