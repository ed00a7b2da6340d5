using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Opens the panel of the bounties after the 10th and 20th bounty, and that of the guild quests after each 10. In a dungeon this waits until the
/// hero has left; after the 20th bounty it is left out there.
/// </summary>
public class CoinTaskTipModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int FirstRingEnd = 10, SecondRingEnd = 20, LastRoundEnd = 69;

    /// <summary>
    /// True if the panel of the bounties (IsPopup) or of the guild quests (IsFairy) was opened automatically. It then claims the reward after
    /// some seconds; for guild quests this needs a VIP privilege.
    /// </summary>
    public bool IsPopup, IsFairy;
    /// <summary>
    /// True if the panel of the bounties (IsinDungeon) or of the guild quests (IsinDungeon1) must open as soon as the hero has left the dungeon.
    /// </summary>
    public bool IsinDungeon, IsinDungeon1;

    static WindowCenter Windows => WindowCenter.Instance;

    public void OnBeforePlayerDataInitialize() => IsPopup = IsinDungeon = IsFairy = IsinDungeon1 = false;

    public void OnPlayerLoginOk()
    {
        TaskModel.TaskCoinTaskEvent -= TaskCoinTaskEvent;
        TaskModel.TaskCoinTaskEvent += TaskCoinTaskEvent;
        TaskModel.FairyTaskEvent -= FairyTaskEvent;
        TaskModel.FairyTaskEvent += FairyTaskEvent;
        StageLoad.Instance.onStageLoadFinish -= onStageLoadFinish;
        StageLoad.Instance.onStageLoadFinish += onStageLoadFinish;
    }

    static bool IsDungeon() => MapConfig.Get((int)PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 };

    void TaskCoinTaskEvent()
    {
        int done = TaskAllocation.Instance.ForRingAllNumber();
        if (done is not (FirstRingEnd or SecondRingEnd)) return;
        if (!IsDungeon()) VexalGame.Instance.StartRoutine(PopupPanel());
        else if (done == FirstRingEnd) IsinDungeon = true;
    }

    void FairyTaskEvent()
    {
        if (TaskAllocation.Instance.FairyAuNumber() != FirstRingEnd) return;
        if (IsDungeon()) IsinDungeon1 = true; else VexalGame.Instance.StartRoutine(FairyAuTaskPanel());
    }

    void onStageLoadFinish()
    {
        if (IsinDungeon) VexalGame.Instance.StartRoutine(PopupPanel());
        if (IsinDungeon1) VexalGame.Instance.StartRoutine(FairyAuTaskPanel());
        IsinDungeon = IsinDungeon1 = false;
    }

    static bool IsBusy(string text) => CrossServerUtility.IsCrossServer() || NewBieCenter.Instance.inGuiding || TreasureModel.Instance.newGotShowing
        || Windows.IsOpen("TreasureBaseWin") || Windows.IsOpen(text);

    IEnumerator PopupPanel()
    {
        yield return WaitingForSecondConst.WaitMS1500;
        if (IsBusy(nameof(TaskWin))) yield break;
        if (TaskAllocation.Instance.ForRingAllNumber() == FirstRingEnd) IsPopup = true;
        if (Windows.IsOpen<MainInterfaceWin>()) WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.BountyInterface);
    }

    IEnumerator FairyAuTaskPanel()
    {
        yield return WaitingForSecondConst.WaitMS1500;
        if (IsBusy("FairyAuTaskWin")) yield break;
        if (TaskAllocation.Instance.FairyAuAllNumber() <= LastRoundEnd) IsFairy = true;
        if (Windows.IsOpen<MainInterfaceWin>()) WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.UnionTask);
    }
}
