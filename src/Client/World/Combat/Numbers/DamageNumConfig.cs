/// <summary>The signs of which numbers over heads are made, by the kind of number. Codes from 57344 on are whole words.</summary>
public partial class DamageNumConfig : TableRow<DamageNumConfig>
{
    public string id;
    public int realm, prefix, plus, minus;
    /// <summary>The digits from 0 to 9.</summary>
    public int[] nums;
}
