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
    const int LoggedIn = 102, Paid = 108, Cancelled = 110;

    public static void Serve()
    {
        PlatformPeer.On(LogIn, _ => PlatformPeer.Answer(LoggedIn, ("info", Account())));
        PlatformPeer.On(Pay, order => ConfirmCancel.ShowPopConfirm("Practice payment", $"{order["title"]} for {order["mount"]} yuan. Nobody is really charged.",
            "Pay", "Cancel", yes => PlatformPeer.Answer(yes ? Paid : Cancelled)));
    }

    static JObject Account()
    {
        var last = LocalSave.GetString(LoginModel.USER_ACCOUNT);
        return new() { ["account"] = last == "" ? "Player" : last, ["token"] = Guid.NewGuid().ToString("N"), ["account_id"] = "1000" };
    }
}
