namespace Vexal.UI;

/// <summary>Damage ranking of the players during a mount or pet boss fight.</summary>
public class RidingPetBossHintWin : GreatHuntHintWin;
