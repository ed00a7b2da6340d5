using System.Collections;
using Newtonsoft.Json.Linq;

/// <summary>
/// The bridge to the platform: accounts, payment, the device. Requests go out as one JSON text with a code, answers come back
/// the same way, in a later frame. The last word of the platform about the device and its release channel stands here.
/// </summary>
public partial class SDKUtility : SingletonMonobehaviour<SDKUtility>
{
    /// <summary>Setting with the version whose built-in assets lie in the store.</summary>
    internal const string CopiedVersion = "BuiltInAssetCopyCompleted_Android";

    /// <summary>What some publishers' channels say about themselves; empty on the others.</summary>
    public static string Wend_AppID = "", Wend_SpID = "", Wend_BanHao = "", ThirdPartAppID = "", ThirdPartVersion = "";
    /// <summary>The assets of this version lie in the store already.</summary>
    public static bool builtinAssetCopyFinished;

    Routine? networkWatch;

    public E_ChannelPlatform ChannelPlatform { get; set; } = E_ChannelPlatform.Halvo;
    public bool InitFinished { get; private set; }
    public int BatteryLevel { get; private set; }
    public E_ChargingType ChargingType { get; private set; }
    /// <summary>None until the platform has described the device.</summary>
    public DeviceInfo? Device { get; private set; }
    public Reachability NetworkType { get; private set; }
    public bool AssetCopyFinished { get; private set; }
    public string? DeviceRootPath { get; private set; }
    /// <summary>The device's address for push messages.</summary>
    public string RegistrationID { get; private set; } = "";

    public event Action<int>? OnBatteryLevelChanged;
    public event Action<E_ChargingType>? OnChargingTypeChanged;
    public event Action<DeviceInfo>? OnDeviceInfoChanged;
    public event Action<Reachability>? OnNetworkStatusChanged;

    protected override void OnCreated() => PlatformPeer.Listener = HandleSdkMessage;

    /// <summary>Once at the start; the start-up then waits for <see cref="InitFinished"/>.</summary>
    public void Init()
    {
        Wend_AppID = Wend_SpID = ThirdPartVersion = "";
        AssetCopyFinished = false;
        ChannelPlatform = E_ChannelPlatform.Halvo;
        NetworkType = Reachability.None;
        RegistrationID = "";
        BatteryLevel = 100;
        if (InitFinished) return;
        var version = VersionConfig.Get();
        var copied = LocalSave.GetString(CopiedVersion);
        builtinAssetCopyFinished = copied != "" && copied == version.version;
        SyncClientPackageID();
        Send(CodeU2A.Init, ("appID", version.appId), ("gameID", version.gameId));
        WatchNetwork();
    }

    public void SyncClientPackageID() => Send(CodeU2A.ClientPackage, ("clientPkgID", VersionConfig.Get().clientPackageFlag));

    public void SendMessageToSDK(JObject json) => PlatformPeer.Send(RecordReading.Write(json));

    /// <summary>Members travel in the order in which they stand here.</summary>
    void Send(CodeU2A code, params ReadOnlySpan<(string Name, JToken? Value)> members) => SendMessageToSDK(Message(code, members));

    static JObject Message(CodeU2A code, params ReadOnlySpan<(string Name, JToken? Value)> members)
    {
        var message = new JObject { ["code"] = (int)code };
        foreach (var (name, value) in members) message[name] = value;
        return message;
    }

    void WatchNetwork()
    {
        StopRoutine(networkWatch);
        networkWatch = StartRoutine(ProcessNetworkStatus());
    }

    IEnumerator ProcessNetworkStatus()
    {
        while (true)
        {
            if (DeviceFacts.Reach != NetworkType)
            {
                NetworkType = DeviceFacts.Reach;
                Signals.RaiseEach(OnNetworkStatusChanged, NetworkType);
            }
            yield return WaitingForSecondConst.WaitMS1000;
        }
    }

    protected override void OnAppFocus(bool focused)
    {
        if (focused) WatchNetwork(); else StopRoutine(networkWatch);
        Send(focused ? CodeU2A.BatteryListenStart : CodeU2A.BatteryListenStop);
    }

    /// <summary>Which package of the game this is: updates and their addresses go by it.</summary>
    public string GetSplicePackageID() => DeviceFacts.Identity switch
    {
        PlatformIdentity.Ios => "ios",
        PlatformIdentity.Android => ChannelPlatform switch
        {
            E_ChannelPlatform.Halvo => "halvo",
            E_ChannelPlatform.Kz => PackageMark("Kz_GAME_ID"),
            E_ChannelPlatform.Xq => PackageMark("game_id"),
            E_ChannelPlatform.Brel => PackageMark("Qv_APPID"),
            E_ChannelPlatform.Orna => "ornaplatform",
            E_ChannelPlatform.Zf => PackageMark("ZfAppID"),
            E_ChannelPlatform.Ostra => PackageMark("GLIMMERFEN_APPID"),
            E_ChannelPlatform.Tez => "tezplatform",
            _ => "default",
        },
        _ => "default",
    };

    /// <summary>A publisher's own number of the package, which its builds carry as a text.</summary>
    static string PackageMark(string name) => PackageResources.Text("Channel/" + name)?.Trim() is { Length: > 0 } mark ? mark : "default";
}
