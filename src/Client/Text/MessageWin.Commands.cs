namespace Vexal.UI;

public partial class MessageWin
{
    void BeginCommands() { }
    void ShowCommands() { }
    void EndCommands() { }
}
