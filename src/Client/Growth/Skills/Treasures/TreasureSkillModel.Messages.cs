namespace Vexal.UI;

// Server messages about levels of skills and expert skills.
public partial class TreasureSkillModel
{
    public void OnReceivePackage(int oldSkillID, int newSkillID)
    {
        if (SkillConfig.Get(newSkillID) is not { SkillTypeID: var kind } || !ContainsSkill(kind, out int owner)) return;
        levelUpGuard.OnAnswer();
        var skill = treasureSkills[owner];
        var changed = kind == owner ? skill : skill.potentials.Find(expertSkill => expertSkill.id == kind) as LeveledSkill;
        int before = changed!.level;
        skill.Refresh(newSkillID);
        if (kind != owner) Signals.RaiseEach(potentialLevelRefresh, kind, changed.level);
        if (changed.level > before && serverInited) Signals.RaiseEach(skillLevelUpRefresh, kind);
        Signals.RaiseEach(treasureSkillRefresh, kind);
        UpdateRedpoint();
    }

    public void OnReceivePackage(HA309_tagMCSkillElementInfo package)
    {
        List<string> lost = [];
        foreach (var elementData in package.InfoList ?? [])
        {
            m_ExpertSkills[(int)elementData.MainSkillID] = (int)elementData.ElementSkillID;
            foreach (var expertSkill in elementData.ActiveSkill ?? [])
            {
                int id = (int)expertSkill.SkillID, before = m_ExpertActiveLevels.GetValueOrDefault(id);
                m_ExpertActiveLevels[id] = expertSkill.ActiveLV;
                if (!serverInited) continue;
                Signals.RaiseEach(expertActiveRefresh, id);
                if (expertSkill.ActiveLV < before && Roots.resetReikiRootRecord)
                    lost.Add($"{SkillConfig.Get(id)?.SkillName} ({SkillConfig.Get((int)elementData.MainSkillID)?.SkillName})");
            }
        }
        Signals.RaiseEach(expertSkillRefresh);
        if (lost.Count > 0) (Roots.LostExpertSkills, Roots.resetReikiRemind) = (string.Join(", ", lost), true);
        Roots.resetReikiRootRecord = false;
        UpdateRedpoint();
    }

    public void OnDeleteSkill(int skillID)
    {
        if (SkillConfig.Get(skillID) is not { } row) return;
        if (TryGetPotential(row.SkillTypeID, out var expertSkill)) expertSkill.Reset();
        Signals.RaiseEach(expertSkillRefresh);
        UpdateRedpoint();
    }
}
