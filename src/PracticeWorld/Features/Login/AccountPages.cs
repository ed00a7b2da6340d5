using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Accounts with a password, and their real-name check. Both are kept in memory only, so that no password or identity is saved.</summary>
sealed class AccountPages : Feature
{
    const string Success = "1", Failure = "0", Verified = "2";

    readonly Dictionary<string, string> passwords = [], identities = [];

    [Page("/api.php/Index/register/normal")]
    string Register(WebServiceRequest request) => passwords.TryAdd(request["account"], request["password"])
        ? CreateAnswer(Success, "", ("account", request["account"]), ("password", request["password"]))
        : CreateAnswer(Failure, "用户名已经存在");

    [Page("/api.php/Index/login")]
    string Login(WebServiceRequest request) => passwords.TryGetValue(request["account"], out var known) && known == request["password"]
        ? CreateAnswer(Success, "", ("account", request["account"]), ("token", Guid.NewGuid().ToString("N")), ("token_expire", "0"), ("phone", "0"),
            ("account_id", "1000"))
        : CreateAnswer(Failure, "This account has another password.");

    /// <summary>Accepts every id number whose last four characters are not all the same.</summary>
    [Page("/api.php/Service/anti_mystery")]
    string VerifyIdentity(WebServiceRequest request)
    {
        var number = request["card_id"];
        if (number.Length < 4 || number[^4..].Distinct().Count() == 1)
            return CreateAnswer(Failure, "This name and this ID number don't match. Please check both.");
        identities[request["account"]] = number;
        return CreateAnswer(Success, "Your age has been verified.");
    }

    [Page("/api.php/Service/check_mystery")]
    string GetIdentityState(WebServiceRequest request) =>
    identities.TryGetValue(request["account"], out var number) ? CreateAnswer(Success, "", ("type", Verified), ("card_id", number))
        : CreateAnswer(Success, "", ("type", "0"), ("card_id", ""));

    static string CreateAnswer(string errorcode, string errordesc, params (string Name, string Value)[] members)
    {
        var answer = new JObject { ["errorcode"] = errorcode, ["errordesc"] = errordesc };
        foreach (var (name, value) in members) answer[name] = value;
        return RecordReading.Write(answer);
    }
}
