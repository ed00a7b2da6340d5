/// <summary>Names of the jobs.</summary>
public class JobNameConfig : TableRow<JobNameConfig>
{
    public int ID;
    public string name;
}
