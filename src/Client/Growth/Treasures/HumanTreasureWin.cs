namespace Vexal.UI;

/// <summary>A treasure of the main story: its clues, and its skill and attributes.</summary>
public class HumanTreasureWin : TreasurePageWin
{
    const int FirstTreasure = 101;

    Label? m_ClueTitle, m_Condition, m_SkillName, m_SkillText, m_FightPower, m_GoText;
    HumanInductionTaskCell?[] m_Clues = [];
    PropertyBehaviour?[] m_Properties = [];
    Picture m_SkillIcon;
    UIRect m_Skill, m_Power, m_Owned;
    PressButton m_SkillButton, m_Go;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Go.AddListener(static () => Challenge(Model.selectedTreasure));
        m_SkillButton.AddListener(static () =>
        {
            HumanTreasureSkillDetailWin.treasureId = Model.selectedTreasure;
            WindowCenter.Instance.Open<HumanTreasureSkillDetailWin>();
        });
    }

    protected override void Display(bool isNew)
    {
        if (!Model.TryGetTreasure(Model.selectedTreasure, out var treasure)) return;
        bool isOwned = treasure.state == TreasureState.Collected, isCollecting = treasure.state == TreasureState.Collecting;
        var chapter = TreasureChapterConfig.Get(treasure.id);
        var clues = TreasureModel.GetClues(treasure.id);
        bool areCluesFound = clues.TrueForAll(static clue => Model.IsClueDone(clue.TaskID));
        m_ClueTitle.Write(chapter?.taskClueTitle ?? "");
        m_Condition.Write(isOwned ? "" : isCollecting ? chapter?.condition ?? "" : chapter?.unknown ?? "");
        for (int i = 0; i < m_Clues.Length; i++)
        {
            m_Clues[i].SetActive(treasure.state != TreasureState.Locked && i < clues.Count);
            if (i < clues.Count) m_Clues[i].IfAlive()?.Display(clues[i], isOwned || Model.IsClueDone(clues[i].TaskID));
        }
        m_Go.SetActive(isCollecting && areCluesFound);
        m_Owned.SetActive(isOwned);
        var skill = SkillConfig.Get(treasure.skillId);
        m_Skill.SetActive(skill is not null);
        m_SkillIcon.SetSprite(skill?.IconName ?? "");
        m_SkillName.Write(skill?.SkillName ?? "");
        m_SkillText.Write(skill?.Description ?? "");
        Write(m_Properties, treasure.treasureStages.Find(static stage => stage.unlockType == TreasureStageUnlock.Property)?.propertyDict ?? []);
        int power = Model.GetTreasureFightPower(treasure.id, onlyReached: false);
        m_Power.SetActive(power > 0);
        m_FightPower.Write($"{power}");
    }

    /// <summary>
    /// Starts the fight for the treasure. For the first one this is a dungeon that runs on the client, for others the treasure hall.
    /// </summary>
    static void Challenge(int treasure)
    {
        if (TreasureConfig.Get(treasure) is not { } row) return;
        if (treasure == FirstTreasure) ClientDungeonStageUtility.GotoNormalClientDungeon(row.MapId, row.MapId, row.LineId);
        else DungeonModel.Instance.SingleChallenge(new Dungeon(row.MapId, row.LineId));
    }
}

/// <summary>One clue. The player can start the quest of a clue that wasn't found yet.</summary>
public class HumanInductionTaskCell : Component
{
    Label m_Name;
    UIRect m_Done;
    PressButton m_Follow;

    internal void Display(TaskListConfig clue, bool done)
    {
        m_Name.Write(clue.clueName);
        m_Done.SetActive(done);
        m_Follow.SetActive(!done);
        m_Follow.SetListener(() => OnInduction(clue.TaskID));
    }

    static void OnInduction(int quest)
    {
        var quests = TaskModel.Instance;
        if (quests.GetTaskStatus(quest) == TaskModel.TaskStatus.CardLevel) { SysNotifyMgr.Instance.ShowTip("TaskInductionError_2"); return; }
        GameNetSystem.Instance.SendInfo(new CA512_tagCMThinkMagicWeapon { MWID = (uint)TreasureModel.Instance.selectedTreasure });
        // Otherwise the window from which a link has led here would open again.
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        WindowCenter.Instance.Open<MainInterfaceWin>();
        quests.ContinueQuest(quests.currentMission);
    }
}
