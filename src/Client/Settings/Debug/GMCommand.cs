using Vexal.UI;

/// <summary>Keys that only developers have: one opens the line for commands, the other those that are ready.</summary>
public class GMCommand : SingletonMonobehaviour<GMCommand>
{
    /// <summary>A file beside the game's data makes a log, not a console.</summary>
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
