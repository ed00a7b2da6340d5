/// <summary>The skills of one actor.</summary>
public partial class SkillManager(uint ownerID)
{
    /// <summary>Value of <see cref="SkillConfig.FuncType"/> for passive skills.</summary>
    const int Passive = 2;

    readonly uint m_OwnerID = ownerID;
    readonly Dictionary<int, Skill> m_SkillDict = [];
    /// <summary>In the order in which they were first needed.</summary>
    readonly List<Skill> m_SkillList = [];
    readonly List<Skill> m_PassiveSkill = [];

    /// <summary>The skill that the actor has used last, or has tried to use.</summary>
    public Skill? CurCastSkill { get; private set; }
    /// <summary>True while the actor charges a skill.</summary>
    public bool DoingPrepareSkill { get; set; }

    /// <summary>Returns the actor's skill with this id and creates it if necessary.</summary>
    /// <param name="ElementID">Variant of the skill; 0 leaves it unchanged.</param>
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

    /// <param name="force">Uses the skill even during its cooldown.</param>
    public void CastSkill(uint userSID, int id, bool force)
    {
        CurCastSkill = Get(id);
        if (CurCastSkill is not { } skill || !(force || skill.IsValid())) return;
        skill.SkillCompelete = false;
        skill.Cast(userSID);
        skill.ClearClientHurts();
    }

    // Uses an index, because event handlers can add skills during the loop.
    public void Update() { for (int i = 0; i < m_SkillList.Count; i++) m_SkillList[i].Update(); }

    /// <summary>Ends all cooldowns. Does nothing if no window shows them.</summary>
    public void ResetAllCD()
    {
        if (!Skill.HasRefreshListeners) return;
        for (int i = 0; i < m_SkillList.Count; i++) m_SkillList[i].ResetCooldown();
    }

    /// <summary>Returns the values of an effect from the actor's first passive skill that has it.</summary>
    public bool TryGetPassiveEffectValue(int id, out SkillHelper.EffectValue effectValue, out SkillHelper.SkillInfo? skill)
    {
        foreach (var passiveSkill in m_PassiveSkill)
            if (passiveSkill.skillInfo.effectValue.TryGetValue(id, out effectValue))
            {
                skill = passiveSkill.skillInfo;
                return true;
            }
        (effectValue, skill) = (default, null);
        return false;
    }

    public void Clear() { for (int i = 0; i < m_SkillList.Count; i++) m_SkillList[i].ClearSkillKillTargets(); }
}
