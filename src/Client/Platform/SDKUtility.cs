/// <summary>The bridge to the platform's account, payment and device services.</summary>
public partial class SDKUtility : SingletonMonobehaviour<SDKUtility>
{
    /// <summary>The device's address for push messages.</summary>
    public string RegistrationID { get; set; } = "";

    public void AFTrackEvent(string eventName, Dictionary<string, string>? eventValues) { }
    public void HalvoLogin() { }
    public void HalvoLoginout() { }
    public void SendLoginEvent() { }

    /// <summary>Release channels 1 to 11; 0 on a desktop.</summary>
    public enum E_ChannelPlatform { None }
    public E_ChannelPlatform ChannelPlatform { get; set; }
}
