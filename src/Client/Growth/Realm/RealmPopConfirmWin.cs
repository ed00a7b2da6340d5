namespace Vexal.UI;

/// <summary>Confirmation with one or two buttons, used by the realm and reiki root windows.</summary>
public class RealmPopConfirmWin : PopConfirmWin;
