using Vexal.UI;

/// <summary>Every gain of fight power pops up, unless a window shows it in its own way.</summary>
public partial class PlayerMainDate
{
    const string PowerWindow = "PowerAddWin";

    /// <summary>The first value after a login is what the hero had anyway.</summary>
    bool prowBool = true;
    int prowNum;
    public int ProwNumAdd { get; private set; }
    /// <summary>Answers true when it shows the gain itself.</summary>
    public Func<bool>? customDisplayPower;

    public void PowerAdd(int power)
    {
        int gain = prowBool ? 0 : power - prowNum;
        (prowNum, prowBool) = (power, false);
        if (gain <= 0) return;
        ProwNumAdd = gain;
        if (customDisplayPower?.Invoke() != true) PopUp();
    }

    /// <summary>For windows that know the gain before the server tells it.</summary>
    public void CustomPowerUp(int power)
    {
        ProwNumAdd = power;
        PopUp();
    }

    /// <summary>A gain that still shows makes room for the next.</summary>
    static void PopUp()
    {
        if (WindowCenter.Instance.IsOpen(PowerWindow)) WindowCenter.Instance.CloseImmediately(PowerWindow);
        WindowCenter.Instance.Open(PowerWindow);
    }
}
