using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>Appearance of each job without equipment, and its fight settings. Distances and times are in ten-thousandths.</summary>
public partial class JobSetupConfig : TableRow<JobSetupConfig>, IConfigPostProcess
{
    public int Job;
    /// <summary>Items for clothes, weapon and off-hand.</summary>
    public int[] BaseEquip;
    /// <summary>The basic attacks in the order of the combo.</summary>
    public int[] ComAtkIdList;
    public int[] StopAction, CanStopSkillList;
    public string CanBeStopSkillList;
    public int RushMinDist, RushMaxDist, RushSpeed, RushInterval, RushAnimatorSpeed;
    /// <summary>Targets of the hero's rush: 0 all, 1 players, 2 monsters.</summary>
    public int RushTargetType;
    public int ShadowLastTime, ShadowCreateInterval, SearchEnemyDist, MaxSwitchTargetDist;
    public int[] HangupSkillList;
    public string DungeonSkillList;
    /// <summary>{"100":[skills]}: skills that a hero below level 100 casts while his player is offline.</summary>
    public string OffLineSkillList;
    public int HpPerUseSkill;
    public int[] HpSkillList, GainSkillList;
    public int MoveLimitDist;
    /// <summary>Skills that a dodge roll interrupts.</summary>
    public int[] RollBreakSkillList;
    /// <summary>{"expert skill":effect}: the effect that replaces the one of the main skill.</summary>
    public string ExpertSkillEffect;

    static readonly Dictionary<int, int> expertSkillEffect = [];
    static TreasureSkillModel? treasureSkills;

    public void OnConfigParseCompleted()
    {
        if (ExpertSkillEffect is null or "") return;
        foreach (var (skill, effect) in JObject.Parse(ExpertSkillEffect)) expertSkillEffect[Numbers.Read<int>(skill)] = ReadEffectId(effect);
    }

    static int ReadEffectId(JToken? value) =>
        value is { Type: JTokenType.Integer } ? (int)value : throw new FormatException($"'{value}' is no effect id");

    /// <summary>The effect that the hero's treasure skill plays because of the expert skill chosen for it, or 0 for its own effect.</summary>
    public static int GetExpertSkillChangeEffect(int mainSkillID)
    {
        if (PlayerDatas.Instance.skill.GetSKillById(mainSkillID) is not { } skill) return 0;
        treasureSkills ??= TreasureSkillModel.Instance;
        return treasureSkills.TryGetExpertSkill(skill.typeID, out int expert) ? GetExpertSkillChangeEffectEx(expert) : 0;
    }

    public static int GetExpertSkillChangeEffectEx(int expertSkillID) => expertSkillEffect.GetValueOrDefault(expertSkillID);
}
