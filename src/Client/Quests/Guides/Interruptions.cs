using Vexal.UI;

/// <summary>
/// Says whether a tutorial or a window that opens by itself must wait, because the player has something more important to look at or isn't there.
/// </summary>
public static class Interruptions
{
    /// <summary>
    /// Seconds after a step of a quest in which its long dialogue is the next thing to happen. A player who does something else first may
    /// take hours.
    /// </summary>
    const int SceneSeconds = 60;
    /// <summary>
    /// Seconds after a press in which the player is probably about to press the next thing. A tutorial darkens the screen, so his press would hit
    /// nothing.
    /// </summary>
    const float NextPressSeconds = 2;

    /// <summary>True while a tutorial must wait. It stops a hero who is on his way, and he goes on afterwards.</summary>
    public static bool MustWait => !TaskModel.IsOPenAutoResolve() || IsPlayerActive || IsSceneDue
        || PlayerActivity.IsFightJustOver || MessageWin.IsHintBeingRead;

    /// <summary>
    /// True while an announcement must wait. It isn't needed for what the player is doing, so it also waits until the hero has arrived, and while the
    /// player may be about to press the button of a card.
    /// </summary>
    public static bool MustNewsWait => MustWait || PlayerActivity.IsHeroOnTheWay || InGamePushContainer.IsShowingNewCard;

    /// <summary>The grid of functions doesn't count if it has opened by itself. It shows a new function then, which a tutorial explains.</summary>
    internal static bool IsPlayerActive => PlayerActivity.SecondsSincePress < NextPressSeconds || PlayerActivity.IsTyping
        || PlayerActivity.IsFightingByHand || PrepareHandler.Instance.isPreparing || MainPositionTween.IsUsedByPlayer;

    /// <summary>True if the main quest has just led to a long dialogue.</summary>
    static bool IsSceneDue => TaskModel.Instance is var tasks && tasks.GetTaskStatus(tasks.currentMission) == TaskModel.TaskStatus.Normal
        && tasks.TryGetCustomTaskState(tasks.currentMission, out int scene) && scene != 0
        && (TimeUtility.ServerNow - TaskAllocation.Instance.TaskTime).TotalSeconds < SceneSeconds;
}
