using Vexal.UI;

/// <summary>Offers that open without the player's press.</summary>
public static class AutomaticOffers
{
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

    /// <summary>Offers that the player has declined never open by themselves again.</summary>
    public static bool WasDeclined(string offer) => LocalSave.GetBool(GetDeclinedKey(offer, PlayerDatas.Instance.PlayerId));
    public static void Decline(string offer) => LocalSave.SetBool(GetDeclinedKey(offer, PlayerDatas.Instance.PlayerId), true);
    internal static string GetDeclinedKey(string offer, uint player) => $"{offer}_Declined{player}";
}
