/// <summary>Weight of each attribute in the score of a piece, by equipment level, quality, suit and stars.</summary>
public class EquipGSParamConfig : TableRow<EquipGSParamConfig>, IConfigPostProcess
{
    public int ID, EquipClass, EquipColor, IsSuit, Star, BaseEquipMaxHPAddPerC, BaseEquipAtkAddPerC, SuperHitC, SuperHitPerC;
    public int LuckyHitRateC, LuckyHitRateReduceC, LuckPerC, PerLVAtkC, PerLVMaxHPC, DropMoneyPerC, SuperHitReduceC;
    public int SuperHitRateReduceC, HitC, MissC, PetDamPerC, MaxHPPerC, AtkPerC, SkillAtkRateC, SkillAtkRateReduceC;
    public int SkillAddPerAC, SkillAddPerBC, SkillAddPerCC, SkillAddPerDC, SkillAddPerEC, SkillAddPerFC, SkillAddPerGC;
    public int SkillReducePerAC, SkillReducePerBC, SkillReducePerCC, SkillReducePerDC, SkillReducePerEC, SkillReducePerFC;
    public int SkillReducePerGC, ReduceSkillCDPerC, LuckyHitPerC, FaintDefRateC, SuperHitRateC;

    static readonly Dictionary<(int, int, int, int), EquipGSParamConfig> rowsByPieceType = [];

    public void OnConfigParseCompleted() => rowsByPieceType.TryAdd((EquipClass, EquipColor, IsSuit, Star), this);

    public static EquipGSParamConfig? GetGSModel(int lv, int color, int isSuit, int star) =>
        rowsByPieceType.GetValueOrDefault((lv, color, isSuit, star));

    /// <summary>Weights by attribute id; null if all attributes count fully.</summary>
    public static Dictionary<int, int>? GetTagGsProValueDict(int lv, int color, int isSuit, int star) =>
        GetGSModel(lv, color, isSuit, star)?.GetWeights();

    Dictionary<int, int> GetWeights() => new()
    {
        [15] = LuckyHitRateC, [17] = LuckyHitRateReduceC, [52] = PerLVAtkC, [53] = PerLVMaxHPC, [55] = DropMoneyPerC, [14] = SuperHitReduceC, [9] = HitC, [10] = MissC,
        [133] = LuckPerC, [65] = BaseEquipAtkAddPerC, [63] = BaseEquipMaxHPAddPerC, [13] = SuperHitC, [70] = SuperHitPerC, [25] = PetDamPerC, [138] = SuperHitRateReduceC,
        [102] = SkillAddPerAC, [103] = SkillAddPerBC, [104] = SkillAddPerCC, [105] = SkillAddPerDC, [106] = SkillAddPerEC, [107] = SkillAddPerFC, [108] = SkillAddPerGC,
        [109] = SkillReducePerAC, [110] = SkillReducePerBC, [111] = SkillReducePerCC, [112] = SkillReducePerDC, [113] = SkillReducePerEC, [114] = SkillReducePerFC,
        [115] = SkillReducePerGC, [149] = ReduceSkillCDPerC, [140] = LuckyHitPerC, [34] = FaintDefRateC, [12] = SuperHitRateC,
    };
}
