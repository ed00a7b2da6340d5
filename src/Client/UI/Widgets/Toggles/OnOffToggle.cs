namespace Vexal.UI;

/// <summary>A switch with a handle that moves to one of two sides. Its owner sets the state.</summary>
public class OnOffToggle : Component
{
    PressButton? m_Button;
    UIRect? m_Handle, m_OnShow, m_OffShow;
    Picture? m_BackGround;
    Vector2 m_OnHandleOffset, m_OffHandleOffset;
    bool m_IsOn;

    public bool isOn
    {
        get => m_IsOn;
        set
        {
            m_IsOn = value;
            SwitchShowState(value);
        }
    }

    PressButton? Button => m_Button.IfAlive() ?? (m_Button = Get<PressButton>());

    public void SwitchShowState(bool isOn)
    {
        if (m_Handle.IfAlive() is { } handle) handle.Anchored = isOn ? m_OnHandleOffset : m_OffHandleOffset;
        (m_BackGround.IfAlive() ?? Get<Picture>()).SetSprite(isOn ? "SettingUpWin_NO" : "SettingUpWin_OFF");
        m_OnShow.SetActive(isOn);
        m_OffShow.SetActive(!isOn);
    }

    public void AddListener(Action action) => Button.AddListener(action);
    public void RemoveAllListeners() => Button.RemoveAllListeners();
}
