namespace Vexal.UI;

/// <summary>A ranking that stands over the world while many fight the same beast, with a call for help below it.</summary>
public abstract class HurtRankWin : Window
{
    HelpCallBehaviour? m_HelpCall;

    /// <summary>Its number in the scene.</summary>
    protected abstract uint Beast { get; }

    protected override void AddListeners() => WhileOpen(WindowCenter.Instance, nameof(WindowCenter.windowAfterOpenEvent), OnWindowOpened);

    protected override void OnAfterOpen()
    {
        m_HelpCall.Live()?.Begin(() => Beast);
        At.MoveLast();
    }

    /// <summary>The half of the screen that steers the hero must not lie over its buttons.</summary>
    void OnWindowOpened(Window opened) { if (opened is MainInterfaceWin) At.MoveLast(); }
}
