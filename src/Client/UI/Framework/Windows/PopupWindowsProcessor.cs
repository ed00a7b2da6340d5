using Vexal.UI;

/// <summary>
/// Opens windows that shouldn't interrupt the player. They are queued until the player is in the open world, without other windows and without
/// enemies near him, and then open one after another.
/// </summary>
public class PopupWindowsProcessor : SingletonMonobehaviour<PopupWindowsProcessor>
{
    public record struct PopupWindow(string window, int functionId);

    readonly List<PopupWindow> popupWindowQueue = [];
    PopupWindow currentWindow;

    /// <summary>The next hero must not see windows that were meant for the last one.</summary>
    protected override void OnCreated() => DTC0102_tagCDBPlayer.switchAccountEvent += popupWindowQueue.Clear;

    public void Add(string name, int functionId = 0)
    {
        Remove(name, functionId);
        popupWindowQueue.Add(new(name, functionId));
    }

    public void Remove(string name, int functionId = 0) => popupWindowQueue.Remove(new(name, functionId));

    protected override void OnLateStep()
    {
        if (popupWindowQueue.Count == 0 || StageLoad.Instance is { isLoading: true } or { currentStage: null }
            || StageLoad.Instance.stageType == Stage.E_StageType.MainCity
            || MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID) || NewBieCenter.Instance.inGuiding) return;
        var center = WindowCenter.Instance;
        if (currentWindow.window is { } present && (center.IsOpen(present) || center.IsWaitingToOpen(present))) return;
        // Don't open it above another window, because clicks meant for that window would hit this one.
        if (!center.IsOpen<MainInterfaceWin>() || center.ExistAnyFullScreenOrMaskWin() || center.ExistAnyWinAboveMain()) return;
        if (Interruptions.MustWait) return;
        currentWindow = popupWindowQueue[0];
        popupWindowQueue.RemoveAt(0);
        center.Open(currentWindow.window, false, currentWindow.functionId);
    }
}
