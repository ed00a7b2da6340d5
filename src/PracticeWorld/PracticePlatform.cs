using Newtonsoft.Json.Linq;
using Vexal.UI;

namespace PracticeWorld;

/// <summary>
/// Replaces the platform's login and shop for builds that need them. The player is logged in with his last name, and payments cost nothing.
/// </summary>
public static class PracticePlatform
{
    const int LogIn = 101, Pay = 104;
    const int LoggedIn = 102, Paid = 108, Failed = 109, Cancelled = 110;

    public static void Register(PracticeServer world)
    {
        DesktopPlatform.SetHandler(LogIn, _ => DesktopPlatform.Answer(LoggedIn, ("info", CreateAccountInfo())));
        DesktopPlatform.SetHandler(Pay, order => PracticePaymentWin.ShowPayment($"{order["title"]}", (float)order["mount"]!, $"{order["cpInfo"]}",
            outcome => ReportPayment(world, $"{order["orderId"]}", outcome)));
    }

    /// <summary>The platform reports the payment to the server. The client is only told how the payment window ended.</summary>
    static void ReportPayment(PracticeServer world, string order, PracticePaymentWin.Outcome outcome)
    {
        if (outcome == PracticePaymentWin.Outcome.Paid) world.RunAndWait(() => world.Get<Features.Orders>().OnPaid(order));
        DesktopPlatform.Answer(outcome switch { PracticePaymentWin.Outcome.Paid => Paid, PracticePaymentWin.Outcome.Failed => Failed,
            _ => Cancelled });
    }

    static JObject CreateAccountInfo()
    {
        var last = LocalSave.GetString(LoginModel.USER_ACCOUNT);
        return new() { ["account"] = last == "" ? "Player" : last, ["token"] = Guid.NewGuid().ToString("N"), ["account_id"] = "1000" };
    }
}
