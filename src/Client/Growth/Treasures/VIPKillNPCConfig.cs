/// <summary>How hard a treasure strikes beasts after how many of them.</summary>
public class VIPKillNPCConfig : TableRow<VIPKillNPCConfig>
{
    const long Unit = 100000000;

    public int LV, Exp1, Exp2, MinAtk, MaxAtk;

    /// <summary>Experience that fills this level.</summary>
    public long NeedExp => Exp1 * Unit + Exp2;
}
