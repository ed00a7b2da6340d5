using System.Collections;

namespace Vexal.UI;

/// <summary>Shows notices after the hero has entered the world, one at a time and never above another window.</summary>
public static class TipPanel
{
    const float DelaySeconds = 0.5f;

    /// <summary>Called in this order. The first one that shows a notice returns true and ends the round.</summary>
    public static readonly List<Func<bool>> Steps = [ShowPlayingTime, OfferFullDownload];
    static bool hasShownPlayingTime;
    static Routine? delayedCheck;

    public static void Initialize()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += static () => hasShownPlayingTime = false;
        StageLoad.Instance.onStageLoadFinish += static () => CheckAfter(DelaySeconds);
        WindowCenter.Instance.windowAfterOpenEvent += static window => { if (window is MainInterfaceWin) CheckAfter(DelaySeconds); };
        // The screen is only free one frame after a guide has ended.
        NewBieCenter.Instance.guideCompletedEvent += OnGuideCompleted;
        WindowCenter.Instance.windowAfterCloseEvent += static window =>
        {
            if (window.Name == "TreasureNewGotWin") CheckAfter(DelaySeconds);
            else if (window.Name is "OffLineOnHookWin" or "FirstChargeTrialWin") IsOPenTip(atOnce: true);
        };
    }

    static void OnGuideCompleted(int guide) => CheckAfter(0);

    static void CheckAfter(float seconds)
    {
        // Stopped by reference and not by name, because other classes also run coroutines called "Wait" on this object.
        VexalGame.Instance.StopRoutine(delayedCheck);
        delayedCheck = VexalGame.Instance.StartRoutine(Wait(seconds));
    }

    static IEnumerator Wait(float seconds)
    {
        yield return Waits.Seconds(seconds);
        IsOPenTip();
    }

    public static void IsOPenTip(bool atOnce = false)
    {
        if (!PlayerMainDate.Instance.IsTipBool) return;
        var windows = WindowCenter.Instance;
        bool isScreenFree = windows.IsOpen<MainInterfaceWin>() && !NewBieCenter.Instance.inGuiding && !windows.ExistAnyFullScreenOrMaskWin()
            && StageLoad.Instance is { isLoading: false, stageType: Stage.E_StageType.Dungeon };
        if (!atOnce && !isScreenFree) return;
        foreach (var step in Steps) if (step()) return;
    }

    /// <summary>Shows the time played, once per login, to players with limited playing hours.</summary>
    static bool ShowPlayingTime()
    {
        if (hasShownPlayingTime || !DTCB105_tagMCPlayerWallow.antiAddictionOpen || LoginModel.Instance.IsVerifiedAdult) return false;
        WindowCenter.Instance.Open<AntiAddictionWin>();
        return hasShownPlayingTime = true;
    }

    /// <summary>Offers players of a higher level to download the rest of the game's files.</summary>
    static bool OfferFullDownload()
    {
        if (!InGameDownLoad.Instance.IsHighLevelPlayer() || !InGameDownLoad.Instance.CheckDominantDownLoad()) return false;
        InGameDownLoad.Instance.TryDownLoad(DeviceFacts.Reach == Reachability.Local ? InGameDownLoad.Dominant.Half : InGameDownLoad.Dominant.Whole);
        return true;
    }
}
