namespace Vexal.UI;

public class RidingPetBossHintWin : GreatHuntHintWin;
