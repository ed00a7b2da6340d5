namespace Vexal.UI;

/// <summary>A question with a checkbox such as "Don't ask again today".</summary>
public class ToggleConfirmWin : CheckboxQuestionWin
{
    Label m_Content;

    public override void ReadQuestion()
    {
        var (onAnswer, onConfirmed) = (ConfirmCancel.OnToggleConfirmEvent, ConfirmCancel.OnToggleSingleConfirmEvent);
        answer = onAnswer ?? ((confirmed, ticked) => { if (confirmed) onConfirmed?.Invoke(ticked); });
        Ask(ConfirmCancel.generalTitle, ConfirmCancel.toggleContent, ConfirmCancel.toggleOpenState);
        SetText(m_Content, ConfirmCancel.generalContent);
        m_CancelBtn.SetActive(onAnswer is not null);
    }
}
