namespace Vexal.UI;

/// <summary>The last words of all channels over the world, and a line to say something to everybody.</summary>
public partial class ChatTip : Component, IMainInterfacePart
{
    RichText[] m_Lines = [];
    TextEntry m_Say;

    void IMainInterfacePart.Init()
    {
        ChatCtrl.OnRefreshChat += OnRefreshChatTip;
        m_Say.Entered.Add(Say);
        Show();
    }

    void IMainInterfacePart.UnInit()
    {
        ChatCtrl.OnRefreshChat -= OnRefreshChatTip;
        m_Say.Entered.Remove(Say);
    }

    void OnRefreshChatTip(ChatInfoType channel) => Show();

    /// <summary>The newest stands lowest.</summary>
    void Show()
    {
        var said = ChatCtrl.Inst.GetChatUpInfo();
        for (int i = 0; i < m_Lines.Length; i++)
        {
            int at = said.Count - m_Lines.Length + i;
            m_Lines[i].Owner.Active = at >= 0;
            if (at < 0) continue;
            m_Lines[i].SetExtenalData(said[at].infoList);
            m_Lines[i].Text = SetChatExtraInfo(said[at]) + said[at].content;
        }
    }

    /// <summary>Where it was said, and by whom.</summary>
    public static string SetChatExtraInfo(ChatData line)
    {
        var icon = line.type <= ChatInfoType.Fairy || line.type == ChatInfoType.CrossServer ? $"<Img chat=ChatIcon_{line.type}/> " : "";
        return line is ChatUeseData { type: not ChatInfoType.Invite } said ? $"{icon}<color=#8fd3c0>{said.name}</color>: " : icon;
    }

    protected override void OnStep() { if (Input.Down(Key.Enter) && Vexal.UI.WindowCenter.Instance.HearsKeys()) m_Say.Focus(); }

    void Say()
    {
        var text = m_Say.Text;
        m_Say.Text = "";
        if (!ChatCtrl.CheckEmptyChat(text)) ChatCtrl.Inst.SendChatInfo(ChatInfoType.World, text);
    }
}
