using System.Collections;

namespace Vexal.UI;

/// <summary>Announces a surprise quest. Then its icon flies to the quest list.</summary>
public class MysteriousMissionWin : Window
{
    internal const int Function = FuncIds.Mysterious;

    ScaleTween m_Background;
    PressButton m_PanelButton;
    Label m_MysteriousMissionWin;
    /// <summary>Seconds until the player can click it, seconds until it closes by itself after that, and seconds of the closing animation.</summary>
    [Kept] float setTime = 3, loadingTime = 5, zoomTime = 1;
    FunctionUnlockFlyObject? flyObject;

    protected override void AddListeners() => m_PanelButton.AddListener(PanelButton);

    protected override void OnPreOpen()
    {
        Show(isShown: true, canBeTouched: false);
        m_Background.duration = zoomTime;
        m_Background.SetStartState();
        int quest = PlayerMainDate.Instance.MysteriousTaskID + 1;
        if (TaskModel.Instance.TryGetTaskData(quest, out var task) && TASKINFOConfig.Get(task.Name) is { } name)
            m_MysteriousMissionWin.Text = name.show_writing;
    }

    protected override void OnAfterOpen() => StartRoutine(nameof(Wait));

    protected override void OnPreClose()
    {
        StopRoutines();
        flyObject.IfAlive()?.Owner.Destroy();
        flyObject = null;
    }

    void Show(bool isShown, bool canBeTouched) => (m_Background.Owner.Active, m_PanelButton.Interactable) = (isShown, canBeTouched);

    IEnumerator Wait()
    {
        yield return Waits.Seconds(setTime);
        Show(isShown: true, canBeTouched: true);
        yield return Waits.Seconds(loadingTime);
        PlayClosing();
    }

    void PanelButton()
    {
        StopRoutine(nameof(Wait));
        PlayClosing();
    }

    void PlayClosing()
    {
        Show(isShown: true, canBeTouched: false);
        m_Background.Play(zoomOver);
    }

    void zoomOver()
    {
        Show(isShown: false, canBeTouched: false);
        if (UIUtility.CreateWidget("TaskUnlockFlyObject", "TaskUnlockFlyObject") is not { } widget
            || widget.Get<FunctionUnlockFlyObject>() is not { } icon)
        {
            CloseClick();
            return;
        }
        widget.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        flyObject = icon;
        icon.SetContent(FunctionUnlockType.Normal, Function);
        icon.Begin(CloseClick);
    }
}
