using Vexal.UI;

/// <summary>
/// Decides when an offer may open by itself: not in the first 30 minutes after the hero was created, not during or shortly after a fight, not over
/// a dialogue or another window, and only once a day. Offers that the player opens himself are not restricted.
/// </summary>
public static class AutomaticOffers
{
    const int QuietMinutesAfterCreation = 30;

    /// <summary>Offers also wait until nobody has pressed anything for a minute. The player finds them after his pause.</summary>
    /// <param name="offer">Name of the offer's window.</param>
    public static bool MayOpen(string offer) => IsPlayerIdle && !PlayerActivity.IsPresent
        && (TimeUtility.ServerNow - TimeUtility.createRoleTime).TotalMinutes >= QuietMinutesAfterCreation && !WasSeen(offer);

    /// <summary>True if neither the player nor his hero has anything to do, and no window covers the screen.</summary>
    internal static bool IsPlayerIdle
    {
        get
        {
            var windows = WindowCenter.Instance;
            return windows.IsOpen<MainInterfaceWin>() && !windows.ExistAnyFullScreenOrMaskWin() && !NewBieCenter.Instance.inGuiding
                && !Interruptions.MustWait && PlayerActivity.IsResting && PlayerDatas.Instance.hero is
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
