namespace Vexal.UI;

/// <summary>A question with OK and Cancel, or a message with OK alone.</summary>
public class PopConfirmWin : Window, IAsks
{
    PressButton? popConfirmBtn, popCancelBtn, closeBtn;
    RichText? popConfirmInfo;
    Label? popConfirmTitle;
    Action<bool>? answer;
    Action? single;

    protected override void AddListeners()
    {
        popConfirmBtn.AddListener(Confirm);
        popCancelBtn.AddListener(Cancel);
        closeBtn.AddListener(CloseClick);
    }

    protected override void OnPreOpen() => ReadQuestion();

    public void ReadQuestion()
    {
        (answer, single) = (ConfirmCancel.OnPopConfirmClickEvent, ConfirmCancel.OnPopSingleConfirmEvent);
        popCancelBtn.SetActive(!ConfirmCancel.IsSingleConfirm);
        if (popConfirmTitle.Live() is { } title) title.Text = ConfirmCancel.popConfirmTitle;
        if (popConfirmInfo.Live() is { } info) info.Text = ConfirmCancel.popConfirmInfo;
        Write(popConfirmBtn, ConfirmCancel.OKName, "PopConfirmWin_OK");
        Write(popCancelBtn, ConfirmCancel.CancelName, "PopConfirmWin_Cancel");

        static void Write(PressButton? button, string? text, string key)
        {
            if (button.Live()?.Owner.Below<Label>(true) is { } label) label.Text = string.IsNullOrEmpty(text) ? Language.Get(key) : text;
        }
    }

    void Confirm()
    {
        CloseClick();
        if (answer is not null) answer(true); else single?.Invoke();
    }

    void Cancel()
    {
        CloseClick();
        answer?.Invoke(false);
    }
}

/// <summary>A question with a box to tick, such as "do not ask again today".</summary>
public class ToggleConfirmWin : Window, IAsks
{
    Label? m_Title, m_Content, m_ToggleTxt;
    TickBox? m_Toggle;
    PressButton? m_ConfirmBtn, m_CancelBtn, m_CloseBtn;
    Action<bool, bool>? answer;
    Action<bool>? single;

    bool Ticked => m_Toggle.Live() is { On: true };

    protected override void AddListeners()
    {
        m_ConfirmBtn.AddListener(Confirm);
        m_CancelBtn.AddListener(Cancel);
        m_CloseBtn.AddListener(CloseClick);
    }

    protected override void OnPreOpen() => ReadQuestion();

    public void ReadQuestion()
    {
        (answer, single) = (ConfirmCancel.OnToggleConfirmEvent, ConfirmCancel.OnToggleSingleConfirmEvent);
        if (m_Title.Live() is { } title) title.Text = ConfirmCancel.generalTitle;
        if (m_Content.Live() is { } content) content.Text = ConfirmCancel.generalContent;
        if (m_ToggleTxt.Live() is { } text) text.Text = ConfirmCancel.toggleContent;
        if (m_Toggle.Live() is { } box) box.On = ConfirmCancel.toggleOpenState;
        m_CancelBtn.SetActive(answer is not null);
    }

    // Closed first: the answer may lead to the next question, which wants this window again.
    void Confirm()
    {
        CloseClick();
        if (answer is not null) answer(true, Ticked); else single?.Invoke(Ticked);
    }

    void Cancel()
    {
        CloseClick();
        answer?.Invoke(false, Ticked);
    }
}
