namespace Vexal.UI;

// Passive skills. They are placed in slots on several pages, of which only one takes effect.
public partial class SkillModel
{
    readonly Dictionary<int, SortedDictionary<int, int>> equipPassSkills = [];
    bool playerLoginOk, equipPassPage;

    /// <summary>Number of slots on each page.</summary>
    public int passEquipCnt { get; set; }
    /// <summary>The page that takes effect, and the page shown in the window.</summary>
    public int presentEquipPage { get; private set; }
    public int presentSltPage { get; set; }
    /// <summary>Replacing one of these skills needs the player's confirmation.</summary>
    public List<int> betterPassSkills { get; set; } = [];

    public bool TryGetEquipPassSkills(int page, int hole, out int skillId)
    {
        skillId = equipPassSkills.GetValueOrDefault(page)?.GetValueOrDefault(hole) ?? 0;
        return skillId != 0;
    }

    public void SetEquipPassSkill(int page, int index, int skillId)
    {
        if (!equipPassSkills.TryGetValue(page, out var holes)) equipPassSkills[page] = holes = [];
        holes[index] = skillId;
    }

    public int GetEquipPassSkillCount(int page) => equipPassSkills.GetValueOrDefault(page)?.Values.Count(static id => id != 0) ?? 0;
    public int GetEquipPassSkillCnt() => equipPassSkills.Keys.Sum(GetEquipPassSkillCount);
    [PublicApi] public bool ContainsEquipPassSkill(int skillId) => equipPassSkills.Values.Any(holes => holes.ContainsValue(skillId));

    public void UpdateEquipPassSkills(HB406_tagMCPassiveSet record)
    {
        if (record.PageCnt == 0) return;
        foreach (var (page, pageData) in (record.PassiveSkills ?? []).Index())
            foreach (var (hole, skill) in (pageData.SkillIDList ?? []).Take(pageData.Count).Index()) SetEquipPassSkill(page, hole, (int)skill);
        Signals.RaiseEach(UpdatePassEquipSkillEvent);
    }

    public void UpdateEquipPassPage(HB407_tagMCPassivePage record)
    {
        presentEquipPage = record.Page;
        if (equipPassPage) SysNotifyMgr.Instance.ShowTip("SetPassEquipPageSuccess", presentEquipPage + 1);
        equipPassPage = false;
    }

    public void UpdateEquipPassSkill(HB408_tagMCPassiveSetAnswer record)
    {
        SetEquipPassSkill(record.Page, record.Index, (int)record.SkillID);
        Signals.RaiseEach(UpdatePassEquipSkillEvent);
    }

    public void SendEquipPassSkills(int skillId, int hole) => SendEquipPassSkills(presentSltPage, skillId, hole);

    /// <summary>Puts a skill into a slot. A skill from another slot can only move into an empty one.</summary>
    void SendEquipPassSkills(int page, int skillId, int hole)
    {
        if (Learned.GetSKillById(skillId)?.skillCfg.FuncType != PASS_SKILL_TYPE) return;
        bool isOccupied = TryGetEquipPassSkills(page, hole, out int currentSkill);
        if (currentSkill == skillId) return;
        if (equipPassSkills.GetValueOrDefault(page)?.FirstOrDefault(one => one.Value == skillId) is { Value: > 0 } other)
        {
            if (isOccupied) { SysNotifyMgr.Instance.ShowTip("PassSkillSameError"); return; }
            SendEquipPassSkill(page, other.Key, 0);
        }
        if (isOccupied && betterPassSkills.Contains(currentSkill))
            ConfirmCancel.ShowPopConfirm(Language.Get("TeamPrepare1"), Language.Get("ReBetterSkill", SkillConfig.Get(currentSkill)?.SkillName),
                ok => { if (ok) Equip(); });
        else Equip();

        void Equip()
        {
            SoundPlayer.Instance.PlayUIAudio(DropSound);
            SendEquipPassSkill(page, hole, skillId);
        }
    }

    /// <param name="skillId">Skill id, or 0 to empty the slot.</param>
    public void SendEquipPassSkill(int page, int index, int skillId) =>
        GameNetSystem.Instance.SendInfo(new CB407_tagCMPassiveSet { Page = (byte)page, Index = (byte)index, SkillID = (uint)skillId });

    public void SendEquipPage()
    {
        if (presentSltPage == presentEquipPage) return;
        equipPassPage = true;
        GameNetSystem.Instance.SendInfo(new CB408_tagCMPassivePage { Page = (byte)presentSltPage });
    }

    /// <summary>Fills the first two slots automatically if the player hasn't placed any passive skill.</summary>
    void EquipInitialSkills()
    {
        const int slotsToFill = 2;
        if (GetEquipPassSkillCnt() > 0) return;
        presentSltPage = 0;
        var passive = Learned.GetAllSkill().Values.Where(static skill => skill.skillCfg.FuncType == PASS_SKILL_TYPE).Take(slotsToFill).ToArray();
        foreach (var (hole, skill) in passive.Index()) if (IsPassSkillHoleOpen(hole)) SendEquipPassSkills(skill.id, hole);
    }

    /// <summary>Puts a newly learned skill into the first free slot of the first page, as long as at most one skill is placed.</summary>
    public void CheckEquipPassSkill(PlayerSkillData skill)
    {
        if (!playerLoginOk || skill.skillCfg.FuncType != PASS_SKILL_TYPE || GetEquipPassSkillCnt() > 1) return;
        for (int hole = 0; hole < passEquipCnt; hole++)
        {
            if (TryGetEquipPassSkills(0, hole, out _) || !IsPassSkillHoleOpen(hole)) continue;
            SendEquipPassSkills(0, skill.id, hole);
            return;
        }
    }
}
