/// <summary>Features of a build, such as its languages. This table is loaded before the others.</summary>
public class InitialFunctionConfig : TableRow<InitialFunctionConfig>
{
    public string KEY;
    public string Numerical1, Numerical2, Numerical3, Numerical4, Numerical5;
}
