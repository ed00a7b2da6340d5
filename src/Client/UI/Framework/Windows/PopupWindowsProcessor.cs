using Vexal.UI;

/// <summary>Windows that must not interrupt the player wait here until he is free in the open world; they come one by one.</summary>
public class PopupWindowsProcessor : SingletonMonobehaviour<PopupWindowsProcessor>
{
    public record struct PopupWindow(string window, int functionId);

    readonly List<PopupWindow> popupWindowQueue = [];
    PopupWindow currentWindow;

    public void Add(string name, int functionId = 0)
    {
        Remove(name, functionId);
        popupWindowQueue.Add(new(name, functionId));
    }

    public void Remove(string name, int functionId = 0) => popupWindowQueue.Remove(new(name, functionId));

    protected override void OnLateStep()
    {
        if (popupWindowQueue.Count == 0 || StageLoad.Instance is { isLoading: true } or { currentStage: null } || StageLoad.Instance.stageType == Stage.E_StageType.MainCity
            || MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID) || NewBieCenter.Instance.inGuiding) return;
        var center = WindowCenter.Instance;
        if (currentWindow.window is { } present && (center.IsOpen(present) || center.IsComing(present))) return;
        // Above another window it would take the presses that are meant for that one.
        if (!center.IsOpen<MainInterfaceWin>() || center.ExistAnyFullScreenOrMaskWin() || center.ExistAnyWinAboveMain()) return;
        currentWindow = popupWindowQueue[0];
        popupWindowQueue.RemoveAt(0);
        center.Open(currentWindow.window, false, currentWindow.functionId);
    }
}
