namespace Vexal.UI;

/// <summary>
/// Settings: which channels the chat strip shows, and which voice messages play automatically. The index of a switch is the number of its
/// setting.
/// </summary>
public class ChatSetWin : Window
{
    TickBox?[] _togglelist = [];

    protected override void AddListeners()
    {
        foreach (var (at, toggle) in _togglelist.Index()) toggle?.Changed.Add(on => ChatSetting.Instance.SetBoolSetStr((ChatBoolType)at, on));
    }

    protected override void OnPreOpen()
    {
        foreach (var (at, toggle) in _togglelist.Index()) if (toggle is not null) toggle.IsOn = ChatSetting.Instance.GetBool((ChatBoolType)at);
    }
}
