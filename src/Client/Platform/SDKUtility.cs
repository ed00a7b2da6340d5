/// <summary>The bridge to the platform's account, payment and device services.</summary>
public partial class SDKUtility : SingletonMonobehaviour<SDKUtility>
{
    /// <summary>The device's address for push messages.</summary>
    public string RegistrationID { get; set; } = "";

    public void AFTrackEvent(string eventName, Dictionary<string, string>? eventValues) { }
    public void HalvoLogin() { }
    public void HalvoLoginout() { }
    public void SendLoginEvent() { }
}
