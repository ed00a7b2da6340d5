namespace Vexal.UI;

/// <summary>Shows the battery level, if the device has a battery in use, and a warning when the network is lost.</summary>
public class DeviceStatusIcons : Component, IMainInterfacePart
{
    const float Low = 0.2f;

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
        float left = MainData.ElectricQuantity;
        if (battery.OrNullIfDestroyed() is { } sign) sign.Active = left < 1;
        if (offline.OrNullIfDestroyed() is { } warning) warning.Active = MainData.NetworkState == (int)Reachability.None;
        if (charge.OrNullIfDestroyed() is not { } bar) return;
        (bar.Fill, bar.Colour) = (left, Tint.Parse(left < Low ? "#e8837a" : "#4fb79a"));
    }
}
