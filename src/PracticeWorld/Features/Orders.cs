using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Writes orders for real money, if they are signed. Nobody pays anything here.</summary>
sealed class Orders : Feature
{
    int last;

    [Page("/api")]
    string Write(WebQuestion order)
    {
        string[] signed = ["AppID", "AccountID", "TimeStamp", "CurrencyAmount"];
        var expected = SDKUtility.Sign(signed.ToDictionary(name => name, name => order[name]), World.Web.OrderKey);
        return RecordReading.Write(order["Sign"] == expected
            ? new JObject { ["result"] = 1, ["orderid"] = $"practice-{++last}", ["notifyurl"] = World.Web.Home }
            : new JObject { ["result"] = 0, ["msg"] = "The signature is wrong" });
    }
}
