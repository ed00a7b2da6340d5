/*
 * Hands Enter to a timer, and each call acts on the first window it finds open: login, then hero
 * selection, then hero creation. Buttons are pressed by raising their click event, so the windows'
 * own listeners do the work.
 */
using Vexal.UI;

/// <summary>Logs in automatically and creates a hero if necessary, for unattended test runs.</summary>
static class AutoLogin
{
    const float Step = 3;
    static LogicUpdate? timer;

    /// <summary>
    /// The timer is created on the first use and kept for later calls.
    /// </summary>
    public static void Begin() { if (DebugUtility.autoLogin) (timer ??= new(Step)).Start(Enter); }

    static void Enter()
    {
        if (WindowCenter.Instance.Get<LoginWin>().IfAlive() is { } login && WindowCenter.Instance.IsOpen<LoginWin>())
        {
            if (FindByName<TextEntry>(login, "m_Account") is { } account) account.Text = $"Test_{Chance.Int(10000, 99999)}";
            Press(login, "m_EnterGame");
        }
        else if (WindowCenter.Instance.Get<SelectRoleWin>().IfAlive() is { } heroes && WindowCenter.Instance.IsOpen<SelectRoleWin>())
            Press(heroes, "m_Begin");
        else if (WindowCenter.Instance.Get<CreateRoleWin>().IfAlive() is { } creation && WindowCenter.Instance.IsOpen<CreateRoleWin>())
            Press(creation, "m_Create");
    }

    static void Press(Window window, string name) => FindByName<PressButton>(window, name)?.Clicked.Raise();
    /// <summary>
    /// Null if no component sits on an object of that name; Press then does nothing.
    /// </summary>
    static T? FindByName<T>(Window window, string name) where T : Component =>
        window.Owner.FindAllBelow<T>().FirstOrDefault(one => one.Owner.Name == name);
}
