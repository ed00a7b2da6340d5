using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>How each job looks without equipment and how it fights. Distances and times are in ten-thousandths.</summary>
public partial class JobSetupConfig : TableRow<JobSetupConfig>, IConfigPostProcess
{
    public int Job;
    /// <summary>Clothes, weapon, off-hand.</summary>
    public int[] BaseEquip;
    /// <summary>The common attacks, one after another.</summary>
    public int[] ComAtkIdList;
    public int[] StopAction, CanStopSkillList;
    public string CanBeStopSkillList;
    public int RushMinDist, RushMaxDist, RushSpeed, RushInterval, RushAnimatorSpeed;
    /// <summary>Whom the hero may rush at: 0 all, 1 players, 2 monsters.</summary>
    public int RushTargetType;
    public int ShadowLastTime, ShadowCreateInterval, SearchEnemyDist, MaxSwitchTargetDist;
    public int[] HangupSkillList;
    public string DungeonSkillList;
    /// <summary>{"100":[skills]}: what a hero below that level casts while his player is away.</summary>
    public string OffLineSkillList;
    public int HpPerUseSkill;
    public int[] HpSkillList, GainSkillList;
    public int MoveLimitDist;
    /// <summary>Skills that a roll breaks off.</summary>
    public int[] RollBreakSkillList;
    /// <summary>{"expert skill":effect}</summary>
    public string ExpertSkillEffect;

    static readonly Dictionary<int, int> expertSkillEffect = [];
    static TreasureSkillModel? treasureSkills;

    public void OnConfigParseCompleted()
    {
        if (ExpertSkillEffect is null or "") return;
        foreach (var (skill, effect) in JObject.Parse(ExpertSkillEffect)) expertSkillEffect[Numbers.Read<int>(skill)] = Whole(effect);
    }

    static int Whole(JToken? value) => value is { Type: JTokenType.Integer } ? (int)value : throw new FormatException($"'{value}' is no effect id");

    /// <summary>The effect that a treasure skill of the hero plays since he chose an expert skill for it; 0 for its own.</summary>
    public static int GetExpertSkillChangeEffect(int mainSkillID)
    {
        if (PlayerDatas.Instance.skill.GetSKillById(mainSkillID) is not { } skill) return 0;
        treasureSkills ??= TreasureSkillModel.Instance;
        return treasureSkills.TryGetExpertSkill(skill.typeID, out int expert) ? GetExpertSkillChangeEffectEx(expert) : 0;
    }

    public static int GetExpertSkillChangeEffectEx(int expertSkillID) => expertSkillEffect.GetValueOrDefault(expertSkillID);
}
