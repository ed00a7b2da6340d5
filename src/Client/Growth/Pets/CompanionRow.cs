namespace Vexal.UI;

/// <summary>A mount, pet or similar companion in a list, with its state.</summary>
public class CompanionRow : CellView
{
    PressButton m_Button;
    Picture m_ChoosenImg, m_Icon, m_Light, m_Out, m_Locked;
    Label m_Name, m_State, m_OutText;
    RedpointBehaviour m_RedPoint;

    /// <param name="state">Text for its level, or for what is needed to unlock it.</param>
    /// <param name="inUseText">Text for a companion that is in use, or empty.</param>
    public void Display(string name, string icon, int colour, string state, string inUseText, bool isOwn, bool isChosen, int point, Action choose)
    {
        m_Name.Write(isOwn ? UIHelper.AppendColor(colour, name, true) : name);
        if (m_Name.IfAlive() is { } text) text.Colour = isOwn ? Tint.White : new(0.62f, 0.7f, 0.75f);
        m_State.Write(state);
        m_Icon.SetSprite(icon);
        UIHelper.SetItemBackGround(m_Light, colour);
        m_Out.SetActive(inUseText != "");
        m_OutText.Write(inUseText);
        m_Locked.SetActive(!isOwn);
        m_ChoosenImg.SetActive(isChosen);
        if (m_RedPoint.IfAlive() is { } dot) dot.redpointId = point;
        m_Button.SetListener(choose);
    }
}
