namespace Vexal.UI;

/// <summary>A quest wants wings, and the hero has none: two ways to some.</summary>
public class WingTaskJumpWin : Window
{
    PressButton? m_Button1, m_Button2, m_Close;

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        m_Button1.AddListener(() => Go(JumpUIType.StoreFunc2));
        m_Button2.AddListener(() => Go(JumpUIType.ComposeFunc1));
    }

    void Go(JumpUIType way)
    {
        CloseClick();
        WindowJumpMgr.Instance.WindowJumpTo(way);
    }
}
