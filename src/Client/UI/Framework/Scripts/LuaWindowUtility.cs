using Vexal.UI;

/// <summary>Lets scripts open, close and find windows.</summary>
public static class LuaWindowUtility
{
    public static void Open(string _name, bool _forceSync, int _functionOrder) => WindowCenter.Instance.Open(_name, _forceSync, _functionOrder);
    public static Window? Get(string _name) => WindowCenter.Instance.Get(_name);
    public static void Close(string _name) => WindowCenter.Instance.Close(_name);
    public static void CloseAll() => WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.System);
    public static void DestroyWin(string _name) => WindowCenter.Instance.DestroyWin(_name);
    public static bool IsOpen(string _name) => WindowCenter.Instance.IsOpen(_name);
}
