namespace Vexal.UI;

/// <summary>The hero has grown stronger: the gain counts up, stays for a moment and goes.</summary>
public class PowerAddWin : Window
{
    const float StaySpeed = 1.5f;
    const double RollingSpeed = 0.1;

    public enum WindowType { None, TreasureLevelUp, Realm }

    Label? m_PowerText;
    Box? m_ContainerDisplay;
    /// <summary>Where it stands while a window of that kind is open.</summary>
    Box?[] m_Places = [];
    int Finalvalue, Default, Value, Length;
    double waited;

    /// <summary>Whoever talks is read below the middle, where the gain stands over the world; great windows have room beside their title.</summary>
    static WindowType Opener => WindowCenter.Instance.IsOpen("RealmWin") || !TaskModel.IsOPenAutoResolve() ? WindowType.Realm
        : WindowCenter.Instance.ExistAnyFullScreenOrMaskWin() ? WindowType.TreasureLevelUp : WindowType.None;

    protected override void OnPreOpen()
    {
        Finalvalue = Math.Max(0, ModelCenter.Instance.GetModel<PlayerMainDate>().ProwNumAdd);
        Length = $"{Finalvalue}".Length;
        (Default, Value, waited) = (0, Length - 1, 0);
        Write();
        Stand();
    }

    void Stand()
    {
        if (m_Places.ElementAtOrDefault((int)Opener).Live() is { } place && m_ContainerDisplay.Live() is { } body) body.At.Position = place.At.Position;
    }

    void Write() => m_PowerText.Write("+" + $"{Default}".PadLeft(Length, '0'));

    /// <summary>One digit after the other, from the right, one step at a time.</summary>
    protected override void LateUpdate()
    {
        waited += Clocks.Step;
        Stand();
        if (Value < 0)
        {
            if (waited >= StaySpeed) CloseClick();
            return;
        }
        if (waited < RollingSpeed) return;
        waited = 0;
        int unit = (int)Math.Pow(10, Length - 1 - Value);
        if (Finalvalue / unit % 10 == Default / unit % 10)
        {
            Value--;
            return;
        }
        Default += unit;
        Write();
    }
}
