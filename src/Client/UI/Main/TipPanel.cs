using System.Collections;

namespace Vexal.UI;

/// <summary>What the game wants to show to somebody who has just come into the world, one thing at a time and never over something else.</summary>
public static class TipPanel
{
    const float AfterWorld = 0.5f;

    /// <summary>Asked in this order; the first that has something to show ends the round.</summary>
    public static readonly List<Func<bool>> Steps = [];

    public static void Initialize()
    {
        StageLoad.Instance.onStageLoadFinish += static () => Soon(AfterWorld);
        WindowCenter.Instance.windowAfterOpenEvent += static window => { if (window is MainInterfaceWin) Soon(AfterWorld); };
        WindowCenter.Instance.windowAfterCloseEvent += static window =>
        {
            if (window.Name == "TreasureNewGotWin") Soon(AfterWorld);
            else if (window.Name is "OffLineOnHookWin" or "FirstChargeTrialWin") IsOPenTip(atOnce: true);
        };
    }

    static void Soon(float seconds)
    {
        VexalGame.Instance.StopRoutine(nameof(Wait));
        VexalGame.Instance.StartRoutine(Wait(seconds));
    }

    static IEnumerator Wait(float seconds)
    {
        yield return Waits.Seconds(seconds);
        IsOPenTip();
    }

    public static void IsOPenTip(bool atOnce = false)
    {
        if (!ModelCenter.Instance.GetModel<PlayerMainDate>().IsTipBool) return;
        var windows = WindowCenter.Instance;
        bool free = windows.IsOpen<MainInterfaceWin>() && !NewBieCenter.Instance.inGuiding && !windows.ExistAnyFullScreenOrMaskWin()
            && StageLoad.Instance is { isLoading: false, stageType: Stage.E_StageType.Dungeon };
        if (!atOnce && !free) return;
        foreach (var step in Steps) if (step()) return;
    }
}
