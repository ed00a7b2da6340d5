namespace Vexal.UI;

/// <summary>Blocks all touches until the player has dragged the slider to its end.</summary>
public class LockedScreenWin : Window
{
    SlideBar m_Unlock;

    protected override void AddListeners() => m_Unlock.SetListener(share => { if (share >= 0.98f) CloseImmediately(); });
    protected override void OnPreOpen() { if (m_Unlock.IfAlive() is { } knob) knob.Value = 0; }
}
