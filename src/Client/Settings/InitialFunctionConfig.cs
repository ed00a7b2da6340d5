/// <summary>What a build offers, known before the other tables: its languages among them.</summary>
public class InitialFunctionConfig : TableRow<InitialFunctionConfig>
{
    public string KEY;
    public string Numerical1, Numerical2, Numerical3, Numerical4, Numerical5;
}
