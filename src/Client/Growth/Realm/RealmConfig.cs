/// <summary>The realms that heroes break through to, one after another.</summary>
public partial class RealmConfig : TableRow<RealmConfig>
{
    public int Lv;
    public string Name, Img;
    public int Quality, LvLarge;
    public int[] AddAttrType, AddAttrNum;
}
