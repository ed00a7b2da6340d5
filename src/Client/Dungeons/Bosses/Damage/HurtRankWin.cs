namespace Vexal.UI;

/// <summary>Base of the damage rankings that are shown during a boss fight, with a button that calls for help.</summary>
public abstract class HurtRankWin : Window
{
    HelpCallBehaviour? m_HelpCall;

    /// <summary>Instance id of the boss.</summary>
    protected abstract uint BossInstanceId { get; }

    protected override void AddListeners() => ListenWhileOpen(WindowCenter.Instance, nameof(WindowCenter.windowAfterOpenEvent), OnWindowOpened);

    protected override void OnAfterOpen()
    {
        m_HelpCall.IfAlive()?.Begin(() => BossInstanceId);
        At.MoveLast();
    }

    /// <summary>Keeps this window above the main interface, whose joystick area would cover its buttons.</summary>
    void OnWindowOpened(Window opened) { if (opened is MainInterfaceWin) At.MoveLast(); }
}
