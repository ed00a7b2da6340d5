/// <summary>Attributes of an arena season's treasure, by the hero's reward level in that season.</summary>
public class KingTreasureConfig : TableRow<KingTreasureConfig>
{
    public int ID, MWID, LV;
    public string AddAttr;
    public Dictionary<int, int> Attributes => field ??= ConfigParse.GetDic<int, int>(AddAttr) ?? [];
}

/// <summary>Item that represents a season treasure at one reward level.</summary>
public class KingTreasureItemConfig : TableRow<KingTreasureItemConfig>
{
    public int itemId, rewardLevel;
    public string description, qualityName;
}
