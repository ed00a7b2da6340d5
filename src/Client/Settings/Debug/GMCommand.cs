using Vexal.UI;

/// <summary>Keys for developers: F1 opens the command line, F2 the list of prepared commands.</summary>
public class GMCommand : SingletonMonobehaviour<GMCommand>
{
    /// <summary>Only debug builds have these keys.</summary>
    public static void Begin() { if (VersionConfig.Get().debugVersion) _ = Instance; }

    protected override void OnStep()
    {
        if (Input.Down(Key.F1)) Toggle<GMInputWin>();
        if (Input.Down(Key.F2)) Toggle<GMCmdPanel>();
    }

    static void Toggle<T>() where T : Window
    {
        if (WindowCenter.Instance.IsOpen<T>()) WindowCenter.Instance.Close<T>(); else WindowCenter.Instance.Open<T>();
    }
}
