/// <summary>The eight slots of the skill bar, as the player arranged them. The server stores them with his client settings.</summary>
public partial class PlayerSkillDatas
{
    const int SlotCount = 8, BarSkillType = 1;
    const string EmptyCell = "***";

    readonly SortedDictionary<int, PlayerSkillData?> m_QuickSkills = [];
    /// <summary>Job → skills that have a button of their own and so are never put on the bar.</summary>
    readonly Dictionary<int, int[]> filterPlayerSkillDic = [];
    bool hasInitQuickSkill;
    /// <summary>True once the server accepts settings. From then on each change is sent at once.</summary>
    bool isServerPrepare;

    public IReadOnlyDictionary<int, PlayerSkillData?> GetQuickSkills() => m_QuickSkills;
    public PlayerSkillData? GetQuickSkillByPos(int pos) => m_QuickSkills.GetValueOrDefault(pos);

    /// <summary>The first slot with the skill, or -1.</summary>
    public int ContainsQuickSkill(int id) => FindSlot(skill => skill.id == id);
    /// <summary>The first slot with the skill at any level, or -1.</summary>
    public int ContainsQuickSkillType(int id) => SkillConfig.Get(id) is { } row ? FindSlot(skill => skill.typeID == row.SkillTypeID) : -1;

    int FindSlot(Predicate<PlayerSkillData> fits)
    {
        foreach (var (pos, skill) in m_QuickSkills) if (skill is not null && fits(skill)) return pos;
        return -1;
    }

    public int[]? GetFilterPlayerSkill(int job)
    {
        if (filterPlayerSkillDic.Count == 0 && FuncConfigConfig.Get("JobFitterSkill") is { } row)
            foreach (var (number, cell) in new[] { row.Numerical1, row.Numerical2, row.Numerical3 }.Index())
                filterPlayerSkillDic[number + 1] = ConfigParse.GetMultipleStr<int>(cell) ?? [];
        return filterPlayerSkillDic.GetValueOrDefault(job);
    }

    bool HasOwnButton(int id) => GetFilterPlayerSkill(Hero.Job)?.Contains(id) == true;

    /// <summary>Puts a skill into a slot. If it was in another slot, the two slots are swapped.</summary>
    public void SetQuickSkill(int pos, int id)
    {
        if (GetSKillById(id) is not { } skill) { ServerTipDetails.DisplayNormalTip(Language.Get("ThisSkillIsNotObtained_Z")); return; }
        if (skill.skillCfg.UseType == 0) return;
        if (skill.skillCfg.FuncType != BarSkillType) { ServerTipDetails.DisplayNormalTip(Language.Get("L1009")); return; }
        int from = ContainsQuickSkill(id);
        if (from == pos) return;
        if (from >= 0) m_QuickSkills[from] = m_QuickSkills[pos];
        m_QuickSkills[pos] = skill;
        StoreSlots();
        if (isServerPrepare) QuickSetting.Instance.SendPackage();
        Signals.RaiseEach(OnQuickSkillRefresh);
    }

    /// <summary>Empty slots are stored as well. Otherwise a skill that was moved would be back in its old slot after the next login.</summary>
    void StoreSlots()
    {
        foreach (var (pos, skill) in m_QuickSkills)
        {
            var cell = skill is null ? EmptyCell : MathUtils.Convert10To64(skill.id);
            QuickSetting.Instance.SetQuickSetting(QuickSetting.QuickSettingType.Skill, cell, pos);
        }
    }

    /// <summary>Puts a new skill on the bar: into the slot that the table gives for the job, otherwise into the first free one.</summary>
    public void UpdateQuickSkill(PlayerSkillData skill)
    {
        if (!hasInitQuickSkill || skill.skillCfg.FuncType != BarSkillType || HasOwnButton(skill.id)) return;
        int preferredSlot = Array.IndexOf(ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get($"QuickJobSkill{Hero.Job}")?.Numerical1) ?? [],
            skill.id);
        if (preferredSlot is >= 0 and < SlotCount && m_QuickSkills[preferredSlot] is null) SetQuickSkill(preferredSlot, skill.id);
        if (ContainsQuickSkill(skill.id) >= 0) return;
        foreach (var (pos, other) in m_QuickSkills)
        {
            if (other is not null) continue;
            SetQuickSkill(pos, skill.id);
            return;
        }
    }

    /// <summary>Fills the bar from the client settings.</summary>
    public void SetQuickSkills()
    {
        for (int pos = 0; pos < SlotCount; pos++) m_QuickSkills[pos] = ReadSkillFromSettings(pos);
        Signals.RaiseEach(OnQuickSkillRefresh);
        hasInitQuickSkill = true;
    }

    /// <summary>The settings may name skills that the server has not yet reported as learned.</summary>
    PlayerSkillData? ReadSkillFromSettings(int pos)
    {
        int id = MathUtils.Convert64To10(QuickSetting.Instance.GetQuickSetting(QuickSetting.QuickSettingType.Skill, pos));
        return id == 0 || !SkillConfig.Has(id) || HasOwnButton(id) ? null : GetSKillById(id) ?? new(id);
    }

    /// <summary>Called when the server is ready for the hero. Sends the bar once.</summary>
    public void CheckQuickSet()
    {
        if (!isServerPrepare) QuickSetting.Instance.SendPackage();
        isServerPrepare = true;
    }
}
