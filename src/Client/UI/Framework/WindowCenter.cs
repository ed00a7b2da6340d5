namespace Vexal.UI;

/// <summary>Opens and closes windows by name.</summary>
public partial class WindowCenter : SingletonMonobehaviour<WindowCenter>
{
    public bool IsOpen(string name) => false;
    public void Open(string name, bool forceSync = false, int functionOrder = 0) { }
    public void Open<T>(bool forceSync = false, int functionOrder = 0) where T : Window => Open(typeof(T).Name, forceSync, functionOrder);
    public void Close(string name) { }
    public void Close<T>() where T : Window => Close(typeof(T).Name);
}
