/// <summary>Level, realm and power of the robots that help on a dungeon line.</summary>
public partial class DungeonHelpBattleConfig : TableRow<DungeonHelpBattleConfig>
{
    public int ID, DataMapID, LineID, RobotFightPower, RobotLV, RobotRealmLV;
    public string RobotCloth;
}
