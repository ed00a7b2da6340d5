using Vexal.UI;

/// <summary>
/// Opens windows that shouldn't interrupt the player. They are queued until the player is in the open world, without other windows and without
/// enemies near him, and then open one after another.
/// </summary>
public class PopupWindowsProcessor : SingletonMonobehaviour<PopupWindowsProcessor>
{
    public record struct PopupWindow(string window, int functionId);

    /// <summary>When the hero has reached an NPC, the dialogue opens only after the server's answer.</summary>
    const float MinCalmSeconds = 1;

    /// <summary>Seconds after the return from a dungeon in which its window can open. Later the player has gone on to something else.</summary>
    const float MaxSecondsAfterReturn = 3;

    readonly List<PopupWindow> popupWindowQueue = [];
    PopupWindow currentWindow;
    float calmSeconds;
    string? returnWindow;
    /// <summary>Real time at which the hero was last in a dungeon or on the way out of it.</summary>
    double returnedAt;

    protected override void OnCreated()
    {
        // The next hero must not see windows that were meant for the last one.
        DTC0102_tagCDBPlayer.switchAccountEvent += Clear;
        GameNetSystem.logOutEvent += RepeatInterruptedWindow;
    }

    void Clear()
    {
        popupWindowQueue.Clear();
        returnWindow = null;
    }

    /// <summary>A logout closes the news that the player is reading, for example a new chapter. It opens again after the next login.</summary>
    void RepeatInterruptedWindow()
    {
        if (currentWindow.window is { } present && WindowCenter.Instance.Get(present).IfAlive() is CelebrationWin { IsShown: true })
            popupWindowQueue.Insert(0, currentWindow);
    }

    public void Add(string name, int functionId = 0)
    {
        Remove(name, functionId);
        popupWindowQueue.Add(new(name, functionId));
    }

    /// <summary>
    /// Opens the window from which the player has entered a dungeon as soon as he is back, so that he can go on with the next floor or visit. If that
    /// isn't possible at once, or if he presses something else first, it doesn't open.
    /// </summary>
    public void OpenOnReturn(string name) => (returnWindow, returnedAt) = (name, Clocks.ExactReal);

    public void Remove(string name, int functionId = 0) =>
        popupWindowQueue.RemoveAll(queued => queued.window == name && queued.functionId == functionId);

    protected override void OnLateStep()
    {
        if (returnWindow is not null) UpdateReturn(returnWindow);
        if (popupWindowQueue.Count == 0 || !CanOpen) { calmSeconds = 0; return; }
        if ((calmSeconds += Clocks.Step) < MinCalmSeconds) return;
        calmSeconds = 0;
        currentWindow = popupWindowQueue[0];
        popupWindowQueue.RemoveAt(0);
        PlayerActivity.Announce(currentWindow.window, currentWindow.functionId);
    }

    void UpdateReturn(string name)
    {
        if (!IsInOpenWorld) { returnedAt = Clocks.ExactReal; return; }
        bool isTooLate = Input.PressTime > returnedAt || Clocks.ExactReal - returnedAt > MaxSecondsAfterReturn;
        if (!isTooLate && !IsFree) return;
        returnWindow = null;
        if (!isTooLate) PlayerActivity.Announce(name, mayOpenAgain: false);
    }

    static bool IsInOpenWorld => StageLoad.Instance is { isLoading: false, currentStage: not null, stageType: not Stage.E_StageType.MainCity }
        && !MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID);

    /// <summary>False while another window is open, because clicks meant for that window would hit the new one.</summary>
    bool IsFree
    {
        get
        {
            var center = WindowCenter.Instance;
            if (NewBieCenter.Instance.inGuiding
                || currentWindow.window is { } present && (center.IsOpen(present) || center.IsWaitingToOpen(present))) return false;
            return center.IsOpen<MainInterfaceWin>() && !center.ExistAnyFullScreenOrMaskWin() && !center.ExistAnyWinAboveMain()
                && !PlayerActivity.IsHeroOnTheWay;
        }
    }

    bool CanOpen => IsInOpenWorld && IsFree && !Interruptions.MustNewsWait && PlayerActivity.CanBeAnnounced;
}
