/// <summary>What a treasure of a duelling season gives, by how well its owner has fought.</summary>
public class KingTreasureConfig : TableRow<KingTreasureConfig>
{
    public int ID, MWID, LV;
    public string AddAttr;
    public Dictionary<int, int> Attributes => field ??= ConfigParse.GetDic<int, int>(AddAttr) ?? [];
}

/// <summary>A thing that stands for such a treasure, in one of its grades.</summary>
public class KingTreasureItemConfig : TableRow<KingTreasureItemConfig>
{
    public int itemId, rewardLevel;
    public string description, qualityName;
}
