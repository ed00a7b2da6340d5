namespace Vexal.UI;

/// <summary>Shown while the platform's payment page opens.</summary>
public class GotoChargeWin : Window
{
    const float MinVisibleSeconds = 1;

    Label m_CTGStageDisplay;
    float startTime;

    protected override void AddListeners()
    {
        foreach (var outcome in (string[])[nameof(SDKUtility.onHalvoPayOk), nameof(SDKUtility.onHalvoPayFail), nameof(SDKUtility.onHalvoPayCancel)])
            ListenWhileOpen(SDKUtility.Instance, outcome, OnChargeComplete);
        ListenWhileOpen(VipModel.Instance, nameof(VipModel.OnCTGStageChange), OnCTGStageChange);
    }

    protected override void OnPreOpen()
    {
        m_CTGStageDisplay.Text = Language.Get("GotoCharging");
        startTime = Clocks.Real;
    }

    void OnCTGStageChange(string text) => m_CTGStageDisplay.Text = text;
    void OnChargeComplete() => CloseImmediately();

    /// <summary>Closes after a second; the payment page covers the screen by then.</summary>
    protected override void LateUpdate()
    {
        if (IsShown && SDKUtility.Instance.HalvoInfo is { account.Length: > 0 } && Clocks.Real - startTime > MinVisibleSeconds) CloseImmediately();
    }
}
