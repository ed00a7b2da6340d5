/// <summary>Attributes and upgrades of wings, guards and jades.</summary>
public class SpiritWeaponConfig : TableRow<SpiritWeaponConfig>
{
    public int ItemID, Level;
    public int[] AttrIDList, AttrValueList, AttrColorList;
    public int AttrScore;
    public Int2[] UpCostItem;
    public int NextItemID, NPCID;
    public Vector3 Rotation;
    public float scale;
    public Vector3 RawImgPos;
}
