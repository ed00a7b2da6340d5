using Vexal.UI;

// Requests the server lists. A failed request is repeated after a second, because nobody can play without the lists.
public partial class ServerListCenter
{
    /// <summary>Schedules a request again after a second. Scheduling it twice still sends it once.</summary>
    sealed class Retry(Action again)
    {
        Clock? clock;
        internal void Schedule()
        {
            Stop();
            clock = Clock.AlarmAfter(1, again);
        }
        internal void Stop() => Clock.Stop(clock);
    }

    /// <summary>Requests the addresses of the server lists for this build, then the lists themselves.</summary>
    [HiddenFromLua] public void RequestJumpUrl()
    {
        if (VersionUtility.Instance.InIosAuditTime()) return;
        if (JUMP_URL is not { Length: > 0 } entries)
        {
            DebugEx.LogError("This build knows no service of server lists");
            return;
        }
        var version = VersionConfig.Get();
        var flag = HttpRequest.ToQuery([new("flag", $"{version.appId}_{version.branch}_{version.version}")]);
        Get(entries[jumpUrlIndex++ % entries.Length] + flag, OnJumpUrl, jump);
    }

    bool OnJumpUrl(string answer)
    {
        if (answer.Split("||", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) is not [var commonUrl, var playerUrl, ..])
            return false;
        (SERVERLIST_URL_COMMON, SERVERLIST_URL_PLAYER) = (commonUrl, playerUrl);
        RequestServerList();
        return true;
    }

    public void RequestServerList()
    {
        serverListGot = false;
        RequestServerCommonList();
        RequestTypedAccount();
    }

    /// <summary>Requests the list of the account that was typed last. The platform's login does this for its own accounts.</summary>
    internal void RequestTypedAccount()
    {
        if (SERVERLIST_URL_PLAYER != "" && VersionConfig.Get().versionAuthority == VersionAuthority.InterTest)
            RequestServerListPlayer(LoginModel.Instance.localSaveAccountName);
    }

    [HiddenFromLua] public void RequestServerCommonList()
    {
        if (VersionUtility.Instance.InIosAuditTime()) return;
        Get(SERVERLIST_URL_COMMON, answer =>
        {
            ServerListParser.PushCommonServerListRawData(answer);
            NetLinkWin.Hide();
            return true;
        }, common);
    }

    [HiddenFromLua] public void RequestServerListPlayer(string accountName)
    {
        if (VersionUtility.Instance.InIosAuditTime()) return;
        accountNameBuf = accountName;
        // The platform's login can finish before the addresses are known.
        if (SERVERLIST_URL_PLAYER == "") { player.Schedule(); return; }
        var account = accountName == "" ? "" : "&" + HttpRequest.ToQuery([new("player", accountName)]);
        Get(SERVERLIST_URL_PLAYER + account, answer =>
        {
            ServerListParser.PushPlayerServerListRawData(answer);
            return true;
        }, player, () => StageLoad.Instance.currentStage.IfAlive() is null or LoginStage);
    }

    internal void RequestCommonAgain() => common.Schedule();
    internal void RequestPlayerAgain() => player.Schedule();

    /// <summary>Only HTTPS or local addresses are allowed, because a changed list could send the player's login to another server.</summary>
    void Get(string url, Func<string, bool> handleAnswer, Retry retry, Func<bool>? shouldRetry = null)
    {
        retry.Stop();
        if (!OutsideServices.IsSecure(url))
        {
            DebugEx.LogErrorFormat("Server lists come over https or from this machine, not from {0}", WebCall.RemoveQuery(url));
            retry.Schedule();
            return;
        }
        HttpRequest.Instance.RequestHttpGet(url, HttpRequest.defaultHttpContentType, 1, (ok, answer) =>
        {
            if (!(ok && handleAnswer(answer)) && shouldRetry?.Invoke() != false) retry.Schedule();
        });
    }
}
