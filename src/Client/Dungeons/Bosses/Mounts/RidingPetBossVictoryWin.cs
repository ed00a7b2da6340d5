namespace Vexal.UI;

/// <summary>One of the beasts of noon lies down. Everybody has come for himself, so all may bid at once.</summary>
public class RidingPetBossVictoryWin : GreatHuntVictoryWin
{
    protected override JumpUIType Sale => JumpUIType.FullServerAuction;
}
