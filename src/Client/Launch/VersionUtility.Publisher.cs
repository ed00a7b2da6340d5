using Newtonsoft.Json.Linq;
using Vexal.UI;

// Updates for clients of an outside publisher. Its own service lists the packages, and is asked after the player has logged in there. "Pelro" in
// names means this publisher.
public partial class VersionUtility
{
    const string UpdateAvailable = "0";
    JObject? publisherAnswer;

    /// <summary>True if this client belongs to the outside publisher and has its own updates.</summary>
    public bool IsPelroGame() => Services.publisherApps.Contains(OwnVersion.appId);
    /// <summary>True if the publisher's client has to check for updates.</summary>
    public bool NeedPelroUpdate() => IsPelroGame();

    /// <summary>
    /// Asks the publisher's service for an update. The player can enter the game when the step is completed; without version information there is
    /// nothing to wait for.
    /// </summary>
    public void RequestPelroVersionCheck()
    {
        if (!IsPelroGame()) return;
        if (versionInfo is null) SkipVersion();
        if (versionInfo is not { VersionCount: > 0 }) return;
        Clock.Stop(nextRequest);
        step = Step.None;
        if (!OutsideServices.IsSecure(Services.publisherUpdates))
        {
            LogBook.Error("The publisher's service has no https address in this build");
            OnPelroVersionCheckResult(false, "");
            return;
        }
        HttpRequest.Instance.RequestHttpPost(Services.publisherUpdates + "/update/download/url",
            HttpRequest.ToQuery([KeyValuePair.Create("uid", LoginModel.Instance.sdkLoginResult?.account ?? "")]),
            HttpRequest.defaultHttpContentType, 1, OnPelroVersionCheckResult);
    }

    public void OnPelroVersionCheckResult(bool ok, string text)
    {
        publisherAnswer = ok ? RecordReading.TryParse(text) as JObject : null;
        if (ok && publisherAnswer is null) LogBook.Error("The publisher's answer about versions cannot be read");
        if (GetPublisherValue("code") == UpdateAvailable)
        {
            step = Step.DownLoadPrepared;
            WindowCenter.Instance.OpenFromLocal<VersionUpdateWin>();
            return;
        }
        step = Step.None;
        nextRequest = Clock.AlarmAfter(RetrySeconds, RequestPelroVersionCheck);
    }

    string GetPublisherValue(string member) => publisherAnswer?[member] is JValue value ? $"{value.Value}" : "";
}
