namespace Vexal.UI;

/// <summary>Shows the newest message for some seconds while a full-screen window covers the chat strip.</summary>
public class ChatFloatWin : Window
{
    const float ShownSeconds = 3;

    TreeObject m_ContainerFloat;
    RichText m_Chat;
    double overdueTime;

    protected override void AddListeners() => ListenWhileOpen(ChatCtrl.Inst, nameof(ChatCtrl.chatFloatUpdate), ChatFloatUpdate);
    protected override void OnPreOpen() => m_ContainerFloat.Active = false;
    protected override void LateUpdate() { if (m_ContainerFloat.Active && Clocks.ExactReal > overdueTime) m_ContainerFloat.Active = false; }

    /// <summary>Hides the message, because a notice of the game needs the space.</summary>
    internal void HideLine() => m_ContainerFloat.Active = false;

    void ChatFloatUpdate(ChatData line)
    {
        if (WindowCenter.Instance.IsOpen<ChatWin>() || line.content == "" || line.type == ChatInfoType.Friend
            || line.detailType is ChatInfoType.FairyQuestion or ChatInfoType.FairyTip or ChatInfoType.TeamTip)
            return;
        overdueTime = Clocks.ExactReal + ShownSeconds;
        m_Chat.SetExtenalData(line.infoList);
        m_Chat.Text = ChatTip.SetChatExtraInfo(line) + line.content;
        m_ContainerFloat.Active = true;
    }
}
