using Vexal.UI;

/// <summary>Bonus for a number of suit pieces at a star tier. It is green once the player has activated it.</summary>
public class EquipSuitPropertyBar : Component
{
    Label m_Titile;
    Label?[] m_Properties = [];

    public void Display(EquipSuitPropertyEntry entry, bool isBrightUI, bool handActive)
    {
        var colour = entry.actived && handActive ? UIHelper.GetUIColor(TextColType.Green, isBrightUI) : UIHelper.GetUIColor(TextColType.White, true);
        if (m_Titile.IfAlive() is { } title) title.Colour = colour;
        for (int i = 0; i < m_Properties.Length; i++)
        {
            bool isUsed = i < entry.properties?.Count;
            m_Properties[i].SetActive(isUsed);
            if (isUsed) m_Properties[i].Write(PlayerPropertyConfig.GetFullDescription(entry.properties![i]), colour);
        }
    }
}
