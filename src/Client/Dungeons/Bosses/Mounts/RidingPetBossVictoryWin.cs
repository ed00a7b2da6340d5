namespace Vexal.UI;

/// <summary>
/// A mount or pet boss has been defeated. The players fought without their guilds, so the items go to the auction of the whole server.
/// </summary>
public class RidingPetBossVictoryWin : GreatHuntVictoryWin
{
    protected override JumpUIType AuctionWindow => JumpUIType.FullServerAuction;
}
