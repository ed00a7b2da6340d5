/// <summary>A piece of fashion. It changes the hero's look and gives attributes by star.</summary>
public class FashionDressConfig : TableRow<FashionDressConfig>
{
    public int CoatID;
    public string name;
    /// <summary>Fashion type (its slot on the hero), suit, and the quality tab that lists it.</summary>
    public int type, FashionSuitType, quality;
    public string getWay;
    /// <summary>Item ids by job.</summary>
    public int[] EquipItemID;
    public int UnlockItemID, MaxLV;
    /// <summary>Material needed for each star. The first value unlocks the piece.</summary>
    public int[] CostItemCnt;
    /// <summary>Attributes by star, for example {"1":{"6":120,"7":30}}.</summary>
    public string StarAttr;
    public Dictionary<int, Dictionary<int, int>> AttributesByStar =>
        field ??= new(KeyedCells.Read(StarAttr, static star => KeyedCells.ReadNumbers($"{star}")));
}

/// <summary>Wardrobe level with the experience needed to reach it and its attributes.</summary>
public class FashionDressCabinetConfig : TableRow<FashionDressCabinetConfig>
{
    public int LV, NeedExp;
    public string Attr;
    public Dictionary<int, int> Attributes => field ??= ConfigParse.GetDic<int, int>(Attr) ?? [];
}
