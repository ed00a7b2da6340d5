namespace Vexal.UI;

/// <summary>Base of the small panels of the old battlefield. A panel closes when another one opens or when the function buttons are shown.</summary>
public abstract class OldBattlefieldPanel : Window
{
    PressButton m_Close;

    protected override void AddListeners() => m_Close.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        MainPositionTween.switchFunctionStateEvent += OnFunctionButtonsSwitched;
        WindowCenter.Instance.windowBeforeOpenEvent += OnWindowOpening;
    }

    protected override void OnPreClose()
    {
        MainPositionTween.switchFunctionStateEvent -= OnFunctionButtonsSwitched;
        WindowCenter.Instance.windowBeforeOpenEvent -= OnWindowOpening;
    }

    void OnWindowOpening(Window openingWindow) { if (openingWindow is OldBattlefieldPanel && openingWindow != this) CloseImmediately(); }
    void OnFunctionButtonsSwitched(bool immediately) { if (!MainPositionTween.isDefaultState) CloseImmediately(); }
}
