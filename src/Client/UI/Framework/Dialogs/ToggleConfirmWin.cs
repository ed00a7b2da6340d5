namespace Vexal.UI;

/// <summary>A question with a checkbox such as "Don't ask again today".</summary>
public class ToggleConfirmWin : CheckboxQuestionWin
{
    Label m_Content;

    public override void ReadQuestion()
    {
        var (asked, told) = (ConfirmCancel.OnToggleConfirmEvent, ConfirmCancel.OnToggleSingleConfirmEvent);
        answer = asked ?? ((confirmed, ticked) => { if (confirmed) told?.Invoke(ticked); });
        Ask(ConfirmCancel.generalTitle, ConfirmCancel.toggleContent, ConfirmCancel.toggleOpenState);
        SetText(m_Content, ConfirmCancel.generalContent);
        m_CancelBtn.SetActive(asked is not null);
    }
}
