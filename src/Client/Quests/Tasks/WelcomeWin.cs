namespace Vexal.UI;

/// <summary>Welcomes a new hero. It can be put away after a while, and goes by itself later; then he sets out.</summary>
public class WelcomeWin : Window
{
    const float Patience = 5;

    UIAlphaTween m_FadeInTween, m_FadeOutTween;
    PressButton m_Close;
    float m_ForbidTime = 5, m_OutTime = 10;
    float timer, superOutTime;
    bool ensured, over;

    protected override void AddListeners() => m_Close.AddListener(Ensure);

    protected override void OnPreOpen()
    {
        (timer, superOutTime, ensured, over) = (0, m_OutTime + Patience, false, false);
        m_Close.SetActive(false);
        m_FadeOutTween.SetStartState();
    }

    protected override void OnActived() => m_FadeInTween.Play();

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        timer += Clocks.Step;
        if (timer > m_ForbidTime) m_Close.SetActive(true);
        if (timer > m_OutTime) FadeOut();
        if (timer > superOutTime) OnFadeOutComplete();
    }

    void Ensure() { if (timer >= m_ForbidTime) FadeOut(); }

    void FadeOut()
    {
        if (ensured) return;
        ensured = true;
        m_FadeOutTween.Play(OnFadeOutComplete);
    }

    /// <summary>Once, whoever comes first: the fade or the clock.</summary>
    void OnFadeOutComplete()
    {
        if (over) return;
        over = true;
        CloseClick();
        WindowCenter.Instance.Open<MainInterfaceWin>();
        var tasks = TaskModel.Instance;
        tasks.AutomaticTripToTask(tasks.currentMission);
    }
}
