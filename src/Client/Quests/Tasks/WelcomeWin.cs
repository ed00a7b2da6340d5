namespace Vexal.UI;

/// <summary>
/// Welcome screen for a new hero. After some seconds the player can close it, later it closes by itself. Then the hero starts his first quest
/// automatically.
/// </summary>
public class WelcomeWin : Window
{
    const float FadeTimeoutSeconds = 5;

    UIAlphaTween m_FadeInTween, m_FadeOutTween;
    PressButton m_Close;
    float m_ForbidTime = 5, m_OutTime = 10;
    float timer, superOutTime;
    bool ensured, over;

    protected override void AddListeners() => m_Close.AddListener(Ensure);

    protected override void OnPreOpen()
    {
        timer = 0;
        superOutTime = m_OutTime + FadeTimeoutSeconds;
        ensured = false;
        over = false;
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

    /// <summary>Called by the fade and by the timeout. Only the first call counts.</summary>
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
