using Vexal.UI;

/// <summary>
/// Decides when an offer may open by itself: not in the first 30 minutes after the hero was created, not during or shortly after a fight, not over
/// a dialogue or another window, and only once a day. Offers that the player opens himself are not restricted.
/// </summary>
public static class AutomaticOffers
{
    const int QuietMinutesAfterCreation = 30;

    /// <param name="offer">Name of the offer's window.</param>
    public static bool MayOpen(string offer) =>
        IsPlayerIdle && (TimeUtility.ServerNow - TimeUtility.createRoleTime).TotalMinutes >= QuietMinutesAfterCreation && !WasSeen(offer);

    /// <summary>
    /// True if nobody has pressed anything for a minute, the hero is alive, and no window covers the screen. The player finds the offer after his pause.
    /// </summary>
    internal static bool IsPlayerIdle
    {
        get
        {
            var windows = WindowCenter.Instance;
            return windows.IsOpen<MainInterfaceWin>() && !windows.ExistAnyFullScreenOrMaskWin() && !NewBieCenter.Instance.inGuiding
                && !Interruptions.MustWait && PlayerActivity.IsResting && !PlayerActivity.IsPresent && PlayerDatas.Instance.hero is
                {
                    ActorInfo.serverDie: false, LockTarget: null,
                    State: not (E_ActorState.CommonAtk or E_ActorState.CastSkill or E_ActorState.Hurt or E_ActorState.Die),
                };
        }
    }

    public static bool WasSeen(string offer) => DayRemind.Instance.GetDayRemind(offer);
    public static void MarkSeen(string offer) => DayRemind.Instance.SetDayRemind(offer, 1);

    /// <summary>Offers that the player has declined never open by themselves again.</summary>
    public static bool WasDeclined(string offer) => LocalSave.GetBool(GetDeclinedKey(offer));
    public static void Decline(string offer) => LocalSave.SetBool(GetDeclinedKey(offer), true);
    static string GetDeclinedKey(string offer) => $"{offer}_Declined{PlayerDatas.Instance.PlayerId}";
}
