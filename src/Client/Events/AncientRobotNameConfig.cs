/// <summary>Names for heroes that the game plays itself.</summary>
public class AncientRobotNameConfig : TableRow<AncientRobotNameConfig>
{
    public int id;
    public string Name;
}
