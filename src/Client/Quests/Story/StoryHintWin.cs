namespace Vexal.UI;

/// <summary>What somebody has to say for a moment. Scripts write it here and open the window.</summary>
public partial class StoryHintModel : Model
{
    public string name = "", content = "";
    /// <summary>Empty for the face that the layout has.</summary>
    public string icon = "";
    /// <summary>Seconds.</summary>
    public float duration = -1;
    public Action? onClosed;

    public override void UnInit() => onClosed = null;
}

/// <summary>A face, a name and a line, for as long as it takes to read them.</summary>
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
        // Whoever asks next without a wish to hear of the end is not told of it.
        (m_OnClose, hint.onClosed) = (hint.onClosed, null);
    }

    protected override void LateUpdate()
    {
        if (IsShown && (m_Duration -= Clocks.Step) <= 0) WindowCenter.Instance.Close<StoryHintWin>();
    }

    protected override void OnAfterClose()
    {
        var told = m_OnClose;
        m_OnClose = null;
        told?.Invoke();
    }
}
