namespace Vexal.UI;

/// <summary>Shows a text for a script, either for some seconds or until the script closes the window.</summary>
public class GuideMessageWin : Window
{
    Label content;
    bool m_AutoHide;
    float m_Duration;

    protected override void OnPreOpen()
    {
        var model = GuideMessageModel.Instance;
        content.Text = model.content;
        (m_AutoHide, m_Duration) = (model.duration != GuideMessageModel.NoTimeLimit, model.duration);
    }

    protected override void LateUpdate() { if (IsShown && m_AutoHide && (m_Duration -= Clocks.Step) <= 0) Close(); }
}
