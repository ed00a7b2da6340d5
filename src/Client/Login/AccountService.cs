using Vexal.UI;

/// <summary>
/// Client for the outside service that registers and checks accounts with a password. The service sends error messages for the player itself.
/// </summary>
static class AccountService
{
    const string SuccessCode = "1";

    public class Answer
    {
        public string errorcode = "", errordesc = "", account = "", password = "", token = "", token_expire = "", phone = "", account_id = "";
        public bool IsOk => errorcode == SuccessCode;
    }

    public static void Register(string account, string password, Action<Answer?> done) =>
        SendRequest("/api.php/Index/register/normal", account, password, done);

    /// <summary>Logs the account in as the platform's SDK would. Errors are shown to the player.</summary>
    public static void Login(string account, string password, Action onLoggedIn) => SendRequest("/api.php/Index/login", account, password, answer =>
    {
        if (answer is { IsOk: false }) ServerTipDetails.DisplayNormalTip(answer.errordesc);
        else if (answer is null || !int.TryParse(answer.phone, out int phone) || !int.TryParse(answer.account_id, out int id))
            ServerTipDetails.DisplayNormalTip(Language.Get("LoginFailed_Z"));
        else
        {
            CompleteLogin(new() { account = answer.account, token = answer.token, tokenExpire = answer.token_expire, phone = phone, accountID = id });
            SDKUtility.Instance.HalvoCheckIDAuthentication(answer.account);
            onLoggedIn();
        }
    });

    public static void CompleteLogin(SDKUtility.Qd_LoginOk account)
    {
        var login = LoginModel.Instance;
        (login.sdkLoginResult, login.sdkLogined) = (account, true);
    }

    /// <summary>Calls back with null if there is no answer or if it can't be parsed.</summary>
    static void SendRequest(string path, string account, string password, Action<Answer?> done) =>
        HttpRequest.Instance.RequestServiceSecurely(OutsideServices.Get().accounts, path,
            (ok, text) => done(ok && RecordReading.TryParse(text) is Newtonsoft.Json.Linq.JObject answer
                ? RecordReading.ReadLenient<Answer>(answer) : null),
            ("account", account), ("password", password));
}
