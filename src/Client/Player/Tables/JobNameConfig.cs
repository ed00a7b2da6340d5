/// <summary>What the jobs are called.</summary>
public class JobNameConfig : TableRow<JobNameConfig>
{
    public int ID;
    public string name;
}
