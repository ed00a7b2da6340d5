namespace Vexal.UI;

public partial class NewBieWin : Window;
