namespace Vexal.UI;

/// <summary>Entrance of a trial: its boss, the conditions, the rewards for each grade, and the start buttons.</summary>
public class TrialDungeonEntranceWin : Window
{
    const int SoloOnly = 1, SoloOrTeam = 2, TeamOnly = 3, Best = 5;
    const int OutOfTimes = 2, LevelOrGradeTooLow = 1;

    Label m_Title, m_LevelLimit, m_PetHorseLevelLimit, m_PreFloorLimit, m_SweepLimit, m_ChallengeTimes, m_DropItemTxt, m_BossName, m_Advice;
    PressButton m_GroupStart, m_SingleStart, m_AutoGroupStart, m_Group, m_Sweep;
    TreeObject m_ContainerGroup;
    ModelView m_BossPortrayal;
    TrialRewardsBehaviour[] m_RewardBehaviours;

    static DungeonModel Model => DungeonModel.Instance;
    static TrialDungeonModel Trials => TrialDungeonModel.Instance;
    static Dungeon Selected => Model.selectedTrialDungeon;
    static DungeonConfig? Config => DungeonConfig.Get(Model.GetDungeonId(Selected));
    static int Level => PlayerDatas.Instance.baseData.LV;
    static bool HasEntriesLeft =>
        DailyQuestModel.Instance.GetDailyQuestCompletedTimes(DailyQuestType.Trial) < DailyQuestModel.Instance.GetDailyQuestTotalTimes(
            DailyQuestType.Trial);
    static bool HasPassedPrevious => Selected.lineId == 0 || Trials.CompleteTrialFloor(Selected.lineId - 1);
    static bool HasPetMountLevel => Trials.GetPetHorseLevel() >= Trials.GetDungeonRequirePetHorseLevel(Selected.lineId);

    protected override void AddListeners()
    {
        m_GroupStart.AddListener(static () => { if (CheckChallenge(true)) Model.GroupChallenge(Selected); });
        m_SingleStart.AddListener(static () => { if (CheckChallenge(true)) Model.SingleChallenge(Selected); });
        m_AutoGroupStart.AddListener(AutoGroupChallenge);
        m_Group.AddListener(() => { if (CheckChallenge(false)) m_ContainerGroup.Active = !m_ContainerGroup.Active; });
        m_Sweep.AddListener(Sweep);
        ListenWhileOpen(Model, nameof(DungeonModel.dungeonRecordChangeEvent), UpdateDungeonTimes);
        // The number of visits arrives before the pets and mounts that the trial asks for.
        RefreshAfterReconnect(DrawDungeonBaseInfo);
        ListenWhileOpen(Model, nameof(DungeonModel.updateDungeonBuyCnt), () => UpdateDungeonTimes(MapIds.Trial));
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.LV) DrawDungeonBaseInfo(); });
    }

    protected override void OnPreOpen()
    {
        m_ContainerGroup.Active = false;
        DrawDungeonBaseInfo();
        foreach (var row in m_RewardBehaviours)
        {
            bool hasRewards = Trials.TryGetTrialRewards(Selected.lineId, row.grade, out var rewards);
            row.SetActive(hasRewards);
            if (hasRewards) row.Display(rewards!);
        }
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    void DrawDungeonBaseInfo()
    {
        if (Config is not { } row) return;
        int entryMode = DungeonOpenTimeConfig.Get(Selected.mapId)?.FBType ?? SoloOnly;
        m_Title.Text = Language.Get("Trial_Name", row.FBName);
        m_DropItemTxt.Text = row.Description;
        m_Group.SetActive(entryMode is SoloOrTeam or TeamOnly);
        m_SingleStart.SetActive(entryMode is SoloOnly or SoloOrTeam);
        m_SingleStart.SetCaption(Language.Get(entryMode == SoloOrTeam ? "Dungeon_WithHelpers" : "Dungeon_Alone"));
        m_LevelLimit.SetActive(Level < row.LVLimitMin);
        m_LevelLimit.Text = Language.Get("Trial_AsksLevel", row.LVLimitMin);
        m_Advice.SetActive(Level >= row.LVLimitMin);
        m_Advice.Text = DungeonBreifInfo.GetAdvice(row);
        m_PetHorseLevelLimit.SetActive(!HasPetMountLevel);
        m_PetHorseLevelLimit.Text = Language.Get("Trial_AsksCompany", Trials.GetDungeonRequirePetHorseLevel(Selected.lineId),
            Trials.GetPetHorseLevel());
        m_PreFloorLimit.SetActive(!HasPassedPrevious);
        if (!HasPassedPrevious) m_PreFloorLimit.Text = Language.Get("Trial_PassBefore", GetTrialName(Selected.lineId - 1));
        UpdateDungeonTimes(MapIds.Trial);
        if (row.BossActorID is not [var boss, ..] || NPCConfig.Get(boss) is not { } npc) return;
        m_BossName.Text = npc.charName;
        UI3DModelExhibition.Instance.ShowNPC(m_BossPortrayal, new() { npcId = boss });
    }

    static string GetTrialName(int line) => DungeonConfig.Get(Model.GetDungeonId(Selected.mapId, line))?.FBName ?? "";

    void UpdateDungeonTimes(int map)
    {
        if (map != MapIds.Trial) return;
        m_ChallengeTimes.Text = TrialDungeonSelectWin.GetTimesText(TextColType.LightYellow);
        bool canEnter = CheckChallenge(false);
        foreach (var button in (PressButton[])[m_GroupStart, m_SingleStart, m_AutoGroupStart, m_Group]) button.SetColorful(null, canEnter);
        m_Sweep.SetActive(Config is { SweepLVLimit: > 0 });
        m_Sweep.SetColorful(null, SatisfySweep(out int sweepError));
        m_SweepLimit.SetActive(sweepError == LevelOrGradeTooLow);
        m_SweepLimit.Text = Language.Get("Trial_SweepLimit", Config?.SweepLVLimit, UIHelper.GetGrade(Trials.trialSweepGradeLimit));
    }

    /// <summary>Conditions that the window already shows need no tip.</summary>
    static bool CheckChallenge(bool requireTip)
    {
        if (!HasPassedPrevious || !HasPetMountLevel) return false;
        if (!HasEntriesLeft)
        {
            if (requireTip) ProcessEnterDungeonError(DungeonEntryError.NoEntriesLeft);
            return false;
        }
        bool canEnter = Model.TestChallange(Selected, out int error);
        if (!canEnter && requireTip) ProcessEnterDungeonError(error);
        return canEnter;
    }

    /// <summary>Shows the tip for an error of <see cref="DungeonModel.TestChallange"/>.</summary>
    static void ProcessEnterDungeonError(int error)
    {
        switch (error)
        {
            case DungeonEntryError.WaitingTime: SysNotifyMgr.Instance.ShowTip("DungeoninCoolTime"); break;
            case DungeonEntryError.LevelTooLow: SysNotifyMgr.Instance.ShowTip("Dungeon_NeedsLevel", Config?.LVLimitMin); break;
            case DungeonEntryError.NoEntriesLeft: SysNotifyMgr.Instance.ShowTip("GeRen_qorth_268121", Config?.MapID ?? 0); break;
            case DungeonEntryError.NoTickets: ItemTipUtility.Show(Config?.TicketID ?? 0); break;
            case DungeonEntryError.OnCrossServer: SysNotifyMgr.Instance.ShowTip("CrossMap10"); break;
        }
    }

    static void AutoGroupChallenge()
    {
        if (!CheckChallenge(true)) return;
        TeamModel.Instance.RequestAutoMatchTeam(new TeamMission(Selected.mapId, Selected.lineId));
        WindowCenter.Instance.Open("TeamFrameWin", false, 1);
    }

    static bool SatisfySweep(out int error)
    {
        error = 0;
        if (Config is not { SweepLVLimit: > 0 } row) return false;
        error = Level < row.SweepLVLimit || Model.GetGrade(Selected) < Trials.trialSweepGradeLimit ? LevelOrGradeTooLow : HasEntriesLeft ? 0
            : OutOfTimes;
        return error == 0;
    }

    static void Sweep()
    {
        if (SatisfySweep(out int error))
        {
            Model.currentDungeon = Selected;
            Model.RequestSweep(Selected);
        }
        else if (error == OutOfTimes) SysNotifyMgr.Instance.ShowTip("Multiple_Finish");
        else if (error == LevelOrGradeTooLow)
            SysNotifyMgr.Instance.ShowTip("TrialDungeonSDLimit", Config!.SweepLVLimit, Config.FBName,
                UIHelper.GetGrade(Trials.trialSweepGradeLimit));
    }
}

/// <summary>Rewards for one grade.</summary>
public class TrialRewardsBehaviour : Component
{
    int m_Grade;
    ItemBehaviour[] m_ItemBehaviours;

    public int grade => m_Grade;

    public void Display(Item[] rewards)
    {
        for (int i = 0; i < m_ItemBehaviours.Length; i++)
        {
            m_ItemBehaviours[i].SetActive(i < rewards.Length);
            if (i < rewards.Length) m_ItemBehaviours[i].SetItem(rewards[i]);
        }
    }
}
