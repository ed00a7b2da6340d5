namespace Vexal.UI;

// Slots for passive skills: their content, their unlock conditions and links that help to meet them.
public partial class SkillPassWin
{
    enum HoleState { Open, Locked, QuestAvailable, QuestUnavailable }

    static readonly Tint equipHoleLimitColor = Tint.FromBytes(250, 3, 3), equipHoleUnLimitColor = Tint.FromBytes(51, 8, 0);

    static int MountLevels => RolePromoteModel.Instance.GetMountTotallv();

    /// <summary>Returns whether the hero's level is too low for the quest that unlocks the slot. The slot then shows the required level.</summary>
    static bool IsTooEarly(int condition, out int level)
    {
        level = Model.taskHoleDict.TryGetValue(condition, out int quest) ? PyTaskConfig.Get(quest)?.lv ?? 0 : 0;
        return Hero.LV < level;
    }

    static bool IsLocked(PassSkillLimit limit) => limit switch
    {
        { level: > 0 } => Hero.LV < limit.level,
        { vipLv: > 0 } => Hero.VIPLv < limit.vipLv,
        { MountLv: > 0 } => MountLevels < limit.MountLv,
        { OpenSkillSlots: > 0 and var quest } => !Model.IsTaskHoleUnlock(quest) || Model.UnlockPassHole == quest,
        _ => false,
    };

    static string GetConditionText(PassSkillLimit limit) => limit switch
    {
        { level: > 0 } => Language.Get("PassSkillHoleLimitLv", limit.level),
        { vipLv: > 0 } => Language.Get("PassSkillHoleLimitVip", limit.vipLv),
        { MountLv: > 0 } => Language.Get("PassSkillHoleLimitMount", limit.MountLv),
        _ when IsTooEarly(limit.OpenSkillSlots, out int level) => UIHelper.ReplaceNewLine(Language.Get("PassSkillHoleLimitTask_6", level)),
        _ => UIHelper.ReplaceNewLine(Language.Get($"PassSkillHoleLimitTask_{limit.OpenSkillSlots}")),
    };

    static void ShowConditionNotice(PassSkillLimit limit)
    {
        if (limit.level > 0) SysNotifyMgr.Instance.ShowTip("PassEquipLimitLevel", limit.level);
        else if (limit.vipLv > 0) SysNotifyMgr.Instance.ShowTip("PassEquipLimitVip", limit.vipLv);
        else if (limit.MountLv > 0) SysNotifyMgr.Instance.ShowTip("PassEquipLimitMountLevel", limit.MountLv);
        else SysNotifyMgr.Instance.ShowTip($"PassSkillHoleLimitTask_{limit.OpenSkillSlots}");
    }

    HoleState CheckOpenGetWays(int hole)
    {
        if (!Model.TryGetPassSkillLimit(hole, out var limit)) return HoleState.Open;
        if (Hero.LV < limit.level || Hero.VIPLv < limit.vipLv || MountLevels < limit.MountLv) return HoleState.Locked;
        if (limit.OpenSkillSlots == 0 || Model.IsTaskHoleUnlock(limit.OpenSkillSlots)) return HoleState.Open;
        return Model.taskHoleDict.TryGetValue(limit.OpenSkillSlots, out int quest) && TaskModel.Instance.TryGetTaskData(quest, out _)
            && !IsTooEarly(limit.OpenSkillSlots, out _) && Model.IsImmediatelyUnlock(hole)
            ? HoleState.QuestAvailable : HoleState.QuestUnavailable;
    }

    void UpdateEquipPassSkill()
    {
        foreach (var (hole, cell) in equipPassSkills.Index())
        {
            cell.SetActive(hole < Model.passEquipCnt);
            if (hole >= Model.passEquipCnt) continue;
            bool closed = Model.TryGetPassSkillLimit(hole, out var limit) && IsLocked(limit);
            Model.TryGetEquipPassSkills(Model.presentSltPage, hole, out int skill);
            cell.m_LockImg.SetActive(closed);
            cell.skillData.SetSkillData(closed ? 0 : skill);
            if (closed) cell.m_SkillNameTxt.Write(GetConditionText(limit), equipHoleLimitColor);
            else cell.m_SkillNameTxt.Write(SkillConfig.Get(skill)?.SkillName ?? "", equipHoleUnLimitColor);
        }
    }

    /// <summary>Index of the slot with the selected skill. If no skill is selected, this is the first empty slot.</summary>
    int GetEquipHoleIndex() => equipPassSkills.FindIndex(static cell => cell.skillData.skillId == Model.presentSltSkillID);

    void OnHolesChanged()
    {
        UpdateEquipPassSkill();
        SelectHole(GetEquipHoleIndex());
    }

    void OnSelectionChanged()
    {
        RefreshList();
        SelectHole(GetEquipHoleIndex());
        OnUpdateSltSkillInfo();
    }

    void SelectHole(int hole)
    {
        SetEquipHoleSelect(hole);
        var state = hole < 0 ? HoleState.Open : CheckOpenGetWays(hole);
        m_GetWay.SetActive(state == HoleState.Locked);
        m_ImmediatelyUnlock.SetActive(state == HoleState.QuestAvailable);
    }

    void SetEquipHoleSelect(int hole)
    {
        presentSltEquipIndex = hole;
        foreach (var (index, cell) in equipPassSkills.Index()) cell.m_SelectImg.SetActive(index == hole);
        if (hole < 0 || equipPassSkills[hole].skillData.skillId is not (> 0 and var skill)) return;
        Model.presentSltSkillID = skill;
        RefreshList();
        OnUpdateSltSkillInfo();
    }

    void ClickHole(int hole, bool remind)
    {
        SelectHole(hole);
        if (!remind || !Model.TryGetPassSkillLimit(hole, out var limit) || !IsLocked(limit)) return;
        bool byQuest = limit is { level: 0, vipLv: 0, MountLv: 0 };
        if (!byQuest || !IsTooEarly(limit.OpenSkillSlots, out _)) ShowConditionNotice(limit);
    }

    void ShowGetWays()
    {
        m_ContainerGetWay.SetActive(true);
        if (m_GetWays.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (int way in Model.passEquipGetWays.GetValueOrDefault(presentSltEquipIndex, [])) list.AddCell(ScrollerDataType.Header, way);
        list.Restart();
    }

    void GoToQuest()
    {
        if (!Model.taskHoleDict.TryGetValue(presentSltEquipIndex, out int quest)) return;
        WindowCenter.Instance.Close<SkillWin>();
        TaskModel.Instance.TaskMove(quest);
    }

    /// <summary>Plays an effect on a slot that a quest has just unlocked. The notice follows after the effect.</summary>
    void DisplayEffect()
    {
        if (Model.UnlockPassHole is not (> 0 and var newCondition)) return;
        int hole = Math.Max(0, Enumerable.Range(0, Model.passEquipCnt)
            .FirstOrDefault(one => Model.TryGetPassSkillLimit(one, out var limit) && limit.OpenSkillSlots == newCondition));
        Model.UnlockPassHole = 0;
        equipPassSkills.ElementAtOrDefault(hole)?.PlayUnlockEffect();
        Clock.Stop(unlockNotice);
        unlockNotice = Clock.AlarmAfter(m_EffectDuration > 0 ? m_EffectDuration : 1, () =>
        {
            SysNotifyMgr.Instance.ShowTip("PassNewHole");
            UpdateEquipPassSkill();
            SelectHole(presentSltEquipIndex);
        });
    }
}

/// <summary>Link to a feature that helps to unlock a slot.</summary>
public class PassiveWayCell : CellView
{
    Label m_Text;
    PressButton m_Go;

    public void Display(int way)
    {
        m_Text.Write(SkillModel.Instance.passEquipGetWayTxts.GetValueOrDefault(way, ""));
        m_Go.SetListener(() => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)way));
    }
}
