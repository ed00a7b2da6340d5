namespace Vexal.UI;

/// <summary>The window in which wings are refined.</summary>
public class WingRefiningWin : Window
{
    PressButton? m_CloseBtn;
    protected override void AddListeners() => m_CloseBtn.AddListener(() => CloseImmediately());
}
