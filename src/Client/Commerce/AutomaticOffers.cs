/// <summary>Offers that open without the player's press.</summary>
public static class AutomaticOffers
{
    /// <summary>Offers that the player has declined never open by themselves again.</summary>
    public static bool WasDeclined(string offer) => LocalSave.GetBool(GetDeclinedKey(offer, PlayerDatas.Instance.PlayerId));
    public static void Decline(string offer) => LocalSave.SetBool(GetDeclinedKey(offer, PlayerDatas.Instance.PlayerId), true);
    internal static string GetDeclinedKey(string offer, uint player) => $"{offer}_Declined{player}";
}
