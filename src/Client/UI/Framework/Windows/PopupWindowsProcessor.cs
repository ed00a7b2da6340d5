using Vexal.UI;

/// <summary>
/// Opens windows that shouldn't interrupt the player. They are queued until he isn't busy and his hero is in the open world, and then open one after
/// another.
/// </summary>
public class PopupWindowsProcessor : SingletonMonobehaviour<PopupWindowsProcessor>
{
    public record struct PopupWindow(string window, int functionId);

    readonly List<PopupWindow> popupWindowQueue = [];
    PopupWindow currentWindow;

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

    public void Add(string name, int functionId = 0)
    {
        Remove(name, functionId);
        popupWindowQueue.Add(new(name, functionId));
    }

    public void Remove(string name, int functionId = 0) =>
        popupWindowQueue.RemoveAll(queued => queued.window == name && queued.functionId == functionId);

    protected override void OnLateStep()
    {
        if (popupWindowQueue.Count == 0 || !IsInOpenWorld || PlayerActivity.IsBusy) return;
        if (currentWindow.window is { } last && WindowCenter.Instance.IsOpen(last)) return;
        currentWindow = popupWindowQueue[0];
        popupWindowQueue.RemoveAt(0);
        WindowCenter.Instance.Announce(currentWindow.window, currentWindow.functionId);
    }

    static bool IsInOpenWorld => StageLoad.Instance is { isLoading: false, currentStage: not null, stageType: not Stage.E_StageType.MainCity }
        && !MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID);
}
