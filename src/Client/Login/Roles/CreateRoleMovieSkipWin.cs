namespace Vexal.UI;

/// <summary>Button that skips the opening movie. It appears after some seconds.</summary>
public class CreateRoleMovieSkipWin : Window
{
    const float SecondsBeforeButton = 5;

    PressButton m_Skip;

    protected override void AddListeners() => m_Skip.SetListener(() =>
    {
        m_Skip.SetActive(false);
        CreateRolePostProcessor.Skip();
    });

    protected override void OnPreOpen()
    {
        m_Skip.SetActive(false);
        Clock.AlarmAfter(SecondsBeforeButton, () => m_Skip.SetActive(true));
    }
}
