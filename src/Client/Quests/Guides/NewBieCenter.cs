using Vexal.UI;

/// <summary>
/// Tutorials for new players, one guide at a time, step by step. All other input is blocked. <see cref="NewBieTrigger"/>s in the windows start
/// the guides, and <see cref="NewBieWin"/> shows the current one. The server stores which are completed.
/// </summary>
public partial class NewBieCenter : Singleton<NewBieCenter>
{
    /// <summary>Seconds within which the window of a guide must open.</summary>
    const int MaxSecondsWithoutWindow = 3;

    /// <summary>The current guide and its current step, 0 for none.</summary>
    public int currentGuide { get; set; }
    public int guideStep { get; set; }
    public bool inGuiding => currentGuide != 0;

    readonly List<int> unfoldAreas = [];
    readonly Dictionary<int, Window> triggerWindows = [];
    int secondsWithoutWindow;
    /// <summary>True if a guide waits until the player isn't busy.</summary>
    internal bool HasWaitingGuide { get; private set; }

    public event Action? guideBeginEvent, guideStepChangeEvent;
    /// <summary>Raised when guides that had to wait can start.</summary>
    internal event Action? postponedGuidesEvent;
    public event Action<int>? guideCompletedEvent;

    static WindowCenter Windows => WindowCenter.Instance;
    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    public void Init()
    {
        PlayerDeadModel.Instance.playerDieEvent += OnPlayerDead;
        DTC0102_tagCDBPlayer.switchAccountEvent += Reset;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
    }

    [PublicApi] public void UnInit()
    {
        PlayerDeadModel.Instance.playerDieEvent -= OnPlayerDead;
        DTC0102_tagCDBPlayer.switchAccountEvent -= Reset;
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
    }

    /// <summary>Resets the state for another hero. Nothing is sent to the server.</summary>
    void Reset()
    {
        (currentGuide, guideStep) = (0, 0);
        unfoldAreas.Clear();
        completeGuidesBuf.Clear();
        Windows.CloseImmediately(nameof(NewBieWin));
    }

    void OnPlayerDead() { if (inGuiding) FinishNewBieGuide(currentGuide); }

    /// <summary>
    /// Starts guides that had to wait. Ends a guide whose window doesn't open. Otherwise it would block the game.
    /// </summary>
    void OnSecond()
    {
        if (HasWaitingGuide && !PlayerActivity.IsBusy)
        {
            HasWaitingGuide = false;
            Signals.RaiseEach(postponedGuidesEvent);
        }
        secondsWithoutWindow = inGuiding && !Windows.IsOpen<NewBieWin>() ? secondsWithoutWindow + 1 : 0;
        if (secondsWithoutWindow <= MaxSecondsWithoutWindow) return;
        LogBook.Warning("Guide {0} ends: its window has not come", currentGuide);
        FinishNewBieGuide(currentGuide);
    }

    /// <summary>Ends the current guide. It starts again when the player has time for it.</summary>
    internal void Postpone()
    {
        int guide = currentGuide;
        End();
        HasWaitingGuide = true;
        Windows.CloseImmediately(nameof(NewBieWin));
        ContinueQuest(guide);
    }

    /// <summary>The window that contains these guides. It stays open while one of them runs.</summary>
    public void RegisterTrigger(int[] guides, Window window) { foreach (int guide in guides) triggerWindows[guide] = window; }

    /// <summary>
    /// Starts at most one guide, and none while a map is loading, because the loading would end it before the player has seen it. While the player
    /// is busy, guides wait. One that waits doesn't hold up the others.
    /// </summary>
    public void CheckNewBieGuides(int[]? guides)
    {
        if (guides is null || inGuiding || StageLoad.Instance.isLoadingScene) return;
        foreach (int guide in guides)
        {
            if (IsGuideCompleted(guide) || !CheckGuideCondition(guide)) continue;
            if (!MustWait(guide)) { StartNewBieGuide(guide); return; }
            HasWaitingGuide = true;
        }
    }

    /// <summary>A guide to a window that the player has opened doesn't wait, because he looks at the window anyway.</summary>
    bool MustWait(int guide) => PlayerActivity.IsBusy && triggerWindows.GetValueOrDefault(guide).IfAlive() is null or MainInterfaceWin;

    /// <summary>Starts a guide without checking its condition.</summary>
    public void StartNewBieGuide(int id)
    {
        if (!PreFightMission.Instance.IsFinished() && PreFightMission.Instance.SpecialGuideId == id) return;
        FunctionalGuideCenter.Instance.RemoveAllUnderWayGuide();
        var row = GuideConfig.Get(id);
        currentGuide = id;
        unfoldAreas.Clear();
        unfoldAreas.AddRange(row?.UnfoldAreas ?? []);
        guideStep = row?.Steps?.FirstOrDefault() ?? 0;
        Signals.RaiseEach(guideBeginEvent);
        Windows.Open<NewBieWin>(forceSync: true);
        Windows.Close("ChatWin");
        WindowJumpMgr.Instance.ClearJumpData();
        if (triggerWindows.GetValueOrDefault(id).IfAlive() is { } window) CloseOtherWindows(window.Name);
    }

    static void CloseOtherWindows(string window)
    {
        List<string> windowsToKeep = [nameof(NewBieWin), window];
        if (WindowConfig.FindParentWindow(window, out var parent)) windowsToKeep.Add(parent);
        Windows.CloseOthers(windowsToKeep, WindowCenter.CloseAllIgnoreType.BaseAndCustom);
    }

    /// <summary>Called by the window when the player has completed a step.</summary>
    public void ReportGuideStepComplete(int step)
    {
        if (step != guideStep) return;
        int[] steps = GuideConfig.Get(currentGuide)?.Steps ?? [];
        int index = Array.IndexOf(steps, step);
        if (index >= 0 && index + 1 < steps.Length)
        {
            guideStep = steps[index + 1];
            Signals.RaiseEach(guideStepChangeEvent);
            return;
        }
        guideStep = 0;
        FinishNewBieGuide(currentGuide);
    }

    /// <summary>However a guide ends, it counts as completed. If it isn't the current one, it is only marked as completed.</summary>
    public void FinishNewBieGuide(int id)
    {
        if (id != currentGuide || id == 0) { if (id != 0) RemoveNewBieGuide(id); return; }
        End();
        Windows.CloseImmediately(nameof(NewBieWin));
        MarkCompleted(id);
        Signals.RaiseEach(guideCompletedEvent, id);
        ContinueQuest(id);
        SDKUtility.Instance.AFTrackEvent("af_tutorial_completion", new() { ["af_success"] = true, ["af_content_id"] = id });
    }

    /// <summary>
    /// Called when another part of the game has closed the guide window, for example because the map changes, or because a dialogue opens.
    /// </summary>
    /// <param name="hasBeenRead">If false, the guide comes again later.</param>
    public void FinishCurrentGuideWithoutCloseWin(bool hasBeenRead)
    {
        int guide = currentGuide;
        End();
        if (hasBeenRead)
        {
            MarkCompleted(guide);
            Signals.RaiseEach(guideCompletedEvent, guide);
        }
        else HasWaitingGuide = true;
        ContinueQuest(guide);
    }

    void End()
    {
        currentGuide = 0;
        unfoldAreas.Clear();
    }

    /// <summary>If the guide belongs to a quest, the hero goes on with it. Otherwise he goes on with what he did before.</summary>
    static void ContinueQuest(int guide)
    {
        if (GuideConfig.Get(guide) is { } row && FuncOpenLVConfig.Get(row.Condition) is { ContinueTask: 1 })
            TaskModel.Instance.AutomaticTripToTask(TaskModel.Instance.currentMission);
    }

    public bool IsAreaNeedUnflod(int area) => unfoldAreas.Contains(area);
}
