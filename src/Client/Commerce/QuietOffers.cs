using Vexal.UI;

/// <summary>
/// Offers that open by themselves keep quiet: not in a hero's first half hour, not over a fight, a talk or another window, and each
/// only once a day. What the player has asked for needs no leave.
/// </summary>
public static class QuietOffers
{
    const int FirstMinutes = 30;

    /// <param name="offer">The window's name.</param>
    public static bool MayOpen(string offer) =>
        IsQuiet && (TimeUtility.ServerNow - TimeUtility.createRoleTime).TotalMinutes >= FirstMinutes && !WasSeen(offer);

    /// <summary>The hero stands about in the world, and nothing is on the screen that he looks at.</summary>
    static bool IsQuiet
    {
        get
        {
            var windows = WindowCenter.Instance;
            return windows.IsOpen<MainInterfaceWin>() && !windows.ExistAnyFullScreenOrMaskWin() && !NewBieCenter.Instance.inGuiding
                && PlayerDatas.Instance.hero is
                { LockTarget: null, State: not (E_ActorState.CommonAtk or E_ActorState.CastSkill or E_ActorState.Hurt or E_ActorState.Die) };
        }
    }

    public static bool WasSeen(string offer) => DayRemind.Instance.GetDayRemind(offer);
    public static void Seen(string offer) => DayRemind.Instance.SetDayRemind(offer, 1);

    /// <summary>Whoever has said no once is not asked every morning.</summary>
    public static bool WasDeclined(string offer) => LocalSave.GetBool(Declined(offer));
    public static void Decline(string offer) => LocalSave.SetBool(Declined(offer), true);
    static string Declined(string offer) => $"{offer}_Declined{PlayerDatas.Instance.PlayerId}";
}
