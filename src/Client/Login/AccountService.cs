using Vexal.UI;

/// <summary>The outside service where accounts with a password are made and checked. What it refuses, it explains itself.</summary>
static class AccountService
{
    const string Done = "1";

    public class Answer
    {
        public string errorcode = "", errordesc = "", account = "", password = "", token = "", token_expire = "", phone = "", account_id = "";
        public bool Ok => errorcode == Done;
    }

    public static void Register(string account, string password, Action<Answer?> done) => Ask("/api.php/Index/register/normal", account, password, done);

    /// <summary>Logs the account in as the platform would; refusals are told to the player.</summary>
    public static void Login(string account, string password, Action entered) => Ask("/api.php/Index/login", account, password, answer =>
    {
        if (answer is { Ok: false }) ServerTipDetails.DisplayNormalTip(answer.errordesc);
        else if (answer is null || !int.TryParse(answer.phone, out int phone) || !int.TryParse(answer.account_id, out int id))
            ServerTipDetails.DisplayNormalTip(Language.Get("LoginFailed_Z"));
        else
        {
            LetIn(new() { account = answer.account, token = answer.token, tokenExpire = answer.token_expire, phone = phone, accountID = id });
            SDKUtility.Instance.HalvoCheckIDAuthentication(answer.account);
            entered();
        }
    });

    public static void LetIn(SDKUtility.Qd_LoginOk account)
    {
        var login = LoginModel.Instance;
        (login.sdkLoginResult, login.sdkLogined) = (account, true);
    }

    /// <summary>No answer, or none that can be read, is none.</summary>
    static void Ask(string path, string account, string password, Action<Answer?> done) =>
        HttpRequest.Instance.AskPrivately(OutsideServices.Get().accounts, path,
            (ok, text) => done(ok && RecordReading.TryParse(text) is Newtonsoft.Json.Linq.JObject answer ? RecordReading.Lenient<Answer>(answer) : null),
            ("account", account), ("password", password));
}
