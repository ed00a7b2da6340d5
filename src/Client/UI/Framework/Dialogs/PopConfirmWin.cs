namespace Vexal.UI;

/// <summary>A question with OK and Cancel, or a message with only OK.</summary>
public class PopConfirmWin : Window, IQuestionDialog
{
    PressButton? popConfirmBtn, popCancelBtn;
    RichText? popConfirmInfo;
    Label? popConfirmTitle;
    Action<bool>? answer;
    Action? onConfirmed;
    /// <summary>True if the Enter key may confirm this question.</summary>
    bool isHarmless;

    protected override void AddListeners()
    {
        popConfirmBtn.AddListener(Confirm);
        popCancelBtn.AddListener(Cancel);
    }

    protected override void OnPreOpen() => ReadQuestion();

    public void ReadQuestion()
    {
        (answer, onConfirmed) = (ConfirmCancel.OnPopConfirmClickEvent, ConfirmCancel.OnPopSingleConfirmEvent);
        isHarmless = ConfirmCancel.IsHarmless;
        popCancelBtn.SetActive(!ConfirmCancel.IsSingleConfirm);
        if (popConfirmTitle.IfAlive() is { } title) title.Text = ConfirmCancel.popConfirmTitle;
        if (popConfirmInfo.IfAlive() is { } info) info.Text = ConfirmCancel.popConfirmInfo;
        SetButtonText(popConfirmBtn, ConfirmCancel.OKName, "PopConfirmWin_OK");
        SetButtonText(popCancelBtn, ConfirmCancel.CancelName, "PopConfirmWin_Cancel");

        static void SetButtonText(PressButton? button, string? text, string key)
        {
            if (button.IfAlive()?.Owner.FindBelow<Label>(true) is { } label) label.Text = string.IsNullOrEmpty(text) ? Language.Get(key) : text;
        }
    }

    internal bool Asks(Action<bool> func) => IsShown && answer == func;

    protected override void LateUpdate()
    {
        if (IsShown && isHarmless && Input.Down(Key.Enter) && WindowCenter.Instance.CanUseKeys(this)) Confirm();
    }

    void Confirm()
    {
        CloseClick();
        if (answer is not null) answer(true); else onConfirmed?.Invoke();
    }

    void Cancel()
    {
        CloseClick();
        answer?.Invoke(false);
    }
}
