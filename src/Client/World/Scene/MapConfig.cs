/// <summary>The maps and what may be done on them.</summary>
public partial class MapConfig : TableRow<MapConfig>
{
    public int MapID;
    public string Name;
    public int LV, realmLevel, MapFBType, LocalReborn, SkillReborn, CanRide, CanOutPet, TeamLimit;
    public Vector3[] BornPoints;
    public int MainTaskID;
    public string MapTaskText;
    public int Camp, AtkType;
}
