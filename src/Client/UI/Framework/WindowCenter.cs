namespace Vexal.UI;

/// <summary>Opens and closes windows by name.</summary>
public partial class WindowCenter : SingletonMonobehaviour<WindowCenter>
{
    public bool IsOpen(string name) => false;
    public void Open(string name, bool forceSync = false, int functionOrder = 0) { }
}
