namespace Vexal.UI;

public class ExchangeActiveSuccessWin : Window, IGuildMemberWindow
{
    Label m_ActiveCount;
    PressButton m_UseBtn;

    protected override void AddListeners() => m_UseBtn.AddListener(CloseClick);
    protected override void OnPreOpen() => m_ActiveCount.Text = $"{ExchangeActiveTokenModel.Instance.NewActivePoint}";
}
