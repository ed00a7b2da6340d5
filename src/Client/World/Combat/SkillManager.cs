/// <summary>The skills of one actor.</summary>
public partial class SkillManager(uint ownerID)
{
    /// <summary>Skills that work by themselves.</summary>
    const int Passive = 2;

    readonly uint m_OwnerID = ownerID;
    readonly Dictionary<int, Skill> m_SkillDict = [];
    /// <summary>In the order in which he first had to do with them.</summary>
    readonly List<Skill> m_SkillList = [];
    readonly List<Skill> m_PassiveSkill = [];

    /// <summary>The one that he used last, or tried to.</summary>
    public Skill? CurCastSkill { get; private set; }
    /// <summary>He gathers his strength.</summary>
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
        if (m_SkillDict.TryGetValue(id, out var skill))
        {
            if (ElementID != 0) skill.SkillElementID = ElementID;
            return skill;
        }
        skill = m_SkillDict[id] = new(m_OwnerID, id, ElementID);
        m_SkillList.Add(skill);
        if (skill.skillInfo.config is { FuncType: Passive }) m_PassiveSkill.Add(skill);
        return skill;
    }

    /// <param name="force">Even while it rests.</param>
    public void CastSkill(uint userSID, int id, bool force)
    {
        CurCastSkill = Get(id);
        if (CurCastSkill is not { } skill || !(force || skill.IsValid())) return;
        skill.SkillCompelete = false;
        skill.Cast(userSID);
        skill.ClearClientHurts();
    }

    // A notice of one skill may make him learn another.
    public void Update() { for (int i = 0; i < m_SkillList.Count; i++) m_SkillList[i].Update(); }

    /// <summary>Nothing rests any more, if anybody shows it.</summary>
    public void ResetAllCD()
    {
        if (!Skill.IsRefreshHeard) return;
        for (int i = 0; i < m_SkillList.Count; i++) m_SkillList[i].ResetCD();
    }

    /// <summary>What the first of his skills that work by themselves says of an effect.</summary>
    public bool TryGetPassiveEffectValue(int id, out SkillHelper.EffectValue effectValue, out SkillHelper.SkillInfo? skill)
    {
        foreach (var one in m_PassiveSkill)
            if (one.skillInfo.effectValue.TryGetValue(id, out effectValue))
            {
                skill = one.skillInfo;
                return true;
            }
        (effectValue, skill) = (default, null);
        return false;
    }

    public void Clear() { for (int i = 0; i < m_SkillList.Count; i++) m_SkillList[i].ClearSkillKillTargets(); }
}
