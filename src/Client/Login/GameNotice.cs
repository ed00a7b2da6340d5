/// <summary>Opens the publisher's web page with news, automatically only once for each start of the game.</summary>
public static partial class GameNotice
{
    static bool noticeShowed;

    /// <summary>Empty until the version service has answered.</summary>
    static string Address => VersionUtility.Instance.versionInfo?.GetNoticeURL(VersionConfig.Get().branch) ?? "";

    public static bool HasNotice()
    {
        if (VersionUtility.Instance.versionInfo is null) return false;
        DebugEx.LogFormat("公告地址：{0}", Address);
        return Address != "";
    }

    public static void OpenGameNotice()
    {
        if (noticeShowed || Address == "") return;
        noticeShowed = true;
        OpenGameNoticeForce();
    }

    /// <summary>Opens the page because the player has asked for it.</summary>
    public static void OpenGameNoticeForce()
    {
        if (Address != "") SDKUtility.Instance.OpenUrl(Address);
    }
}
