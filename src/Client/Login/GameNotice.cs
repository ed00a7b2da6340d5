/// <summary>The maker's page of news. It opens by itself once a run.</summary>
public static partial class GameNotice
{
    static bool noticeShowed;

    /// <summary>None before the version service has answered.</summary>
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

    /// <summary>For the player who asks for it.</summary>
    public static void OpenGameNoticeForce()
    {
        if (Address != "") SDKUtility.Instance.OpenUrl(Address);
    }
}
