namespace Vexal.UI;

/// <summary>Imprints are a resource of the hero. Some attacks add them, some skills consume them, and they disappear after a while.</summary>
public class YinJiModel : Model, IBeforePlayerDataInitialize
{
    const float SecondsPerMillisecond = 0.001f;

    /// <summary>Number of imprints that the main interface showed last.</summary>
    public int yinjiCountBuf { get; set; }
    /// <summary>Game time at which the imprints disappear.</summary>
    public float yinjiEndTime { get; set; }

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public void OnBeforePlayerDataInitialize() => (yinjiCountBuf, yinjiEndTime) = (0, 0);

    public void BeginFadeAway() => yinjiEndTime = Clocks.Game + Hero.yinjiTime * SecondsPerMillisecond;

    /// <summary>Returns the number of imprints that the skill needs at any level.</summary>
    public static bool NeedsImprints(int skillId, out int count) =>
        GeneralDefine.skillYinjis.TryGetValue(SkillConfig.Get(skillId)?.SkillTypeID ?? skillId, out count);

    /// <summary>Returns whether the hero can use the skill. Only the wood variant of a skill needs imprints.</summary>
    public bool IsSkillYinjiEnough(int skillId) => NeedsImprints(skillId, out int neededCount)
        && TreasureSkillModel.Instance.TryGetExpertSkill(skillId, out int expertSkill)
        && TalentHelper.RequireProperty(SkillConfig.Get(expertSkill)) == (int)PropertyType.Wood && Hero.yinjiCount >= neededCount;
}
