/// <summary>Random names for simulated heroes.</summary>
public class AncientRobotNameConfig : TableRow<AncientRobotNameConfig>
{
    public int id;
    public string Name;
}
