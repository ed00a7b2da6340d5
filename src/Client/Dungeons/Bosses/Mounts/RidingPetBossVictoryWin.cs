namespace Vexal.UI;

/// <summary>One of the beasts of noon lies down.</summary>
public class RidingPetBossVictoryWin : GreatHuntVictoryWin;
