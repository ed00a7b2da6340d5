/// <summary>
/// A button with an on/off state. A click doesn't change the state; the owner listens to the button and sets <see cref="isOn"/>. In a group at
/// most one button is on.
/// </summary>
public class ToggleButton : Component
{
    PressButton? m_Button;
    bool m_IsOn;
    Picture? m_Selected;
    ToggleButtonGroup? m_Group;
    Action<bool>? onValueChange;

    public PressButton? button => m_Button.IfAlive() ?? (m_Button = Get<PressButton>());
    /// <summary>Visible while the button is on.</summary>
    public Picture? selected => m_Selected.IfAlive();

    public bool isOn
    {
        get => m_IsOn;
        set
        {
            if (m_IsOn == value) return;
            m_IsOn = value;
            selected.SetActive(value);
            if (value) m_Group.IfAlive()?.NotifyToggleOn(this);
            onValueChange?.Invoke(value);
        }
    }

    public ToggleButtonGroup? group
    {
        get => m_Group.IfAlive();
        set
        {
            group?.UnRegister(this);
            m_Group = value;
            group?.Register(this);
        }
    }

    [PublicApi] public void SetListener(Action action) => button.SetListener(action);
    public void AddListener(Action action) => button.AddListener(action);
    [PublicApi] public void RemoveListener() => button.RemoveAllListeners();
    public void OnValueChange(Action<bool> action) => onValueChange = action;
    [PublicApi] public void RemoveOnValueChange() => onValueChange = null;

    protected override void OnEnabled()
    {
        selected.SetActive(m_IsOn);
        group?.Register(this);
        group?.NotifyToggleOn(this);
    }

    protected override void OnDisabled() => group?.UnRegister(this);
}

/// <summary>The active toggle buttons of a group. At most one is on.</summary>
public class ToggleButtonGroup : Component
{
    readonly List<ToggleButton> toggleButtons = [];

    public void Register(ToggleButton toggleButton) { if (!toggleButtons.Contains(toggleButton)) toggleButtons.Add(toggleButton); }
    public void UnRegister(ToggleButton toggleButton) => toggleButtons.Remove(toggleButton);

    public void NotifyToggleOn(ToggleButton toggleButton)
    {
        if (!toggleButton.isOn) return;
        foreach (var other in toggleButtons.ToArray()) if (other != toggleButton) other.isOn = false;
    }
}

/// <summary>A checkbox that plays a sound.</summary>
public class ToggleEx : TickBox
{
    int m_Audio;
    public int clickAudio { get => m_Audio; set => m_Audio = value; }

    public override void OnClick(PointerEvent at)
    {
        base.OnClick(at);
        if (CanAct) SoundPlayer.Instance.PlayUIAudio(clickAudio);
    }
}
