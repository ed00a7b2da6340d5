/// <summary>A map and what is allowed on it.</summary>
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
