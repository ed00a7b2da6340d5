using Vexal.UI;

/// <summary>Some skills hurt more the more the hero has of certain attributes.</summary>
public partial class CalculateSkillGetAttrHurtUtility : Singleton<CalculateSkillGetAttrHurtUtility>
{
    /// <summary>What he has of each attribute that counts; one named twice counts once.</summary>
    public bool TryGetAttrDictBySkill(int skillId, out Dictionary<int, int> attrDict)
    {
        attrDict = [];
        foreach (int id in GeneralDefine.GetAttrIdsBySkill(skillId) ?? []) attrDict.TryAdd(id, UIHelper.GetPropertyValue(id));
        return attrDict.Count > 0;
    }
}
