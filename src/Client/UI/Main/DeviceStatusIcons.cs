namespace Vexal.UI;

/// <summary>Shows the battery level, if the device has a battery in use, and a warning when the network is lost.</summary>
public class DeviceStatusIcons : Component, IMainInterfacePart
{
    const float LowBatteryLevel = 0.2f;

    Picture? charge;
    TreeObject? battery, offline;

    static PlayerMainDate MainData => PlayerMainDate.Instance;

    void IMainInterfacePart.Init()
    {
        PlayerMainDate.ElectricQuantityEvent += Show;
        PlayerMainDate.NetworkStateEvent += Show;
        Show();
    }

    void IMainInterfacePart.UnInit()
    {
        PlayerMainDate.ElectricQuantityEvent -= Show;
        PlayerMainDate.NetworkStateEvent -= Show;
    }

    void Show()
    {
        float batteryLevel = MainData.ElectricQuantity;
        if (battery.IfAlive() is { } batteryIcon) batteryIcon.Active = batteryLevel < 1;
        if (offline.IfAlive() is { } warning) warning.Active = MainData.NetworkState == (int)Reachability.None;
        if (charge.IfAlive() is not { } bar) return;
        (bar.Fill, bar.Colour) = (batteryLevel, Tint.Parse(batteryLevel < LowBatteryLevel ? "#e8837a" : "#4fb79a"));
    }
}
