using Vexal.UI;

/// <summary>
/// Takes a new player by the hand: one guide at a time, step by step, while all else waits. <see cref="NewBieTrigger"/>s in the
/// windows offer their guides, <see cref="NewBieWin"/> shows the one that runs. The server remembers which are over.
/// </summary>
public partial class NewBieCenter : Singleton<NewBieCenter>
{
    /// <summary>Seconds that the window of a guide may take to come.</summary>
    const int Patience = 3;

    /// <summary>The guide that runs, and its step on the screen; 0 for none.</summary>
    public int currentGuide { get; set; }
    public int guideStep { get; set; }
    public bool inGuiding => currentGuide != 0;

    readonly List<int> unfoldAreas = [];
    readonly Dictionary<int, Window> triggerWindows = [];
    int lonelySeconds;

    public event Action? guideBeginEvent, guideStepChangeEvent;
    public event Action<int>? guideCompletedEvent;

    static WindowCenter Windows => WindowCenter.Instance;
    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    public void Init()
    {
        PlayerDeadModel.Instance.playerDieEvent += OnPlayerDead;
        DTC0102_tagCDBPlayer.switchAccountEvent += Forget;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
    }

    public void UnInit()
    {
        PlayerDeadModel.Instance.playerDieEvent -= OnPlayerDead;
        DTC0102_tagCDBPlayer.switchAccountEvent -= Forget;
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
    }

    /// <summary>What the last hero has learned, or was about to, says nothing of this one; the server hears nothing of it.</summary>
    void Forget()
    {
        (currentGuide, guideStep) = (0, 0);
        unfoldAreas.Clear();
        completeGuidesBuf.Clear();
        Windows.CloseImmediately(nameof(NewBieWin));
    }

    void OnPlayerDead() { if (inGuiding) FinishNewBieGuide(currentGuide); }

    /// <summary>A guide that cannot be seen would hold everything up for nothing.</summary>
    void OnSecond()
    {
        lonelySeconds = inGuiding && !Windows.IsOpen<NewBieWin>() ? lonelySeconds + 1 : 0;
        if (lonelySeconds <= Patience) return;
        LogBook.Warning("Guide {0} ends: its window has not come", currentGuide);
        FinishNewBieGuide(currentGuide);
    }

    /// <summary>Which window speaks of these guides: it stays open while one of them runs.</summary>
    public void RegisterTrigger(int[] guides, Window window) { foreach (int guide in guides) triggerWindows[guide] = window; }

    /// <summary>At most one begins.</summary>
    public void CheckNewBieGuides(int[]? guides)
    {
        if (guides is null || inGuiding) return;
        foreach (int guide in guides)
            if (!IsGuideCompleted(guide) && CheckGuideCondition(guide)) { StartNewBieGuide(guide); return; }
    }

    /// <summary>Begins a guide, whether its time has come or not.</summary>
    public void StartNewBieGuide(int id)
    {
        if (!PreFightMission.Instance.IsFinished() && PreFightMission.Instance.SpecialGuideId == id) return;
        FunctionalGuideCenter.Instance.RemoveAllUnderWayGuide();
        var row = GuideConfig.Get(id);
        currentGuide = id;
        unfoldAreas.Clear();
        unfoldAreas.AddRange(row?.UnfoldAreas ?? []);
        HoldHero();
        guideStep = row?.Steps?.FirstOrDefault() ?? 0;
        Signals.RaiseEach(guideBeginEvent);
        Windows.Open<NewBieWin>(forceSync: true);
        Windows.Close("ChatWin");
        WindowJumpMgr.Instance.ClearJumpData();
        if (triggerWindows.GetValueOrDefault(id).Live() is { } window) LeaveOnly(window.Name);
    }

    static void HoldHero()
    {
        if (Hero is not null) HeroAIRecorder.Record();
        // First the reason of his trip, then the trip: who stops on his way to a beast would begin to fight.
        MapTransferUtility.Instance.Clear();
        Hero?.Behaviour.StopHandupAI();
        Hero?.StopPathFind();
    }

    static void LeaveOnly(string window)
    {
        List<string> staying = [nameof(NewBieWin), window];
        if (WindowConfig.FindParentWindow(window, out var parent)) staying.Add(parent);
        Windows.CloseOthers(staying, WindowCenter.CloseAllIgnoreType.BaseAndCustom);
    }

    /// <summary>The window says that the player has done what the step asked for.</summary>
    public void ReportGuideStepComplete(int step)
    {
        if (step != guideStep) return;
        int[] steps = GuideConfig.Get(currentGuide)?.Steps ?? [];
        int at = Array.IndexOf(steps, step);
        if (at >= 0 && at + 1 < steps.Length)
        {
            guideStep = steps[at + 1];
            Signals.RaiseEach(guideStepChangeEvent);
            return;
        }
        guideStep = 0;
        FinishNewBieGuide(currentGuide);
    }

    /// <summary>Whatever way a guide ends, it has been seen. One that doesn't run is only noted.</summary>
    public void FinishNewBieGuide(int id)
    {
        if (id != currentGuide || id == 0) { if (id != 0) RemoveNewBieGuide(id); return; }
        End();
        Windows.CloseImmediately(nameof(NewBieWin));
        Note(id);
        Signals.RaiseEach(guideCompletedEvent, id);
        GoOn(id);
        SDKUtility.Instance.AFTrackEvent("af_tutorial_completion", new() { ["af_success"] = true, ["af_content_id"] = id });
    }

    /// <summary>The window was closed by somebody else.</summary>
    public void FinishCurrentGuideWithoutCloseWin()
    {
        int guide = currentGuide;
        End();
        Note(guide);
        Signals.RaiseEach(guideCompletedEvent, guide);
    }

    void End()
    {
        currentGuide = 0;
        unfoldAreas.Clear();
    }

    /// <summary>The hero goes on with his quest where the new function belongs to it, else with what he was about.</summary>
    static void GoOn(int guide)
    {
        if (GuideConfig.Get(guide) is not { } row) return;
        if (FuncOpenLVConfig.Get(row.Condition) is { ContinueTask: 1 })
        {
            var tasks = TaskModel.Instance;
            tasks.AutomaticTripToTask(tasks.currentMission);
            return;
        }
        if (HeroAIRecorder.autoHandupRecord) Hero?.Behaviour.ResumeHandupAI();
        if (MapTransferUtility.Instance.NpcID == 0 && HeroAIRecorder.moveToNPCRecord is not 0 and var npc)
            MapTransferUtility.Instance.LeadToNPC(npc, 0);
        HeroAIRecorder.ClearRecord();
    }

    public bool IsAreaNeedUnflod(int area) => unfoldAreas.Contains(area);
}
