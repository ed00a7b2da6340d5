/// <summary>How much each attribute counts in the score of a piece, by the piece's kind.</summary>
public class EquipGSParamConfig : TableRow<EquipGSParamConfig>, IConfigPostProcess
{
    public int ID, EquipClass, EquipColor, IsSuit, Star, BaseEquipMaxHPAddPerC, BaseEquipAtkAddPerC, SuperHitC, SuperHitPerC;
    public int LuckyHitRateC, LuckyHitRateReduceC, LuckPerC, PerLVAtkC, PerLVMaxHPC, DropMoneyPerC, SuperHitReduceC;
    public int SuperHitRateReduceC, HitC, MissC, PetDamPerC, MaxHPPerC, AtkPerC, SkillAtkRateC, SkillAtkRateReduceC;
    public int SkillAddPerAC, SkillAddPerBC, SkillAddPerCC, SkillAddPerDC, SkillAddPerEC, SkillAddPerFC, SkillAddPerGC;
    public int SkillReducePerAC, SkillReducePerBC, SkillReducePerCC, SkillReducePerDC, SkillReducePerEC, SkillReducePerFC;
    public int SkillReducePerGC, ReduceSkillCDPerC, LuckyHitPerC, FaintDefRateC, SuperHitRateC;

    public void OnConfigParseCompleted() { }

    /// <summary>By attribute, how much it counts for pieces of a kind; none when all count as they are.</summary>
    [StandIn("the fight power of equipment")]
    public static Dictionary<int, int>? GetTagGsProValueDict(int lv, int color, int isSuit, int star) => null;
}
