using System.Collections;
using Newtonsoft.Json.Linq;

/// <summary>
/// Connects the game with the platform's SDK: accounts, payment and device functions. Requests and answers are JSON texts with a code; answers
/// arrive in a later frame. It also stores the last known state of the device. "Halvo" in names is the publisher's own platform.
/// </summary>
public partial class SDKUtility : SingletonMonobehaviour<SDKUtility>
{
    /// <summary>Key of the saved setting with the version whose built-in assets were copied last.</summary>
    internal const string CopiedVersionKey = "BuiltInAssetCopyCompleted_Android";

    /// <summary>Ids and versions that only the channels of some publishers have; empty for all others.</summary>
    public static string Wend_AppID = "", Wend_SpID = "", Wend_BanHao = "", ThirdPartAppID = "", ThirdPartVersion = "";
    /// <summary>True if the built-in assets of this version are already copied.</summary>
    public static bool builtinAssetCopyFinished;

    Routine? networkWatch;

    public E_ChannelPlatform ChannelPlatform { get; set; } = E_ChannelPlatform.Halvo;
    public bool InitFinished { get; private set; }
    public int BatteryLevel { get; private set; }
    public E_ChargingType ChargingType { get; private set; }
    /// <summary>Null until the platform has sent the device's data.</summary>
    public DeviceInfo? Device { get; private set; }
    public Reachability NetworkType { get; private set; }
    public bool AssetCopyFinished { get; private set; }
    public string? DeviceRootPath { get; private set; }
    /// <summary>The device's id for push messages.</summary>
    public string RegistrationID { get; private set; } = "";

    public event Action<int>? OnBatteryLevelChanged;
    public event Action<E_ChargingType>? OnChargingTypeChanged;
    public event Action<DeviceInfo>? OnDeviceInfoChanged;
    public event Action<Reachability>? OnNetworkStatusChanged;

    protected override void OnCreated() => DesktopPlatform.Listener = HandleSdkMessage;

    /// <summary>Called once at the start of the game, which then waits for <see cref="InitFinished"/>.</summary>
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
        var copied = LocalSave.GetString(CopiedVersionKey);
        builtinAssetCopyFinished = copied != "" && copied == version.version;
        SyncClientPackageID();
        Send(CodeU2A.Init, ("appID", version.appId), ("gameID", version.gameId));
        WatchNetwork();
    }

    public void SyncClientPackageID() => Send(CodeU2A.ClientPackage, ("clientPkgID", VersionConfig.Get().clientPackageFlag));

    public void SendMessageToSDK(JObject json) => DesktopPlatform.Send(RecordReading.Write(json));

    /// <summary>Sends a message. Its values keep the order of the arguments.</summary>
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

    /// <summary>Identifies the kind of package, which decides the address of its updates.</summary>
    public string GetSplicePackageID() => DeviceFacts.Identity switch
    {
        PlatformIdentity.Ios => "ios",
        PlatformIdentity.Android => ChannelPlatform switch
        {
            E_ChannelPlatform.Halvo => "halvo",
            E_ChannelPlatform.Kz => GetPackageId("Kz_GAME_ID"),
            E_ChannelPlatform.Xq => GetPackageId("game_id"),
            E_ChannelPlatform.Brel => GetPackageId("Qv_APPID"),
            E_ChannelPlatform.Orna => "ornaplatform",
            E_ChannelPlatform.Zf => GetPackageId("ZfAppID"),
            E_ChannelPlatform.Ostra => GetPackageId("GLIMMERFEN_APPID"),
            E_ChannelPlatform.Tez => "tezplatform",
            _ => "default",
        },
        _ => "default",
    };

    /// <summary>The publisher's id for the package, stored as a text in its builds.</summary>
    static string GetPackageId(string name) => PackageResources.Text("Channel/" + name)?.Trim() is { Length: > 0 } mark ? mark : "default";
}
