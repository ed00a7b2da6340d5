namespace Vexal.UI;

/// <summary>The login window for reviewers: an account with a password, which is made when there is none.</summary>
public class BanShuLoginWin : LoginWin
{
    const string AccountKey = "BanShuAccount", PasswordKey = "BanShuPassword";
    const int Shortest = 6;
    /// <summary>The service's own words for a name that somebody has.</summary>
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

    /// <summary>New and returning accounts go the same way: a name that exists is logged in with what was typed.</summary>
    void AccountRegister()
    {
        var (account, password) = (m_Account.Text, m_Password.Text);
        if (!IsFit(account)) Tell("Account_Z");
        else if (!IsFit(password)) Tell("Password_Z");
        else AccountService.Register(account, password, answer =>
        {
            if (answer is null) Tell("RegistrationFailed_Z");
            else if (answer.Ok) Enter(answer.account, answer.password);
            else if (answer.errordesc == NameExists) Enter(account, password);
            else ServerTipDetails.DisplayNormalTip(answer.errordesc);
        });

        static void Tell(string id) => ServerTipDetails.DisplayNormalTip(Language.Get(id));
    }

    void Enter(string account, string password)
    {
        (banshuAccount, banshuPassword) = (account, password);
        Show();
        AccountService.Login(account, password, Login);
    }

    internal static bool IsFit(string text) => text.Length >= Shortest && text.All(char.IsAsciiLetterOrDigit);
}
