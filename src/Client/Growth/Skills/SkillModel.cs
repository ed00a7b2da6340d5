namespace Vexal.UI;

/// <summary>What stands behind the skill panel.</summary>
public partial class SkillModel : Model, IBeforePlayerDataInitialize
{
    /// <summary>A new passive skill goes into the first free place while hardly any is worn.</summary>
    [StandIn("skills that are won")] public void CheckEquipPassSkill(PlayerSkillData skill) { }

    public void OnBeforePlayerDataInitialize() => PlayerDatas.Instance.skill.ClearSkillData();
}
