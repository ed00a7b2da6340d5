namespace Vexal.UI;

/// <summary>Window for refining wings.</summary>
public class WingRefiningWin : Window
{
    PressButton? m_CloseBtn;
    protected override void AddListeners() => m_CloseBtn.AddListener(() => CloseImmediately());
}
