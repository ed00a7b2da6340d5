using Newtonsoft.Json.Linq;

// Reports about the hero to the platform, and small services of the device.
public partial class SDKUtility
{
    public void CreateRoleOk(string roleID, string roleName, string time) =>
        Send(CodeU2A.CreateRole, [.. CreateRoleFields(roleID, roleName, "1", Hero.diamond), ("createTime", time)]);

    public void RoleLogin() => Send(CodeU2A.RoleLogin, [.. HeroFields, ("createTime", $"{TimeUtility.CreateSeconds}")]);

    public void RoleLevelUp() =>
        Send(CodeU2A.RoleLevelUp, [.. HeroFields, ("levelUpTime", $"{TimeUtility.AllSeconds}"), ("createTime", $"{TimeUtility.CreateSeconds}")]);

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static (string, JToken?)[] HeroFields => CreateRoleFields($"{Hero.PlayerID}", Hero.PlayerName, (int)Hero.LV, Hero.diamond);

    /// <summary>Some platforms expect numbers and others expect texts, so each caller chooses the type.</summary>
    static (string, JToken?)[] CreateRoleFields(JToken roleID, string roleName, JToken level, ulong money) =>
        [("roleID", roleID), ("roleName", roleName), .. ServerFields, ("level", level), .. CreateStatusFields(money)];

    static (string, JToken?)[] ServerFields
    {
        get
        {
            var server = ServerListCenter.Instance.currentServer;
            return [("sid", server.region_flag), ("serverName", server.name), ("familyName", Hero.FamilyName)];
        }
    }

    static (string, JToken?)[] CreateStatusFields(ulong money) =>
        [("job", $"{Hero.Job}"), ("money", $"{money}"), ("gameName", VersionConfig.Get().productName), ("vipLevel", $"{Hero.VIPLv}")];

    public void DownloadStart() => Send(CodeU2A.DownloadStart);
    public void DownloadEnd() => Send(CodeU2A.DownloadEnd);
    public void SendHideFloatWin() => Send(CodeU2A.HideFloatIcon);
    public void SendShowFloatWin() => Send(CodeU2A.ShowFloatIcon);
    public void RestartApp() => Send(CodeU2A.RestartApp);

    /// <summary>
    /// Before a newer package is installed, code that the old version has downloaded is deleted, because it would replace the new package's code.
    /// </summary>
    [HiddenFromLua] public void InstallAPK(string path)
    {
        if (DeviceFacts.Identity == PlatformIdentity.Android)
            foreach (var name in (string[])["Assembly-Tessik-firstpass.dll", "Assembly-Tessik.dll"])
                File.Delete(ResourcesPath.Instance.ExternalStorePath + name);
        Send(CodeU2A.InstallAPK, ("path", path));
    }

    public void CopyAsset() { if (!AssetCopyFinished) Send(CodeU2A.CopyAsset); }
    public void CopyOneAsset(string relationPath) => Send(CodeU2A.CopyOneAsset, ("fileName", relationPath));
    /// <summary>Copies the text to the clipboard.</summary>
    public void CopyContent(string content) => Send(CodeU2A.CopyContent, ("content", content));
    public void OpenUrl(string url) => Send(CodeU2A.OpenWebView, ("url", url));
    [PublicApi] public void ShareToFaceBook() => Send(CodeU2A.ShareToFaceBook, ("url", FuncConfigConfig.Get("ShareGameReward")?.Numerical4));
    [PublicApi] public void GoToReview() => Send(CodeU2A.GoToReview);

    /// <summary>Reports events to the service that measures the success of advertisements.</summary>
    public void AFTrackEvent(string eventName, JObject? eventValues = null)
    {
        if (eventValues is null) Send(CodeU2A.AFTrackEvent, ("eventName", eventName));
        else Send(CodeU2A.AFTrackEvent, ("eventName", eventName), ("eventValues", eventValues));
    }
}
