/// <summary>Characters for the numbers above actors, by kind of number. Codes from 57344 on stand for whole words.</summary>
public partial class DamageNumConfig : TableRow<DamageNumConfig>
{
    public string id;
    public int realm, prefix, plus, minus;
    /// <summary>The digits from 0 to 9.</summary>
    public int[] nums;
}
