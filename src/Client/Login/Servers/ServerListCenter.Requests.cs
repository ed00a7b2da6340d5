using Vexal.UI;

// Fetching the lists. Whatever fails is tried again a second later: nobody can play without them.
public partial class ServerListCenter
{
    /// <summary>One more attempt after a second; asking twice in that time makes one.</summary>
    sealed class Retry(Action again)
    {
        Clock? clock;
        internal void Later()
        {
            Stop();
            clock = Clock.AlarmAfter(1, again);
        }
        internal void Stop() => Clock.Stop(clock);
    }

    /// <summary>Asks where the lists for this build are, and for the lists then.</summary>
    [NoScripts] public void RequestJumpUrl()
    {
        if (VersionUtility.Instance.InIosAuditTime()) return;
        if (JUMP_URL is not { Length: > 0 } entries)
        {
            DebugEx.LogError("This build knows no service of server lists");
            return;
        }
        var version = VersionConfig.Get();
        var flag = HttpRequest.Query([new("flag", $"{version.appId}_{version.branch}_{version.version}")]);
        Get(entries[jumpUrlIndex++ % entries.Length] + flag, OnJumpUrl, jump);
    }

    bool OnJumpUrl(string answer)
    {
        if (answer.Split("||", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) is not [var all, var own, ..]) return false;
        (SERVERLIST_URL_COMMON, SERVERLIST_URL_PLAYER) = (all, own);
        RequestServerList();
        return true;
    }

    public void RequestServerList()
    {
        serverListGot = false;
        RequestServerCommonList();
        if (VersionConfig.Get().versionAuthority == VersionAuthority.InterTest) RequestServerListPlayer(LocalSave.GetString(LoginModel.USER_ACCOUNT));
    }

    [NoScripts] public void RequestServerCommonList()
    {
        if (VersionUtility.Instance.InIosAuditTime()) return;
        Get(SERVERLIST_URL_COMMON, answer =>
        {
            ServerListParser.PushCommonServerListRawData(answer);
            NetLinkWin.Hide();
            return true;
        }, common);
    }

    [NoScripts] public void RequestServerListPlayer(string accountName)
    {
        if (VersionUtility.Instance.InIosAuditTime()) return;
        accountNameBuf = accountName;
        // The platform may be quicker than the entry service.
        if (SERVERLIST_URL_PLAYER == "") { player.Later(); return; }
        var account = accountName == "" ? "" : "&" + HttpRequest.Query([new("player", accountName)]);
        Get(SERVERLIST_URL_PLAYER + account, answer =>
        {
            ServerListParser.PushPlayerServerListRawData(answer);
            return true;
        }, player, () => StageLoad.Instance.currentStage.Live() is null or LoginStage);
    }

    internal void RequestCommonAgain() => common.Later();
    internal void RequestPlayerAgain() => player.Later();

    /// <summary>
    /// The lists decide where the player's login goes, so nobody on the way may change them.
    /// </summary>
    void Get(string url, Func<string, bool> take, Retry retry, Func<bool>? wanted = null)
    {
        retry.Stop();
        if (!OutsideServices.IsPrivate(url))
        {
            DebugEx.LogErrorFormat("Server lists come over https or from this machine, not from {0}", WebCall.Place(url));
            retry.Later();
            return;
        }
        HttpRequest.Instance.RequestHttpGet(url, HttpRequest.defaultHttpContentType, 1, (ok, answer) =>
        {
            if (!(ok && take(answer)) && wanted?.Invoke() != false) retry.Later();
        });
    }
}
