namespace Vexal.UI;

/// <summary>Leads the player from window to window.</summary>
public partial class WindowJumpMgr : Singleton<WindowJumpMgr>
{
    public void WindowJumpTo(JumpUIType place) { }
    public void ClearJumpData() { }
}
