namespace Vexal.UI;

/// <summary>Which channels the strip over the world shows, and which voices play by themselves. A switch has the number of its setting.</summary>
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
