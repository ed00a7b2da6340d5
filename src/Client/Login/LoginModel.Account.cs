using System.Text;

namespace Vexal.UI;

// How the client says who logs in.
public partial class LoginModel
{
    const byte AnyLine = 255;
    /// <summary>Servers for tests take every account; these values only have to be there.</summary>
    const string TestTokenExpire = "9091846955785";
    const uint TestAccountID = 1000;

    /// <summary>The same record for the game server and for the cross-server.</summary>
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
            case VersionAuthority.Release: Released(login); break;
            case VersionAuthority.InterTest: Typed(login); break;
        }
        return login;
    }

    void Typed(C0101_tagCPlayerLogin login) =>
        (login.IDType, login.AccID, login.Password, login.AccountID, login.TokenExpire, login.Adult, login.Extra) =
        (1, accountBuf, sdkLoginResult?.token ?? OutsideServices.Get().testPassword, TestAccountID, TestTokenExpire, 1, "");

    void Released(C0101_tagCPlayerLogin login)
    {
        var (channel, result) = (Sdk.ChannelPlatform, sdkLoginResult ?? new());
        login.IDType = (byte)(Enum.IsDefined(channel) ? channel : 0);
        login.AccID = result.account;
        // This publisher's token is longer than the field; it travels in Extra.
        login.Password = channel == SDKUtility.E_ChannelPlatform.Ostra ? "" : result.token;
        login.AccountID = (uint)result.accountID;
        login.TokenExpire = channel == SDKUtility.E_ChannelPlatform.Xq ? Sdk.HalvoInfo?.timeStamp ?? "" : result.tokenExpire;
        login.Phone = (byte)result.phone;
        login.Adult = (byte)(IsAdult ? 1 : 0);
        login.Extra = Extra(channel, result, Sdk.HalvoInfo ?? new());
        login.ExtraLen = (ushort)Encoding.UTF8.GetByteCount(login.Extra);
        // What stands in it lets others in as this player.
        DebugEx.LogFormat("=====> extra: {0}", login.ExtraLen);
    }

    bool IsAdult => sdkIDCheckIDAuthentication switch
    {
        { type: "1" } => true,
        _ => IsProvenAdult,
    };

    /// <summary>The identity service knows who stands behind the account.</summary>
    public bool HasProvenIdentity => sdkIDCheckIDAuthentication.type == "2";
    public bool IsProvenAdult => HasProvenIdentity && MathUtility.CheckAdult(sdkIDCheckIDAuthentication.card_id);
    /// <summary>As the platform calls the player, else as he typed it.</summary>
    public string accountName => sdkLoginResult?.account ?? accountBuf;

    /// <summary>What each publisher's account service wants to see, between the device and the version.</summary>
    internal static string Extra(SDKUtility.E_ChannelPlatform channel, SDKUtility.Qd_LoginOk result, SDKUtility.Qd_LoginOk platform)
    {
        var version = VersionConfig.Get();
        string[] own = channel switch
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
        return string.Join('|', [version.SpID, Sdk.Device?.uniqueID ?? "", .. own, $"{version.version}_{version.buildIndex}"]);
    }
}
