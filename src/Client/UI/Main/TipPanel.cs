using System.Collections;

namespace Vexal.UI;

/// <summary>What the game wants to show to somebody who has just come into the world, one thing at a time and never over something else.</summary>
public static class TipPanel
{
    const float AfterWorld = 0.5f;

    /// <summary>Asked in this order; the first that has something to show ends the round.</summary>
    public static readonly List<Func<bool>> Steps = [AskForAge, OfferTheRest];
    static bool hasAskedForAge;
    static Routine? waiting;

    public static void Initialize()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += static () => hasAskedForAge = false;
        StageLoad.Instance.onStageLoadFinish += static () => Soon(AfterWorld);
        WindowCenter.Instance.windowAfterOpenEvent += static window => { if (window is MainInterfaceWin) Soon(AfterWorld); };
        // A frame after a guide has ended the place is free.
        NewBieCenter.Instance.guideCompletedEvent += OnGuideOver;
        WindowCenter.Instance.windowAfterCloseEvent += static window =>
        {
            if (window.Name == "TreasureNewGotWin") Soon(AfterWorld);
            else if (window.Name is "OffLineOnHookWin" or "FirstChargeTrialWin") IsOPenTip(atOnce: true);
        };
    }

    static void OnGuideOver(int guide) => Soon(0);

    static void Soon(float seconds)
    {
        // By itself, not by its name: others let the game wait too, the hero for his next quest.
        VexalGame.Instance.StopRoutine(waiting);
        waiting = VexalGame.Instance.StartRoutine(Wait(seconds));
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
        bool free = windows.IsOpen<MainInterfaceWin>() && !NewBieCenter.Instance.inGuiding && !windows.ExistAnyFullScreenOrMaskWin()
            && StageLoad.Instance is { isLoading: false, stageType: Stage.E_StageType.Dungeon };
        if (!atOnce && !free) return;
        foreach (var step in Steps) if (step()) return;
    }

    /// <summary>Once a login, whoever is bound to playing hours hears how long he has played.</summary>
    static bool AskForAge()
    {
        if (hasAskedForAge || !DTCB105_tagMCPlayerWallow.antiAddictionOpen || LoginModel.Instance.IsVerifiedAdult) return false;
        WindowCenter.Instance.Open<AntiAddictionWin>();
        return hasAskedForAge = true;
    }

    /// <summary>Who has come so far wants the whole world on his disk.</summary>
    static bool OfferTheRest()
    {
        if (!InGameDownLoad.Instance.IsHighLevelPlayer() || !InGameDownLoad.Instance.CheckDominantDownLoad()) return false;
        InGameDownLoad.Instance.TryDownLoad(DeviceFacts.Reach == Reachability.Local ? InGameDownLoad.Dominant.Half : InGameDownLoad.Dominant.Whole);
        return true;
    }
}
