/// <summary>How strong the helpers of a dungeon line are.</summary>
public partial class DungeonHelpBattleConfig : TableRow<DungeonHelpBattleConfig>
{
    public int ID, DataMapID, LineID, RobotFightPower, RobotLV, RobotRealmLV;
    public string RobotCloth;
}
