/// <summary>What opening a chest item costs and how its result is presented.</summary>
public class ChestsConfig : TableRow<ChestsConfig>
{
    public int BoxID, ExpendItemID, ExpendCount, OpenMoney, OpenShow;
}
