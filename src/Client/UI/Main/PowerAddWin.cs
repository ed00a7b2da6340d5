using System.Text;

namespace Vexal.UI;

/// <summary>The hero has grown stronger: the gain rolls up digit by digit, from the last to the first, stays a moment and goes.</summary>
public partial class PowerAddWin : Window
{
    public enum WindowType { None, TreasureLevelUp, Realm }

    /// <summary>Where the number stands while that window is open.</summary>
    [Serializable]
    public class PowerUpPosition
    {
        public WindowType windowType;
        public Vector3 position;
    }

    const double RollingSpeed = 0.1;
    const float StaySpeed = 1.5f;

    Label m_PowerText;
    Box m_ContainerDisplay;
    List<PowerUpPosition> powerUpPositions = [];

    int Length, Finalvalue, Default;
    /// <summary>The digit that rolls, counted from the left; -1 when all have.</summary>
    int Value = -1;
    float lastTime, lastTime1;
    string theTarget = "";
    readonly StringBuilder variation = new();

    protected override void OnPreOpen()
    {
        (lastTime, lastTime1, Default) = (0, 0, 0);
        Finalvalue = ModelCenter.Instance.GetModel<PlayerMainDate>().ProwNumAdd;
        theTarget = $"{Finalvalue}";
        Length = theTarget.Length;
        Value = Length - 1;
        Roll(0);
        var opener = WindowCenter.Instance.IsOpen("TreasureBaseWin") ? WindowType.TreasureLevelUp : WindowCenter.Instance.IsOpen("RealmWin") ? WindowType.Realm : WindowType.None;
        if (powerUpPositions.Find(one => one.windowType == opener) is { } place) m_ContainerDisplay.At.LocalPosition = place.position;
    }

    /// <summary>Zeros hold the places that are still to come.</summary>
    void Roll(int more)
    {
        Default += more;
        variation.Clear().Append($"{Default}".PadLeft(Length, '0'));
        m_PowerText.Text = $"+{variation}";
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        if (Value < 0)
        {
            if ((lastTime += Clocks.Step) >= StaySpeed) CloseImmediately();
            return;
        }
        if ((lastTime1 += Clocks.Step) < RollingSpeed) return;
        lastTime1 = 0;
        if (theTarget[Value] == variation[Value]) Value--; else Roll((int)Math.Pow(10, Length - 1 - Value));
    }
}
