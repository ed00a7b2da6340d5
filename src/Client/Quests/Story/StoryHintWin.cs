namespace Vexal.UI;

/// <summary>A short remark of an NPC. Scripts fill this model and open the window.</summary>
public partial class StoryHintModel : Model
{
    public string name = "", content = "";
    /// <summary>Empty for the portrait of the layout.</summary>
    public string icon = "";
    /// <summary>Seconds.</summary>
    public float duration = -1;
    public Action? onClosed;

    public override void UnInit() => onClosed = null;
}

/// <summary>Shows portrait, name and text for some seconds.</summary>
public class StoryHintWin : Window
{
    ImageEx headIcon;
    Label talkerName, content;
    Action? m_OnClose;
    float m_Duration;

    protected override void OnPreOpen()
    {
        var hint = StoryHintModel.Instance;
        if (hint.icon is { Length: > 0 } icon) headIcon.SetSprite(icon);
        (talkerName.Text, content.Text, m_Duration) = (hint.name, hint.content, hint.duration);
        // The callback is cleared, so that it isn't called again for the next remark.
        (m_OnClose, hint.onClosed) = (hint.onClosed, null);
    }

    protected override void LateUpdate()
    {
        if (IsShown && (m_Duration -= Clocks.Step) <= 0) WindowCenter.Instance.Close<StoryHintWin>();
    }

    protected override void OnAfterClose()
    {
        var callback = m_OnClose;
        m_OnClose = null;
        callback?.Invoke();
    }
}
