namespace Vexal.UI;

/// <summary>A question with a checkbox. Its texts come from <see cref="ConfirmCancel"/>.</summary>
public abstract class CheckboxQuestionWin : Window, IQuestionDialog
{
    protected Label? m_Title, m_ToggleTxt;
    protected TickBox? m_Toggle;
    protected PressButton? m_ConfirmBtn, m_CancelBtn, m_CloseBtn;
    protected Action<bool, bool>? answer;

    protected override void AddListeners()
    {
        m_ConfirmBtn.AddListener(() => Answer(true));
        m_CancelBtn.AddListener(() => Answer(false));
        m_CloseBtn.AddListener(CloseClick);
    }

    protected override void OnPreOpen() => ReadQuestion();
    public abstract void ReadQuestion();

    protected void Ask(string title, string tick, bool ticked)
    {
        SetText(m_Title, title);
        SetText(m_ToggleTxt, tick);
        if (m_Toggle.IfAlive() is { } box) box.IsOn = ticked;
    }

    protected static void SetText(Label? label, string text) { if (label.IfAlive() is { } live) live.Text = text; }

    /// <summary>Closes the dialog before calling back, because the callback may ask another question in the same window.</summary>
    void Answer(bool confirmed)
    {
        CloseClick();
        answer?.Invoke(confirmed, m_Toggle.IfAlive() is { IsOn: true });
    }
}
