namespace Vexal.UI;

/// <summary>
/// Login window for app store reviewers, with account and password. An unknown account is registered automatically. "BanShu" in names means such
/// a review build.
/// </summary>
public class BanShuLoginWin : LoginWin
{
    const string AccountKey = "BanShuAccount", PasswordKey = "BanShuPassword";
    const int MinLength = 6;
    /// <summary>Error text of the service for an account name that already exists.</summary>
    const string NameExists = "用户名已经存在";

    TextEntry m_Password;

    static string banshuAccount { get => LocalSave.GetString(AccountKey); set => LocalSave.SetString(AccountKey, value); }
    static string banshuPassword { get => SecretStore.Get(PasswordKey); set => SecretStore.Set(PasswordKey, value); }

    protected override void OnAfterOpen()
    {
        base.OnAfterOpen();
        Show();
    }

    void Show() => (m_Account.Text, m_Password.Text) = (banshuAccount, banshuPassword);

    protected override void EnterGame() => AccountRegister();

    /// <summary>Tries to register first. If the name already exists, it logs in with the same account and password.</summary>
    void AccountRegister()
    {
        var (account, password) = (m_Account.Text, m_Password.Text);
        if (!IsValid(account)) ShowTip("Account_Z");
        else if (!IsValid(password)) ShowTip("Password_Z");
        else AccountService.Register(account, password, answer =>
        {
            if (answer is null) ShowTip("RegistrationFailed_Z");
            else if (answer.IsOk) Enter(answer.account, answer.password);
            else if (answer.errordesc == NameExists) Enter(account, password);
            else ServerTipDetails.DisplayNormalTip(answer.errordesc);
        });

        static void ShowTip(string id) => ServerTipDetails.DisplayNormalTip(Language.Get(id));
    }

    void Enter(string account, string password)
    {
        (banshuAccount, banshuPassword) = (account, password);
        Show();
        AccountService.Login(account, password, Login);
    }

    internal static bool IsValid(string text) => text.Length >= MinLength && text.All(char.IsAsciiLetterOrDigit);
}
