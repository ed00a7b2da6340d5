/// <summary>The skills of one actor.</summary>
public partial class SkillManager(uint ownerID)
{
    readonly uint m_OwnerID = ownerID;
    readonly Dictionary<int, Skill> m_SkillDict = [];

    /// <summary>The one that he used last, or tried to.</summary>
    public Skill? CurCastSkill { get; private set; }
    public bool DoingPrepareSkill { get; set; }

    /// <summary>Made when it is asked for first.</summary>
    /// <param name="ElementID">0 leaves the form as it is.</param>
    public Skill? Get(int id, int ElementID = 0)
    {
        if (id <= 0)
        {
            DebugEx.LogWarningFormat("传入了非法的技能id...[ {0} ]", id);
            return null;
        }
        if (!m_SkillDict.TryGetValue(id, out var skill)) return m_SkillDict[id] = new(m_OwnerID, id, ElementID);
        if (ElementID != 0) skill.SkillElementID = ElementID;
        return skill;
    }

    /// <param name="force">Even while it rests.</param>
    public void CastSkill(uint userSID, int id, bool force)
    {
        CurCastSkill = Get(id);
        if (CurCastSkill is not { } skill || !(force || skill.IsValid())) return;
        skill.SkillCompelete = false;
        skill.Cast(userSID);
    }

    public void Update() { foreach (var skill in m_SkillDict.Values.ToArray()) skill.Update(); }
    public void Clear() { foreach (var skill in m_SkillDict.Values) skill.ClearSkillKillTargets(); }
}
