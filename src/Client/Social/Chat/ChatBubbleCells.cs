namespace Vexal.UI;

/// <summary>A row of bubble styles to choose from.</summary>
public class ChatBubbleCell : CellView
{
    public const int StylesPerRow = 4;

    ChatBubbleSelectBehaviour[] m_ChatBubbles = [];

    public void Display(int rowIndex)
    {
        foreach (var (at, slot) in m_ChatBubbles.Index())
        {
            var row = ChatBubbleBoxConfig.GetValues().ElementAtOrDefault(rowIndex * StylesPerRow + at);
            slot.SetActive(row is not null);
            if (row is not null) slot.Display(row);
        }
    }
}

/// <summary>A bubble style. A click selects it, or opens a preview if it is locked.</summary>
public class ChatBubbleSelectBehaviour : Component
{
    Picture m_Icon;
    TreeObject m_Using, m_ContainerUnGet;
    Label m_BubbleName;

    public void Display(ChatBubbleBoxConfig row)
    {
        bool got = ChatBubbleModel.Instance.IsBubbleGot(row.ID);
        m_BubbleName.Text = row.Name;
        m_Icon.SetSprite(row.Icon);
        m_ContainerUnGet.Active = !got;
        m_Using.Active = PlayerDatas.Instance.baseData.bubbleId == row.ID;
        Get<PressButton>().SetListener(() =>
        {
            if (got) { ChatBubbleModel.Instance.SendUseBubble(row.ID); return; }
            ChatBubblePreviewWin.previewBubbleId = row.ID;
            WindowCenter.Instance.Open("ChatBubblePreviewWin");
        });
    }
}
