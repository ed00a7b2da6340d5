/// <summary>What a rune gives, and the floor of the tower that lets it go.</summary>
public partial class RuneConfig : TableRow<RuneConfig>
{
    public int ID;
    public int[] AttrType;
    public int TowerID;
}
