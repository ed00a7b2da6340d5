/// <summary>One piece of clothes that only changes how the hero looks.</summary>
public class FashionDressConfig : TableRow<FashionDressConfig>
{
    public int CoatID;
    public string name;
    /// <summary>Its place on the hero, the suit that it belongs to, and the tab that lists it.</summary>
    public int type, FashionSuitType, quality;
    public string getWay;
    /// <summary>By job, the thing that he wears.</summary>
    public int[] EquipItemID;
    public int UnlockItemID, MaxLV;
    /// <summary>Patterns for each star, the first for the piece itself.</summary>
    public int[] CostItemCnt;
    /// <summary>Attributes by star: {"1":{"6":120,"7":30}}.</summary>
    public string StarAttr;
    public Dictionary<int, Dictionary<int, int>> AttributesByStar => field ??= new(KeyedCells.Read(StarAttr, static star => KeyedCells.ReadNumbers($"{star}")));
}

/// <summary>One level of the wardrobe: the experience that leads to it, and what it gives.</summary>
public class FashionDressCabinetConfig : TableRow<FashionDressCabinetConfig>
{
    public int LV, NeedExp;
    public string Attr;
    public Dictionary<int, int> Attributes => field ??= ConfigParse.GetDic<int, int>(Attr) ?? [];
}
