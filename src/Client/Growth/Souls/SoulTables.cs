/// <summary>Attributes of a soul and its stage. Souls of later stages have higher values and costs.</summary>
public partial class GatherSoulConfig : TableRow<GatherSoulConfig>
{
    public int ID;
    public int[] AttrType;
    public int soulStage;
}

/// <summary>Recipe for a soul that is composed from others.</summary>
public partial class GatherSoulComposeConfig : TableRow<GatherSoulComposeConfig>
{
    public int TagItemID, NeedLV;
    public int[] NeedItem;
    public int NeedSoulSplinters, NeedSoulCore, category;
}

/// <summary>Values for one attribute of souls: a formula by level, and factors.</summary>
public partial class GatherSoulPropertyConfig : TableRow<GatherSoulPropertyConfig>
{
    public int AttrType;
    /// <summary>The formula by level, then factors by quality and by number of attributes, a base value by quality, and factors by stage.</summary>
    public string AttrInfo1, AttrInfo2, AttrInfo3, AttrInfo4, AttrInfo5;
    /// <summary>Sort position of the attribute for each job.</summary>
    public string sort;
}
