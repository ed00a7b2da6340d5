namespace Vexal.UI;

/// <summary>A question with OK and Cancel, or a message with only OK.</summary>
public class PopConfirmWin : Window, IQuestionDialog
{
    PressButton? popConfirmBtn, popCancelBtn;
    RichText? popConfirmInfo;
    Label? popConfirmTitle;
    Action<bool>? answer;
    Action? onConfirmed;
    /// <summary>True for a message with only OK, which the Enter key may confirm. A question may cost something.</summary>
    bool isMessage;

    protected override void AddListeners()
    {
        popConfirmBtn.AddListener(Confirm);
        popCancelBtn.AddListener(Cancel);
    }

    protected override void OnPreOpen() => ReadQuestion();

    public void ReadQuestion()
    {
        (answer, onConfirmed) = (ConfirmCancel.OnPopConfirmClickEvent, ConfirmCancel.OnPopSingleConfirmEvent);
        isMessage = ConfirmCancel.IsSingleConfirm;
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
        if (IsShown && isMessage && Input.Down(Key.Enter) && WindowCenter.Instance.CanUseKeys(this)) Confirm();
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
