using Vexal.UI;

// Guides that announce a new function.
public partial class NewBieCenter
{
    /// <summary>Seconds for which an announcement waits for a quiet moment. Later the player has gone on to something else.</summary>
    const int MaxSecondsToWait = 90;

    /// <summary>For each waiting announcement, the seconds that the player has been there since.</summary>
    readonly Dictionary<int, int> secondsWaited = [];

    static bool AnnouncesFunction(GuideConfig row) =>
        row.TriggerType is NewBieWin.FunctionTrigger or NewBieWin.RuneTrigger or NewBieWin.SecondFunctionTrigger;

    static FunctionUnlockFlyObjectTarget? FindButton(GuideConfig row) =>
        FunctionUnlockFlyObjectTargetCenter.GetTarget(FunctionUnlockType.Normal, row.Condition);

    /// <summary>True if a guide must wait until the player has time for it.</summary>
    bool MustWait(int guide)
    {
        // A guide to a window that the player has opened doesn't wait, because he looks at the window anyway.
        if (triggerWindows.GetValueOrDefault(guide).IfAlive() is not (null or MainInterfaceWin)) return false;
        if (!Interruptions.MustWait) return false;
        // A guide that explains something waits as long as necessary.
        if (GuideConfig.Get(guide) is { } row && AnnouncesFunction(row) && row.Steps is not { Length: > 0 }) secondsWaited.TryAdd(guide, 0);
        return true;
    }

    void UpdateWaitingAnnouncements()
    {
        if (inGuiding || !PlayerActivity.IsPresent || !Windows.IsOpen<MainInterfaceWin>() || MapUtility.IsDungeon((int)Data.MapID)) return;
        foreach (int guide in secondsWaited.Keys.ToArray())
            if (IsGuideCompleted(guide)) secondsWaited.Remove(guide);
            else if (++secondsWaited[guide] > MaxSecondsToWait && GuideConfig.Get(guide) is { } row) AnnounceQuietly(row);
    }

    /// <summary>Writes a line about a new function and lets its button glow. Nothing opens.</summary>
    void AnnounceQuietly(GuideConfig row)
    {
        MarkCompleted(row.ID);
        FindButton(row)?.ResponseFunctionUnLock();
        ScrollTip.ShowTip($"{Language.Get("Guide_NewFunction")}: {FuncOpenLVConfig.Get(row.Condition)?.Remark}");
    }
}
