namespace Vexal.UI;

/// <summary>A question with OK and Cancel, or a message with only OK.</summary>
public class PopConfirmWin : Window, IQuestionDialog
{
    PressButton? popConfirmBtn, popCancelBtn;
    RichText? popConfirmInfo;
    Label? popConfirmTitle;
    Action<bool>? answer;
    Action? onConfirmed;

    protected override void AddListeners()
    {
        popConfirmBtn.AddListener(Confirm);
        popCancelBtn.AddListener(Cancel);
    }

    protected override void OnPreOpen() => ReadQuestion();

    public void ReadQuestion()
    {
        (answer, onConfirmed) = (ConfirmCancel.OnPopConfirmClickEvent, ConfirmCancel.OnPopSingleConfirmEvent);
        popConfirmBtn?.Owner.GetOrAdd<EnterTarget>().Enabled = ConfirmCancel.IsHarmless;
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
