using Newtonsoft.Json.Linq;

namespace Client.Tests.Platform;

public class BridgeTests
{
    static readonly Notes messages = [];

    /// <summary>Starts the bridge to the platform. Its messages are recorded, and nothing answers them.</summary>
    static SDKUtility StartBridge()
    {
        _ = new HeadlessHost();
        foreach (var code in Enumerable.Range(0, 1001)) DesktopPlatform.SetHandler(code, message => messages.Add(RecordReading.Write(message)));
        return SDKUtility.Instance;
    }

    static string TakeMessages() => messages.Read();

    [Fact]
    public void The_platform_names_its_channel() => Fresh.Run(static () =>
    {
        var sdk = StartBridge();
        sdk.Init();
        Assert.Equal("""{"code":400,"clientPkgID":""} {"code":9,"appID":"","gameID":"Mtvo"}""", TakeMessages());
        sdk.HandleSdkMessage("""{"code":3,"channelPlatform":"tez","tezAppID":"T7","banhao":"No. 5"}""");
        Assert.Equal((true, SDKUtility.E_ChannelPlatform.Tez, "T7", "No. 5"),
            (sdk.InitFinished, sdk.ChannelPlatform, SDKUtility.ThirdPartAppID, SDKUtility.Wend_BanHao));
        foreach (var nobody in (string[])["", "Tez", "halvo", "1"])
        {
            sdk.HandleSdkMessage($$"""{"code":3,"channelPlatform":"{{nobody}}"}""");
            Assert.Equal(SDKUtility.E_ChannelPlatform.Tez, sdk.ChannelPlatform);
        }
        sdk.Init();
        Assert.Equal(("", SDKUtility.E_ChannelPlatform.Halvo), (TakeMessages(), sdk.ChannelPlatform));
    });

    [Fact]
    public void The_game_knows_the_battery_level_at_once_and_when_it_changes() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var sdk = SDKUtility.Instance;
        DeviceFacts.Battery = 80;
        sdk.Init();
        play.Run(2);
        Assert.Equal(80, sdk.BatteryLevel);
        DesktopPlatform.UpdateBattery(15, isCharging: false);
        play.Run(2);
        Assert.Equal(15, sdk.BatteryLevel);
    });

    [Fact]
    public void An_incomplete_answer_is_read_up_to_the_missing_value() => Fresh.Run(static () =>
    {
        var sdk = StartBridge();
        int told = 0;
        sdk.OnDeviceInfoChanged += _ => told++;
        sdk.HandleSdkMessage("""{"code":4,"unique_id":"u","android_id":"a","userAgent":"g","mac":"m","imei":null,"memoryTotal":3000}""");
        Assert.Equal(("u", 3000, 1), (sdk.Device!.imei, sdk.Device.totalMemory, told));
        sdk.HandleSdkMessage("""{"code":4,"unique_id":"u2","android_id":"a"}""");
        Assert.Equal(("u2", "", 1), (sdk.Device.uniqueID, sdk.Device.macAddress, told));
        foreach (var rubbish in (string[])["", "[]", "{}", """{"code":"4"}""", """{"code":77}"""]) sdk.HandleSdkMessage(rubbish);
    });

    [Fact]
    public void Login_data_are_kept_until_logout_and_never_logged() => Fresh.Run(static () =>
    {
        var sdk = StartBridge();
        var log = new List<string>();
        LogBook.AddListener((message, _, _) => log.Add(message));
        var logins = new List<string>();
        int logouts = 0;
        sdk.onHalvoLoginOk += login => logins.Add(login.account + login.accountID);
        sdk.onHalvoLogoutOk += () => logouts++;

        sdk.HandleSdkMessage("""{"code":102,"info":{"account":"ann","token":"SECRET","account_id":"12","session_id":"SECRET","game_id":5}}""");
        var kept = sdk.HalvoInfo!;
        Assert.Equal(("SECRET", "SECRET", 5), (kept.token, kept.sessionID, kept.gameId));
        sdk.HandleSdkMessage("""{"code":102,"info":{"account":"ben","account_id":"x"}}""");
        sdk.HandleSdkMessage("""{"code":102,"info":{"account":"cat","game_id":"five"}}""");
        sdk.HandleSdkMessage("""{"code":104}""");
        Assert.Equal(["ann12", "ben0"], logins);
        Assert.Same(kept, sdk.HalvoInfo);
        sdk.HandleSdkMessage("""{"code":107}""");
        Assert.Equal((null, 1), (sdk.HalvoInfo, logouts));
        Assert.DoesNotContain(log, line => line.Contains("SECRET"));
    });

    // The data sent to the order service and to the platform's payment. The practice world checks the signature.
    [Fact]
    public void An_order_is_signed_and_sent_to_the_platform() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.Web.UseForClient();
        StartBridge();
        var sdk = SDKUtility.Instance;
        int refused = 0;
        sdk.onHalvoPayFail += () => refused++;
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("ann").Hero = new() { ID = 7, Level = 30 });
        void Buy() => sdk.HalvoPay("Sixty diamonds&CurrencyAmount=1", 6, "practice_1");
        Buy();
        Assert.True(player.Play.WaitUntil(() => refused == 1));

        sdk.HandleSdkMessage("""{"code":102,"info":{"account":"ann"}}""");
        PlayerDatas.Instance.baseData.PlayerName = "A&n#n";
        for (int order = 0; order < 2; order++)
        {
            TakeMessages();
            Buy();
            Assert.True(player.Play.WaitUntil(() => messages.Exists(IsPayment)));
            var message = JObject.Parse(messages.Find(IsPayment)!);
            Assert.Equal((6.0, "practice_1", "A&n#n"), ((double)message["mount"]!, (string)message["cpInfo"]!, (string)message["roleName"]!));
            Assert.Equal("roleID roleName level sid serverName familyName job",
                string.Join(" ", message.Properties().Select(value => value.Name).Skip(5).Take(7)));
        }
        OutsideServices.Get().orderKey = "another key";
        Buy();
        Assert.True(player.Play.WaitUntil(() => refused == 2));
    });

    static bool IsPayment(string message) => message.StartsWith("""{"code":104,""");

    [Fact]
    public void The_signature_covers_account_amount_and_time() =>
        Assert.Equal("67f12b54c5d3b9c2c3327e438a1e4759", SDKUtility.Sign(new Dictionary<string, string>
    {
        ["AccountID"] = "ann", ["TimeStamp"] = "1700000000", ["OrderTitle"] = "Sixty diamonds", ["CurrencyAmount"] = "0.99", ["AppID"] = "app7",
    }, "abcdefabcdefabcdefabcdefabcdef01"));
}
