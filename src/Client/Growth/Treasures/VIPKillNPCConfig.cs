/// <summary>Level of the treasure that raises damage against monsters, with its damage range.</summary>
public class VIPKillNPCConfig : TableRow<VIPKillNPCConfig>
{
    const long Unit = 100000000;

    public int LV, Exp1, Exp2, MinAtk, MaxAtk;

    /// <summary>Experience needed for the next level.</summary>
    public long NeedExp => Exp1 * Unit + Exp2;
    public string DamageText => MinAtk == MaxAtk ? $"+{MinAtk}" : $"+{MinAtk} to +{MaxAtk}";
}
