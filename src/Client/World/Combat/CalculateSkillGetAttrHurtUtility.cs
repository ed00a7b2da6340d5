using Vexal.UI;

/// <summary>Some skills deal more damage if the hero has more of certain attributes.</summary>
public partial class CalculateSkillGetAttrHurtUtility : Singleton<CalculateSkillGetAttrHurtUtility>
{
    /// <summary>Returns the hero's value for each attribute that the skill uses.</summary>
    public bool TryGetAttrDictBySkill(int skillId, out Dictionary<int, int> attrDict)
    {
        attrDict = [];
        foreach (int id in GeneralDefine.GetAttrIdsBySkill(skillId) ?? []) attrDict.TryAdd(id, UIHelper.GetPropertyValue(id));
        return attrDict.Count > 0;
    }
}
