using Newtonsoft.Json.Linq;
using Vexal.UI;

// Clients of the outside publisher: his own service knows their packages, and is asked when the player has logged in there.
public partial class VersionUtility
{
    const string Offered = "0";
    JObject? publisherAnswer;

    /// <summary>One of the outside publisher's clients, whose package has updates of its own.</summary>
    public bool IsPelroGame() => Services.publisherApps.Contains(Own.appId);
    /// <summary>The package of an outside publisher needs an update.</summary>
    public bool NeedPelroUpdate() => IsPelroGame();

    /// <summary>The player may enter the game when the step is completed; without news of a version there is nothing to wait for.</summary>
    public void RequestPelroVersionCheck()
    {
        if (!IsPelroGame()) return;
        if (versionInfo is null) SkipVersion();
        if (versionInfo is not { VersionCount: > 0 }) return;
        Clock.Stop(nextQuestion);
        step = Step.None;
        if (!OutsideServices.IsPrivate(Services.publisherUpdates))
        {
            LogBook.Error("The publisher's service has no https address in this build");
            OnPelroVersionCheckResult(false, "");
            return;
        }
        HttpRequest.Instance.RequestHttpPost(Services.publisherUpdates + "/update/download/url",
            HttpRequest.Query([KeyValuePair.Create("uid", LoginModel.Instance.sdkLoginResult?.account ?? "")]),
            HttpRequest.defaultHttpContentType, 1, OnPelroVersionCheckResult);
    }

    public void OnPelroVersionCheckResult(bool ok, string text)
    {
        publisherAnswer = ok ? RecordReading.TryParse(text) as JObject : null;
        if (ok && publisherAnswer is null) LogBook.Error("The publisher's answer about versions cannot be read");
        if (PublisherSays("code") == Offered)
        {
            step = Step.DownLoadPrepared;
            WindowCenter.Instance.OpenFromLocal<VersionUpdateWin>();
            return;
        }
        step = Step.None;
        nextQuestion = Clock.AlarmAfter(AskAgainAfter, RequestPelroVersionCheck);
    }

    string PublisherSays(string member) => publisherAnswer?[member] is JValue value ? $"{value.Value}" : "";
}
