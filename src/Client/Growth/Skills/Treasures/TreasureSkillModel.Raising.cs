namespace Vexal.UI;

// Conditions for upgrading skills and for activating expert skills, and their red points.
public partial class TreasureSkillModel
{
    /// <summary>Reasons why a skill can't be upgraded (the first two) and why an expert skill can't be activated (the other three).</summary>
    internal const int Highest = 1, MissingItems = 2, HeroTooLow = 1, AllActivated = 2, RootTooLow = 3;

    static int GetHeldCount(int item) => Packs.GetItemCountByID(PackType.Item, item, true);

    public bool TryLevelUpTreasureSkill(int skillId, out int error)
    {
        error = 0;
        if (!TryGetSkill(skillId, out var skill)) return true;
        if (skill.level >= skill.maxLevel) error = Highest;
        else if (skill.GetSkillConfig(skill.level + 1) is { } next && GetHeldCount(next.ExAttr4) < next.ExAttr5) error = MissingItems;
        return error == 0;
    }

    [PublicApi] public void DisplayLevelUpError(int error) { if (error == MissingItems) SysNotifyMgr.Instance.ShowTip("TreasureSkillLevelUpError2"); }

    /// <summary>The skill with the cheapest possible upgrade, or 0 for none.</summary>
    public int GetSatisfyLevelUpMinCostSkillId() => treasureSkills.Values.Where(one => one.level > 0 && TryLevelUpTreasureSkill(one.skillId, out _))
        .MinBy(static one => one.GetSkillConfig(one.level + 1)?.ExAttr5)?.skillId ?? 0;

    public bool SatisfyActiveExpert(int skillId) => SatisfyActiveExpert(skillId, out _);

    /// <summary>Returns whether the next level of the expert skill can be activated.</summary>
    public bool SatisfyActiveExpert(int skillId, out int error)
    {
        error = 0;
        if (!TryGetPotential(skillId, out var expertSkill)) return false;
        int activeLevel = m_ExpertActiveLevels.GetValueOrDefault(skillId);
        if (Hero.LV < expertSkill.limitLevel) error = HeroTooLow;
        else if (activeLevel >= expertSkill.maxLevel) error = AllActivated;
        else if (!HasEnoughRootPoints(SkillConfig.Get(skillId + activeLevel))) error = RootTooLow;
        return error == 0;
    }

    static bool HasEnoughRootPoints(SkillConfig? row) =>
        UIHelper.GetPropertyValue(TalentHelper.RequireProperty(row)) >= TalentHelper.RequirePropertyValue(row);

    /// <summary>Returns whether the skill's expert skill for this reiki root can be activated at the level.</summary>
    public bool IsSatisfyLevelUpSkill(int treasureSkill, int attribute, int level) => TryGetSkill(treasureSkill, out var skill) && skill.level > 0
        && skill.potentials.Find(one => TalentHelper.RequireProperty(one.GetSkillConfig(0)) == attribute) is { } expertSkill
        && Hero.LV >= expertSkill.limitLevel && m_ExpertActiveLevels.GetValueOrDefault(expertSkill.id) < level
        && HasEnoughRootPoints(expertSkill.GetSkillConfig(level));

    /// <summary>Turns the upgrade reminder off until the player gets more upgrade items.</summary>
    public void SetAlreadyRemind()
    {
        if (serverInited) requireRemind = false;
        UpdateRedpoint();
    }

    public void UpdateRedpoint()
    {
        bool isExpertOpen = FuncOpen.Instance.IsFuncOpen(ExpertFunction);
        int cheapest = requireRemind && isExpertOpen && FuncOpen.Instance.IsFuncOpen(LevelUpFunction) ? GetSatisfyLevelUpMinCostSkillId() : 0;
        foreach (var skill in treasureSkills.Values)
        {
            skill.levelUpRedpoint.IsOn = cheapest == skill.skillId;
            skill.expertSelectRedpoint.IsOn = isExpertOpen && !TryGetExpertSkill(skill.skillId, out _) && ExistAnyActiveExpert(skill.skillId);
            foreach (var expertSkill in skill.potentials)
                expertSkill.activeRedpoint.IsOn = isExpertOpen && skill.level > 0 && SatisfyActiveExpert(expertSkill.id);
        }
    }

    void OnItemCountRefresh(PackType type, int index, int itemId)
    {
        if (type != PackType.Item || !skillLevelUpItems.Contains(itemId)) return;
        if (serverInited) requireRemind = true;
        UpdateRedpoint();
    }

    void OnFuncStateChange(int id) { if (id is ExpertFunction or LevelUpFunction) UpdateRedpoint(); }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (!serverInited) return;
        bool root = type is >= PlayerDataType.CDBPlayerRefresh_Mater and <= PlayerDataType.CDBPlayerRefresh_Earth;
        if (!root && type != PlayerDataType.LV) return;
        int[] availableBefore = [.. AvailableExpertSkills];
        UpdateRedpoint();
        if (!root || Roots.GetReikiRootFreePoint((int)type) == 0) return;
        bool showsNotice = WindowCenter.Instance.IsOpen("ReikiRootWin") && !WindowCenter.Instance.IsOpen("ReikiGotoSkillLevelUpWin");
        if (!showsNotice || AvailableExpertSkills.Except(availableBefore).FirstOrDefault() is not (not 0 and var available)) return;
        newExpertSkill = available;
        newSatisfyActiveExpertDirty = true;
    }

    /// <summary>Ids of the expert skills of which the next level can be activated.</summary>
    IEnumerable<int> AvailableExpertSkills => treasureSkills.Values.SelectMany(static skill => skill.potentials)
        .Where(static expertSkill => expertSkill.activeRedpoint.state == RedPointState.Simple).Select(static expertSkill => expertSkill.id);
}
