namespace Vexal.UI;

/// <summary>Shows the gain in the hero's fight power. The number counts up, stays for a moment and disappears.</summary>
public class PowerAddWin : Window
{
    const float StaySpeed = 1.5f;
    const double RollingSpeed = 0.1;

    public enum WindowType { None, TreasureLevelUp, Realm }

    Label m_PowerText;
    UIRect m_ContainerDisplay;
    /// <summary>Positions for each <see cref="WindowType"/>.</summary>
    UIRect?[] m_Places = [];
    /// <summary>Position next to the title of a large window, or above a smaller one, where it covers neither text nor buttons.</summary>
    UIRect m_BesideTitle;
    int Finalvalue, Default, Value, Length;
    double elapsed;

    /// <summary>
    /// Chooses the position by what is open. During dialogues it uses the same position as for the treasure window, because dialogue text is
    /// shown below the middle of the screen.
    /// </summary>
    static WindowType PositionType => WindowCenter.Instance.IsOpen<TreasureBaseWin>() || !TaskModel.IsOPenAutoResolve() ? WindowType.TreasureLevelUp
        : WindowCenter.Instance.IsOpen("RealmWin") ? WindowType.Realm : WindowType.None;

    protected override void OnPreOpen()
    {
        Finalvalue = PlayerMainDate.Instance.ProwNumAdd;
        // The gain is cleared by a login that happens between the request for this window and its opening.
        if (Finalvalue <= 0) { CloseImmediately(); return; }
        Length = $"{Finalvalue}".Length;
        (Default, Value, elapsed) = (0, Length - 1, 0);
        // Starts with the first step instead of "+0".
        while (Finalvalue / Unit % 10 == 0) Value--;
        Default = Unit;
        ShowNumber();
        UpdatePosition();
    }

    /// <summary>Value of the digit that counts now: 1, 10, 100 ...</summary>
    int Unit => (int)Math.Pow(10, Length - 1 - Value);

    void UpdatePosition()
    {
        bool hasWindow = WindowCenter.Instance.ExistAnyFullScreenOrMaskWin() || !WindowCenter.Instance.CanUseKeys();
        var target = hasWindow ? m_BesideTitle : m_Places.ElementAtOrDefault((int)PositionType);
        if (target.IfAlive() is { } place && m_ContainerDisplay.IfAlive() is { } body) body.At.Position = place.At.Position;
    }

    void ShowNumber() => m_PowerText.Write($"+{Default}");

    /// <summary>Counts up digit by digit, starting with the last one.</summary>
    protected override void LateUpdate()
    {
        elapsed += Clocks.Step;
        UpdatePosition();
        if (Value < 0)
        {
            if (elapsed >= StaySpeed) CloseClick();
            return;
        }
        if (elapsed < RollingSpeed) return;
        elapsed = 0;
        if (Finalvalue / Unit % 10 == Default / Unit % 10)
        {
            Value--;
            return;
        }
        Default += Unit;
        ShowNumber();
    }
}
