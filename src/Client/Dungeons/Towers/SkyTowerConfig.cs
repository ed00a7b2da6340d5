/// <summary>A floor of the tower in the clouds.</summary>
public class SkyTowerConfig : TableRow<SkyTowerConfig>
{
    public int floorId, floorIndex;
    public string floorName;
    public int bossId;
    public Int2[] rewards;
    public int levelLimit, fightPower;
}
