using Newtonsoft.Json.Linq;
using Vexal.UI;

namespace PracticeWorld;

/// <summary>
/// Stands in for the platform's accounts and its shop, for builds that ask them: lets the player in under the name he used
/// last, and takes payments that cost nothing.
/// </summary>
public static class PracticePlatform
{
    const int LogIn = 101, Pay = 104;
    const int LoggedIn = 102, Paid = 108, Failed = 109, Cancelled = 110;

    public static void Serve(PracticeServer world)
    {
        PlatformPeer.SetHandler(LogIn, _ => PlatformPeer.Answer(LoggedIn, ("info", Account())));
        PlatformPeer.SetHandler(Pay, order => PracticePaymentWin.Ask($"{order["title"]}", (float)order["mount"]!, $"{order["cpInfo"]}",
            outcome => Settle(world, $"{order["orderId"]}", outcome)));
    }

    /// <summary>A payment is the platform's word to the world; the client hears only that it is over.</summary>
    static void Settle(PracticeServer world, string order, PracticePaymentWin.Outcome outcome)
    {
        if (outcome == PracticePaymentWin.Outcome.Paid) world.RunAndWait(() => world.Get<Features.Orders>().Paid(order));
        PlatformPeer.Answer(outcome switch { PracticePaymentWin.Outcome.Paid => Paid, PracticePaymentWin.Outcome.Failed => Failed, _ => Cancelled });
    }

    static JObject Account()
    {
        var last = LocalSave.GetString(LoginModel.USER_ACCOUNT);
        return new() { ["account"] = last == "" ? "Player" : last, ["token"] = Guid.NewGuid().ToString("N"), ["account_id"] = "1000" };
    }
}
