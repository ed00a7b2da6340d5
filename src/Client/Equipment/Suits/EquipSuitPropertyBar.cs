using Vexal.UI;

/// <summary>What so many pieces of a suit give at a tier of stars; green once the player has woken it.</summary>
public class EquipSuitPropertyBar : Component
{
    Label m_Titile;
    Label?[] m_Properties = [];

    public void Display(EquipSuitPropertyEntry entry, bool isBrightUI, bool handActive)
    {
        var colour = entry.actived && handActive ? UIHelper.GetUIColor(TextColType.Green, isBrightUI) : UIHelper.GetUIColor(TextColType.White, true);
        if (m_Titile.Live() is { } title) title.Colour = colour;
        for (int i = 0; i < m_Properties.Length; i++)
        {
            bool isThere = i < entry.properties?.Count;
            m_Properties[i].SetActive(isThere);
            if (isThere) m_Properties[i].Write(PlayerPropertyConfig.GetFullDescription(entry.properties![i]), colour);
        }
    }
}
