namespace Vexal.UI;

/// <summary>Imprints: some blows leave them on the hero, some skills want so many of them, and after a while they fade.</summary>
public class YinJiModel : Model, IBeforePlayerDataInitialize
{
    const float Milliseconds = 0.001f;

    /// <summary>How many the main interface showed last.</summary>
    public int yinjiCountBuf { get; set; }
    /// <summary>When they will have faded, by the clock of the program.</summary>
    public float yinjiEndTime { get; set; }

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public void OnBeforePlayerDataInitialize() => (yinjiCountBuf, yinjiEndTime) = (0, 0);

    public void BeginFadeAway() => yinjiEndTime = Clocks.Game + Hero.yinjiTime * Milliseconds;

    /// <summary>At every level of the skill.</summary>
    public static bool WantsImprints(int skillId, out int count) =>
        GeneralDefine.skillYinjis.TryGetValue(SkillConfig.Get(skillId)?.SkillTypeID ?? skillId, out count);

    /// <summary>Only the form of wood lives on imprints.</summary>
    public bool IsSkillYinjiEnough(int skillId) => WantsImprints(skillId, out int wanted)
        && TreasureSkillModel.Instance.TryGetExpertSkill(skillId, out int form)
        && TalentHelper.RequireProperty(SkillConfig.Get(form)) == (int)PropertyType.Wood && Hero.yinjiCount >= wanted;
}
