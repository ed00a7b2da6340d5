/// <summary>The attributes of one Sablecrest stone suite level.</summary>
public class SablecrestStoneAttrConfig : TableRow<SablecrestStoneAttrConfig>
{
    public int id, suiteType, suiteLV;
    public int[] attrIDList, attrValueList;
}

