namespace Vexal.UI;

/// <summary>Preview of a bubble style that is still locked, with the way to unlock it.</summary>
public class ChatBubblePreviewWin : Window
{
    public static int previewBubbleId { get; set; }

    ChatBubbleBehaviour m_ChatLeftBubble, m_ChatRightBubble;
    Label m_BubbleName, m_Condition;
    PressButton m_Goto;

    protected override void AddListeners() => m_Goto.AddListener(Goto);

    protected override void OnPreOpen()
    {
        if (ChatBubbleBoxConfig.Get(previewBubbleId) is not { } row) return;
        m_ChatLeftBubble.Display(new(Language.Get("ChatBubbleLeftWord")), row.ID, true);
        m_ChatRightBubble.Display(new(Language.Get("ChatBubbleRightWord")), row.ID, false);
        (m_BubbleName.Text, m_Condition.Text) = (row.Name, row.GainTip);
        m_Goto.SetActive(row.Jump > 0);
    }

    void Goto()
    {
        if (ChatBubbleBoxConfig.Get(previewBubbleId) is not { } row) return;
        WindowCenter.Instance.CloseImmediately(Name);
        WindowCenter.Instance.Close("ChatExtentWin");
        WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)row.Jump);
    }
}
