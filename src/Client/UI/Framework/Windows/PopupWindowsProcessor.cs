using Vexal.UI;

/// <summary>
/// Opens windows that shouldn't interrupt the player. They are queued until the player is in the open world, without other windows and without
/// enemies near him, and then open one after another.
/// </summary>
public class PopupWindowsProcessor : SingletonMonobehaviour<PopupWindowsProcessor>
{
    public record struct PopupWindow(string window, int functionId);

    /// <summary>
    /// Seconds without an obstacle before a queued window opens. The player may be about to press something and would hit the window instead. Also,
    /// when the hero has reached an NPC, the dialogue opens only after the server's answer.
    /// </summary>
    const float MinCalmSeconds = 5;

    /// <summary>Seconds after a dungeon in which its window may still open, so that the player can go on with the next floor or visit.</summary>
    public const float SecondsToGoOn = 40;

    readonly List<PopupWindow> popupWindowQueue = [];
    /// <summary>By window, for how many more seconds outside dungeons it is worth opening.</summary>
    readonly Dictionary<string, float> secondsLeft = [];
    PopupWindow currentWindow;
    float calmSeconds;

    protected override void OnCreated()
    {
        // The next hero must not see windows that were meant for the last one.
        DTC0102_tagCDBPlayer.switchAccountEvent += popupWindowQueue.Clear;
        GameNetSystem.logOutEvent += RepeatInterruptedWindow;
    }

    /// <summary>A logout closes the news that the player is reading, for example a new chapter. It opens again after the next login.</summary>
    void RepeatInterruptedWindow()
    {
        if (currentWindow.window is { } present && WindowCenter.Instance.Get(present).IfAlive() is CelebrationWin { IsShown: true })
            popupWindowQueue.Insert(0, currentWindow);
    }

    /// <param name="validSeconds">
    /// A window that only continues what the player has just done, such as the tower's next floor, isn't opened later than this. The time in a
    /// dungeon doesn't count, because a player can climb several floors before he leaves.
    /// </param>
    public void Add(string name, int functionId = 0, float validSeconds = float.PositiveInfinity)
    {
        Remove(name, functionId);
        secondsLeft[name] = validSeconds;
        popupWindowQueue.Add(new(name, functionId));
    }

    /// <summary>Opens a window again that the player hadn't had time to read. It isn't worth opening longer than before.</summary>
    internal void AddAgain(string name, int functionId) =>
        Add(name, functionId, secondsLeft.GetValueOrDefault(name, float.PositiveInfinity));

    public void Remove(string name, int functionId = 0) => popupWindowQueue.Remove(new(name, functionId));

    protected override void OnLateStep()
    {
        if (popupWindowQueue.Count > 0 && !MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID))
        {
            foreach (var (name, _) in popupWindowQueue) secondsLeft[name] -= Clocks.Step;
            popupWindowQueue.RemoveAll(one => secondsLeft[one.window] < 0);
        }
        if (popupWindowQueue.Count == 0 || !CanOpen) { calmSeconds = 0; return; }
        if ((calmSeconds += Clocks.Step) < MinCalmSeconds) return;
        calmSeconds = 0;
        currentWindow = popupWindowQueue[0];
        popupWindowQueue.RemoveAt(0);
        PlayerActivity.Announce(currentWindow.window, currentWindow.functionId);
    }

    bool CanOpen
    {
        get
        {
            if (StageLoad.Instance is { isLoading: true } or { currentStage: null } || StageLoad.Instance.stageType == Stage.E_StageType.MainCity
                || MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID) || NewBieCenter.Instance.inGuiding) return false;
            var center = WindowCenter.Instance;
            if (currentWindow.window is { } present && (center.IsOpen(present) || center.IsWaitingToOpen(present))) return false;
            // Don't open it above another window, because clicks meant for that window would hit this one.
            return center.IsOpen<MainInterfaceWin>() && !center.ExistAnyFullScreenOrMaskWin() && !center.ExistAnyWinAboveMain()
                && !PlayerActivity.IsHeroOnTheWay && !Interruptions.MustWait && !PlayerActivity.IsBusy && PlayerActivity.CanBeAnnounced;
        }
    }
}
