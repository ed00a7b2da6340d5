namespace Vexal.UI;

/// <summary>A question of the realms and roots, with one answer or two.</summary>
public class RealmPopConfirmWin : PopConfirmWin;
