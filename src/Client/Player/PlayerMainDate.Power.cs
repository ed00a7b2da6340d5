using Vexal.UI;

/// <summary>Shows a popup for each gain of fight power, unless a window shows the gain in its own way.</summary>
public partial class PlayerMainDate
{
    const string PowerGainWindow = "PowerAddWin";

    /// <summary>True until the first value after a login arrives, which is not a gain.</summary>
    bool prowBool = true;
    int prowNum;
    public int ProwNumAdd { get; private set; }
    /// <summary>Returns true if it has shown the gain itself, so that no popup is needed.</summary>
    public Func<bool>? customDisplayPower;

    public void PowerAdd(int power)
    {
        int gain = prowBool ? 0 : power - prowNum;
        (prowNum, prowBool) = (power, false);
        if (gain <= 0) return;
        ProwNumAdd = gain;
        if (customDisplayPower?.Invoke() != true) PopUp();
    }

    /// <summary>For windows that know the gain before the server reports it.</summary>
    public void CustomPowerUp(int power)
    {
        ProwNumAdd = power;
        PopUp();
    }

    /// <summary>Replaces the popup of a previous gain.</summary>
    static void PopUp()
    {
        if (WindowCenter.Instance.IsOpen(PowerGainWindow)) WindowCenter.Instance.CloseImmediately(PowerGainWindow);
        WindowCenter.Instance.Open(PowerGainWindow);
    }
}
