using System.Text;

namespace Vexal.UI;

// Builds the record with the account data for a login.
public partial class LoginModel
{
    const byte AnyLine = 255;
    /// <summary>Test servers accept every account; the values only have to be present.</summary>
    const string TestTokenExpire = "9091846955785";
    const uint TestAccountID = 1000;

    /// <summary>Used for the game server and for the cross-server.</summary>
    public C0101_tagCPlayerLogin Get0101SendPackage(H0101_tagServerPrepared serverInfo)
    {
        var version = VersionConfig.Get();
        var login = new C0101_tagCPlayerLogin
        {
            Version = serverInfo.Version, LineNO = AnyLine, MAC = DeviceUtility.GetMac(), AppID = version.appId,
            ServerID = (uint)ServerListCenter.Instance.currentServer.region_flag,
        };
        switch (version.versionAuthority)
        {
            case VersionAuthority.Release: FillReleaseLogin(login); break;
            case VersionAuthority.InterTest: FillTestLogin(login); break;
        }
        return login;
    }

    void FillTestLogin(C0101_tagCPlayerLogin login) =>
        (login.IDType, login.AccID, login.Password, login.AccountID, login.TokenExpire, login.Adult, login.Extra) =
        (1, accountBuf, sdkLoginResult?.token ?? OutsideServices.Get().testPassword, TestAccountID, TestTokenExpire, 1, "");

    void FillReleaseLogin(C0101_tagCPlayerLogin login)
    {
        var (channel, result) = (Sdk.ChannelPlatform, sdkLoginResult ?? new());
        login.IDType = (byte)(Enum.IsDefined(channel) ? channel : 0);
        login.AccID = result.account;
        // This publisher's token is too long for the field, so it is sent in Extra.
        login.Password = channel == SDKUtility.E_ChannelPlatform.Ostra ? "" : result.token;
        login.AccountID = (uint)result.accountID;
        login.TokenExpire = channel == SDKUtility.E_ChannelPlatform.Xq ? Sdk.HalvoInfo?.timeStamp ?? "" : result.tokenExpire;
        login.Phone = (byte)result.phone;
        login.Adult = (byte)(IsAdult ? 1 : 0);
        login.Extra = BuildExtra(channel, result, Sdk.HalvoInfo ?? new());
        login.ExtraLen = (ushort)Encoding.UTF8.GetByteCount(login.Extra);
        // Logs only the length, because the text contains credentials.
        DebugEx.LogFormat("=====> extra: {0}", login.ExtraLen);
    }

    bool IsAdult => sdkIDCheckIDAuthentication switch
    {
        { type: "1" } => true,
        _ => IsVerifiedAdult,
    };

    /// <summary>True if the identity service has verified the account's owner.</summary>
    public bool IsIdentityVerified => sdkIDCheckIDAuthentication.type == "2";
    public bool IsVerifiedAdult => IsIdentityVerified && MathUtility.CheckAdult(sdkIDCheckIDAuthentication.card_id);
    /// <summary>The account name from the platform, else the typed one.</summary>
    public string accountName => sdkLoginResult?.account ?? accountBuf;

    /// <summary>Additional login values, separated by "|". The ones in the middle depend on the publisher.</summary>
    internal static string BuildExtra(SDKUtility.E_ChannelPlatform channel, SDKUtility.Qd_LoginOk result, SDKUtility.Qd_LoginOk platform)
    {
        var version = VersionConfig.Get();
        string[] texts = channel switch
        {
            SDKUtility.E_ChannelPlatform.Xq => [platform.sessionID],
            SDKUtility.E_ChannelPlatform.Brel => [result.token],
            SDKUtility.E_ChannelPlatform.Wend => [SDKUtility.Wend_SpID, SDKUtility.Wend_AppID, $"{platform.accountID}"],
            SDKUtility.E_ChannelPlatform.Zf => [SDKUtility.ThirdPartAppID, SDKUtility.ThirdPartVersion],
            SDKUtility.E_ChannelPlatform.Ostra => [SDKUtility.ThirdPartAppID, platform.token],
            SDKUtility.E_ChannelPlatform.Tez => [SDKUtility.ThirdPartAppID],
            SDKUtility.E_ChannelPlatform.Tumbra => [result.token, result.tumbraUserName],
            SDKUtility.E_ChannelPlatform.Morlet => [result.sessionID, $"{result.gameId}"],
            _ => [],
        };
        return string.Join('|', [version.SpID, Sdk.Device?.uniqueID ?? "", .. texts, $"{version.version}_{version.buildIndex}"]);
    }
}
