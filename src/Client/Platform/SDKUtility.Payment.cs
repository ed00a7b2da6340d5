using System.Collections;
using System.Globalization;
using Newtonsoft.Json.Linq;

// Payments with real money. The publisher's service creates the order, the platform takes the payment, and the game server credits it.
public partial class SDKUtility
{
    static readonly Wait creditDelay = WaitingForSecondConst.WaitMS60000;

    /// <summary>Ids of the publishers at the order service.</summary>
    static readonly Dictionary<E_ChannelPlatform, string> rechargeChannels = new()
    {
        [E_ChannelPlatform.Kz] = "1", [E_ChannelPlatform.Xq] = "2", [E_ChannelPlatform.Brel] = "3", [E_ChannelPlatform.Wend] = "5", [E_ChannelPlatform.Orna] = "6",
        [E_ChannelPlatform.Zf] = "7", [E_ChannelPlatform.Tez] = "8", [E_ChannelPlatform.Tumbra] = "9", [E_ChannelPlatform.Morlet] = "12",
    };

    /// <summary>Fields of an order. They always stay in the order in which the first purchase added them.</summary>
    readonly OrderedDictionary<string, string> m_PaymentTable = [];

    /// <summary>The platform's account, or the typed one if the player doesn't use the platform's login.</summary>
    string PayingAccount => HalvoInfo?.account ?? Vexal.UI.LoginModel.Instance.accountName ?? "";

    /// <param name="money">Price in yuan.</param>
    public void HalvoPay(string title, float money, string cpInfo)
    {
        var services = OutsideServices.Get();
        if (PayingAccount == "" || services.orderKey == "")
        {
            DebugEx.LogError(PayingAccount == "" ? "No order without an account" : "This build has no key to sign orders with");
            // The window that waits for the result opens at the end of this frame.
            MainThread.Post(() => Signals.RaiseEach(onHalvoPayFail));
            return;
        }
        FillOrder(title, money, cpInfo, services.orderKey);
        HttpRequest.Instance.RequestServiceSecurely(services.orders, "/api", (ok, body) => OnOrder(ok, body, title, money, cpInfo),
            m_PaymentTable.Select(field => (field.Key, field.Value)));
    }

    void FillOrder(string title, float money, string cpInfo, string key)
    {
        var (version, server, hero) = (VersionConfig.Get(), ServerListCenter.Instance.currentServer, PlayerDatas.Instance.baseData);
        var now = Clocks.Now;
        var amount = Numbers.Text(money);
        SetOrderFields(("ProductID", "Mtvo"), ("OperatorID", version.appId), ("RegionName", $"s{server.region_flag}"),
            ("TimeStamp", ToUnixSeconds(now)),
            ("Time", now.ToString(RecordReading.TimeFormat, CultureInfo.InvariantCulture)), ("EventID", "12001"), ("IP", DeviceUtility.GetIp()),
            ("AccountID", PayingAccount), ("SessionID", "11"), ("Level", $"{hero.LV}"), ("VIPLevel", $"{hero.VIPLv}"), ("CurrencyAmount", amount),
            ("OrderTitle", title), ("OrderInfo", cpInfo), ("AppID", version.appId));
        if (rechargeChannels.TryGetValue(ChannelPlatform, out var channel)) SetOrderFields(("RechargeChannel", channel));
        if (ChannelPlatform == E_ChannelPlatform.Zf)
            SetOrderFields(("serverName", server.name), ("prodCode", cpInfo), ("prodName", title), ("prodNum", "1"), ("prodPrice", amount),
                ("extraData", ""));
        SetOrderFields(("Sign", Sign(m_PaymentTable, key)), ("RoleID", hero.PlayerName));
    }

    void SetOrderFields(params ReadOnlySpan<(string Key, string Value)> fields)
    {
        foreach (var (name, value) in fields) m_PaymentTable[name] = value;
    }

    static string ToUnixSeconds(DateTime time) => $"{new DateTimeOffset(time.ToUniversalTime()).ToUnixTimeSeconds()}";

    /// <summary>Signs account, time and amount, so that nobody can change them without the key.</summary>
    public static string Sign(IReadOnlyDictionary<string, string> order, string key) =>
        FileExtersion.GetStringMD5Hash(order["AppID"] + order["AccountID"] + order["TimeStamp"] + order["CurrencyAmount"] + key);

    void OnOrder(bool ok, string body, string title, float money, string cpInfo)
    {
        if (ok && CreatePaymentMessage(body, title, money, cpInfo) is { } message) SendMessageToSDK(message);
        else Signals.RaiseEach(onHalvoPayFail);
    }

    /// <summary>Message that starts the platform's payment; null if the order was refused.</summary>
    JObject? CreatePaymentMessage(string body, string title, float money, string cpInfo)
    {
        if (RecordReading.TryParse(body) is not JObject order || order["result"] is not { Type: JTokenType.Integer } result)
        {
            DebugEx.LogError("The answer to an order cannot be read");
            return null;
        }
        if ((int)result != 1)
        {
            DebugEx.LogErrorFormat("No order: {0}", order["msg"]);
            return null;
        }
        // The fields are listed here because their order differs from that in other messages about a hero.
        var message = Message(CodeU2A.HalvoPay,
            [("orderId", order["orderid"]?.ToString()), ("mount", (double)money), ("cpInfo", cpInfo), ("title", title),
            ("roleID", Hero.PlayerID), ("roleName", Hero.PlayerName), ("level", $"{Hero.LV}"), .. ServerFields, .. CreateStatusFields(Hero.allCopper),
            ("createTime", $"{TimeUtility.CreateSeconds}")]);
        var (extraField, isRequired) = ChannelPlatform switch
        {
            E_ChannelPlatform.Kz or E_ChannelPlatform.Tez => ("notifyurl", true),
            E_ChannelPlatform.Zf => ("cpSign", false),
            _ => ("", false),
        };
        if (extraField == "") return message;
        if (order[extraField] is { } value) message[extraField] = value;
        else DebugEx.LogErrorFormat("没有收到{0}", extraField);
        return isRequired && order[extraField] is null ? null : message;
    }

    /// <summary>The game server gets the payment from the order service. After a minute the client asks it to check.</summary>
    void PayOk()
    {
        Signals.RaiseEach(onHalvoPayOk);
        VexalGame.Instance.StartRoutine(AskForCredit());

        static IEnumerator AskForCredit()
        {
            yield return creditDelay;
            GameNetSystem.Instance.SendInfo(new CA806_tagCMQueryRecharge());
        }
    }

    /// <param name="coin">Amount in cents.</param>
    public void OnServerChargeOk(string orderID, uint coin)
    {
        OperationLogCollect.Instance.RecordEvent(9, coin);
        Signals.RaiseEach(onHalvoPayOk);
        Send(CodeU2A.PayFinished, ("orderID", orderID), ("payType", "_default_"), ("moneyType", "CNY"), ("money", (double)(coin / 100f)));
    }
}
