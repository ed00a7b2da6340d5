/// <summary>What a soul gives, and how far it has come: later stages are worth more and ask for more.</summary>
public partial class GatherSoulConfig : TableRow<GatherSoulConfig>
{
    public int ID;
    public int[] AttrType;
    public int soulStage;
}

/// <summary>A soul that is made of others.</summary>
public partial class GatherSoulComposeConfig : TableRow<GatherSoulComposeConfig>
{
    public int TagItemID, NeedLV;
    public int[] NeedItem;
    public int NeedSoulSplinters, NeedSoulCore, category;
}

/// <summary>What souls give of one attribute: a formula of their level and what it is multiplied with.</summary>
public partial class GatherSoulPropertyConfig : TableRow<GatherSoulPropertyConfig>
{
    public int AttrType;
    /// <summary>The formula; then by quality, by how many attributes the soul has, an amount by quality, and by stage.</summary>
    public string AttrInfo1, AttrInfo2, AttrInfo3, AttrInfo4, AttrInfo5;
    /// <summary>Its place among others, for each job.</summary>
    public string sort;
}
